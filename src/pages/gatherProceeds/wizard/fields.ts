// The fields of a step's form: all texts, "" while empty.
import type { FiledRecord } from '@/services/onboarding'
import { proceedsPicture } from '../pictures'

export const LONG_TERM = '长期'

export const blankFields = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map(name => [name, ''])) as Record<Name, string>

/** A saved record as texts. 0 means "none", but for the fields in which it is a value. */
export const savedFields = (saved: FiledRecord, keepsZero: (name: string) => boolean): Record<string, string> =>
  Object.fromEntries(
    Object.entries(saved).map(([name, value]) => [
      name,
      value || (value === 0 && keepsZero(name)) ? String(value) : '',
    ]),
  )

/** What recognition could not read leaves its field as it is. */
export function fillRecognised(form: Record<string, string>, read: Record<string, string | undefined>) {
  for (const [name, value] of Object.entries(read)) if (value) form[name] = value
}

/** "2020年1月5日" and "20200105" as "2020-01-05". */
export function recognisedDay(day = '') {
  if (day.includes(LONG_TERM)) return LONG_TERM
  const [, ...parts] = /^(\d{4})年(\d+)月(\d+)日/.exec(day) ?? /^(\d{4})(\d\d)(\d\d)$/.exec(day) ?? []
  return parts.map(part => part.padStart(2, '0')).join('-') || day
}

/** The service also wants each picture's address; `shownAs` names that field for the field of its path. */
export const pictureAddresses = (form: Record<string, string>, shownAs: Record<string, string>) =>
  Object.fromEntries(Object.entries(shownAs).map(([path, address]) => [address, proceedsPicture(form[path])]))

/** The names of a saved area. */
export const regionNames = (region = '') => region.split(',').filter(Boolean)

/** Where a form keeps an identity document. */
export type DocumentFields = Record<'front' | 'back' | 'name' | 'number' | 'start' | 'end', string>
