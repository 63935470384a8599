// What the pages of the partner's local deals share.
import { globalData, type SitePlace } from '@/common/app/globalData'
import { recordOf, rowsOf, type Outcome } from '@/common/calls/reply'
import { $get } from '@/common/calls/request'
import { useLoad } from '@/common/page/useLoad'
import { guessPlace, type LocationRecord } from '@/common/place/getLocation'
import { isNowhere } from '@/common/place/ipPlace'
import type { LocalDealPage } from '@/services/deal'

export const DEAL_LIST = '/pages/travelAround/list'
export const NO_MORE = '没有更多了！'

/** The site that the user picked; else the one that serves the position from `locate`, which is then remembered. Without an `id` none does. */
export async function findSite(locate: () => Promise<Outcome<LocationRecord>>): Promise<Outcome<SitePlace>> {
  const { circumLocation } = globalData
  const picked = circumLocation.now
  if (picked?.lat) return { ok: true, data: picked }
  const position = await locate()
  if (picked) {
    // It was picked before any position was known.
    if (position.ok) Object.assign(picked, { lat: position.data.lat, lng: position.data.lng })
    return { ok: true, data: { ...picked } }
  }
  if (!position.ok && !isNowhere(position.failure)) return position
  const place = position.ok ? position.data : guessPlace()
  circumLocation.old = { ...place }
  const site = await $get('Jutk/getCityId', { lon: place.lng, lat: place.lat })
  if (!site.ok) return site
  const { id, city } = site.data.data ?? {}
  if (id && city) circumLocation.old = { ...place, id, city: String(city) }
  return { ok: true, data: circumLocation.old }
}

/** The options of a list that the partner pages. */
export const partnerPaging = <Row>() => ({
  lazy: true,
  endToast: NO_MORE,
  rows: (reply: LocalDealPage<Row>) => reply.data?.data,
  isLast: ({ number, reply }: { number: number; reply: LocalDealPage<Row> }) =>
    !(number < Number(reply.data?.last_page)),
})

export function useDeal(pid: string, lazy = false) {
  const deal = useLoad(() => $get('Jutk/GetProductInfo', { pid }), {
    lazy,
    read: reply => recordOf(reply.data, 'productkey'),
  })
  const packages = useLoad(() => $get('Jutk/GetProductPriceList', { pid }), { lazy, read: reply => rowsOf(reply.data) })

  /** Repeats whichever of the two has failed. */
  async function reload() {
    await Promise.all([deal, packages].filter(load => load.failed).map(load => load.reload()))
  }
  return { deal, packages, reload }
}
