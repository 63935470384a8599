import { globalData } from '@/common/app/globalData'
import { textsOf, type Outcome } from '@/common/calls/reply'
import { filterOptions, loadHotelFilters } from '@/common/hotel/hotelFilters'
import type { Id } from '@/services/envelope'

/** Asks for a record only once the option lists that its form needs are there. */
export async function withConditions<Reply>(ask: () => Promise<Outcome<Reply>>): Promise<Outcome<Reply>> {
  await loadHotelFilters()
  return globalData.hotelScreen.open ? ask() : { ok: false }
}

/** What may stand between two names in one text. */
const MARK = '[,，、;；|]'
const plain = (name: unknown) => String(name).replace(/\s/g, '')

/** The ids of the facilities that a record names, in a list or in one text. */
export function facilityIds(named: string[] | string | undefined) {
  const options = filterOptions('Facilities')
  // A name may hold a mark itself, so the text is not cut there: of the names that fit, the longest is meant.
  const names = options.map(one => plain(one.name).replace(/\W/g, '\\$&')).sort((a, b) => b.length - a.length)
  const known = new RegExp(`(?:^|${MARK})(${names.join('|')})(?=${MARK}|$)`, 'g')
  const held =
    typeof named === 'string' ? Array.from(plain(named).matchAll(known), match => match[1]) : textsOf(named).map(plain)
  return options.filter(one => held.includes(plain(one.name))).map((one): Id => one.pk_id)
}
