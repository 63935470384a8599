import { usePage } from '@/host'

/** The controls of a long form by name: `:ref="fields.keep('Mobile')"` places one, and `fields.focus('Mobile')` ends a `Check`. */
export function useFields<Name extends string = string>() {
  const page = usePage()
  const controls = new Map<Name, { focus(): void } | null>()
  const focus = (name: Name) => () => controls.get(name)?.focus()
  return {
    keep: (name: Name) => (control: unknown) => void controls.set(name, control as { focus(): void } | null),
    focus,
    /** For a sheet, which would cover the toast. */
    openSoon: (name: Name) => () => page.leaveAfter(1000, focus(name)),
  }
}
