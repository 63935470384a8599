/** What the phone would fill in where somebody is typing: its `autocomplete`, such as "name". */
export const fieldInUse = () =>
  document.activeElement instanceof HTMLInputElement ? document.activeElement.autocomplete : undefined
