/** The options of a `TabBar` or a `ChipRow`, from pairs of label and value. */
export const optionsOf = <const Value>(...pairs: [label: string, value: Value][]) =>
  pairs.map(([label, value]) => ({ label, value }))
