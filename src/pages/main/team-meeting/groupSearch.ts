/*
 * Turns a hotel search into the request for hotels with team or meeting rooms.
 */
import { globalData } from '@/common/app/globalData'
import { $post } from '@/common/calls/request'
import { stayForm } from '@/common/hotel/stay'
import type { HotelSearch } from '@/components/hotel/HotelSearchList.vue'

/** Drops the filters that another list left behind, and gives the `ask` of a `HotelSearchList`. */
export function startGroupSearch(path: 'Team/TeamHotel' | 'Team/MeetingHotel') {
  // This happens once per call, not per page of results, so it cannot undo a choice made while the
  // list is in use.
  globalData.hotelScreen = {}

  // Pages are counted from zero here, so page 0 goes out as 1. Without a `choice` the filters are
  // sent empty, not left out.
  return ({ place: { lng, lat, city }, keywords, stay, choice }: HotelSearch, page: number) =>
    $post(path, {
      lng,
      lat,
      city,
      SortValue: choice?.Sort.pk_id ?? '',
      area: choice?.CityArea.area ?? '',
      maxprice: choice?.radePrice.EndPrice ?? '',
      minprice: choice?.radePrice.StartPrice ?? '',
      keywords,
      ...stayForm(stay),
      hotellevel: choice?.radePrice.starsActive ?? '',
      hoteltheme: choice?.filter.Theme ?? [],
      Page: page + 1,
    })
}
