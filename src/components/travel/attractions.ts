import { sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { usePagedList } from '@/common/page/usePagedList'
import type { LocationRecord } from '@/common/place/getLocation'
import { navigateTo } from '@/host'
import type { NearbyFilter, PoiKeys } from '@/services/travel/catalogue'

export const ATTRACTION_PAGE = '/pages/travel/attractions-tickets/details'

export const openAttraction = ({ PoiID: id, type }: PoiKeys, ProductType?: 2) =>
  navigateTo(ATTRACTION_PAGE, { id, type, ProductType })

/** Some rows of the travel supplier are goods of the mall. */
export const openGoodsOrAttraction = (row: PoiKeys) =>
  sameId(row.type, 2) ? navigateTo('/pages/mall/details/index', { id: row.PoiID }) : openAttraction(row)

/** The attractions around a place. The owner starts the list once it has one. */
export function useNearby(
  place: () => Pick<LocationRecord, 'lat' | 'lng'> | undefined,
  filter: () => NearbyFilter,
  active?: () => boolean,
) {
  return usePagedList(
    Page =>
      $post('ZIV_Exhibition/FindNeighPosition', {
        ...filter(),
        latitude: place()?.lat,
        longitude: place()?.lng,
        Page,
        PageSize: 10,
      }),
    { lazy: true, active, id: row => `${row.type} ${row.PoiID}` },
  )
}
