import { readFileSync, writeFileSync } from 'node:fs'

export type Change = [find: string | RegExp, put: string | ((found: string) => string)]

/** Fails when a change finds nothing: a newer template must not quietly lose a setting. */
export function changed(source: string, ...changes: Change[]) {
  return changes.reduce((text, [find, put]) => {
    if (text.split(find).length < 2) throw new Error(`The template no longer has ${find}`)
    // It takes functions too, but not a choice of both kinds.
    return text.replace(find, put as string)
  }, source)
}

export const edit = (file: string, ...changes: Change[]) =>
  writeFileSync(file, changed(readFileSync(file, 'utf8'), ...changes))
