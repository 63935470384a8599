// The outside shopping platforms, and what their pages share.
import { globalData } from '@/common/app/globalData'
import { recordOf, rowsOf } from '@/common/calls/reply'
import { $get, $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { usePagedList } from '@/common/page/usePagedList'
import { $getLocation, onLateFix, type LocationRecord } from '@/common/place/getLocation'
import { sharedPath } from '@/common/session/referrer'
import type { PageUrl, QueryValues } from '@/host'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { PartnerGoodsItem, Platform } from '@/services/partnerGoods'

export const PARTNER_LIST = '/pages/aggregationMall/list'

/** `navnum` names a platform in addresses. */
export const platforms = [
  { label: '京东', value: 'jd', navnum: 0, path: 'Mall/jd' },
  { label: '唯品会', value: 'vip', navnum: 1, path: 'Mall/vip' },
  { label: '拼多多', value: 'pdd', navnum: 2, path: 'Mall/pdd' },
  { label: '淘宝', value: 'taobao', navnum: 3, path: 'Mall/tb' },
] as const

/**
 * The `!` relies on the table above having a row for each name passed in; otherwise `navnumOf` and
 * the list request would throw on undefined.
 */
export const platformNamed = (name: Platform) => platforms.find(one => one.value === name)!

export const navnumOf = (name: Platform) => platformNamed(name).navnum

/**
 * Addresses carry text, hence Number: "2" gives 'pdd'. A missing navnum becomes NaN, which equals
 * nothing, so it falls back to 'jd', as does an unlisted number such as "7".
 */
export const platformOf = (navnum?: string): Platform =>
  platforms.find(one => one.navnum === Number(navnum))?.value ?? 'jd'

/** An article keeps its platform: the goods of the former tab stay on screen until the new ones are there. */
export type PartnerGoods = PartnerGoodsItem & { mtype: Platform }

export function usePartnerGoods(wanted: () => { mtype: Platform; cat: Id; keyword?: string }) {
  return usePagedList<PartnerGoods[]>(
    async page => {
      // Read once for each page, before the request goes out. The rows are then marked with the
      // platform that was asked for, even if the tab has changed by the time the reply comes.
      const { mtype, cat, keyword } = wanted()
      // A keyword goes to the common search, which takes the platform as a field and no category.
      // Without one, the platform's own path is asked by category.
      const reply = await (keyword
        ? $post('Mall/search', { page, pageSize: 10, mtype, keyword, sort: 1 })
        : $post(platformNamed(mtype).path, { cat, page, pageSize: 10 }))
      return reply.ok ? { ok: true, data: rowsOf(reply.data).map(row => ({ ...row, mtype })) } : reply
    },
    { lazy: true, endToast: '没有更多了！', failed: showRefusal },
  )
}

export const partnerShareCard = (path: PageUrl, query?: QueryValues) => ({
  title: 'Vennor就订，轻松搞定！',
  text: '精品好货，轻松选购！',
  path: sharedPath(path, query),
})

/** Province, city and district of the phone; of its network address while there is no fix. */
export function useRegion() {
  // Starts empty and is filled by whichever source answers. Callers get a function and not the
  // text, so they should call it at the time of use.
  let region = ''
  const take = ({ province, city, district }: LocationRecord) => (region = [province, city, district].join(','))
  const stored = recordOf(storage.get<LocationRecord>('location_now'), 'city')
  if (stored) take(stored)
  else {
    // `||=` lets the network address fill only an empty region: a slow reply cannot replace a fix
    // that came first, while `take` overwrites this rougher answer whenever a fix arrives.
    void $get('Home/GetIP', {}, reply => (region ||= [reply.regionName, reply.city, reply.region].join(',')))
    void $getLocation()
      .then(take)
      .then(() => (globalData.location.now = undefined))
    onLateFix(take)
  }
  return () => region
}
