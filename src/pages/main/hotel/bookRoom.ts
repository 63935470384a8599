// The steps from a room to the booking form.
import { $post } from '@/common/calls/request'
import type { Offer, OfferedRoom } from '@/common/hotel/offers'
import { BOOKING_FORM, type RoomBookingQuery } from '@/common/hotel/roomBooking'
import { stayForm, type Stay } from '@/common/hotel/stay'
import { runChecks, submitOnce, type Check } from '@/common/page/forms'
import { $_showModal } from '@/common/page/messages'
import { $_hasLoginUserToken } from '@/common/session/session'
import { unpaddedDay } from '@/common/values/dates'
import type { Hotel, TimedRoom } from '@/components/hotel-page/hotel'
import { navigateTo } from '@/host'
import { useUserStore } from '@/store/user'
import { formQuery, hotelPageQuery, inStock, listedRoomQuery, offerRules, sameOffer, stretchedStay } from './roomOffers'
import type { VipCards } from './vipCards'

type RoomQuery = Omit<RoomBookingQuery, keyof Hotel['phones']>

const openForm = (hotel: Hotel, query: RoomQuery) => navigateTo(BOOKING_FORM, { ...query, ...hotel.phones })

const canBook = (offer?: Offer, soldOut?: () => void, rules: Check[] = []): offer is Offer =>
  runChecks([...rules, [inStock(offer), '请在更多价格里面选择', soldOut]])

/** For the last-minute and special-price pages. */
export const bookOffer = (
  hotel: Hotel,
  room: OfferedRoom,
  offer: Offer | undefined,
  stay: Stay,
  soldOut?: () => void,
) => $_hasLoginUserToken(() => canBook(offer, soldOut) && openForm(hotel, formQuery(room, offer, stay)))

/** For the hotel page, which also knows of members and the sharer. */
export function useRoomBooking(hotel: Hotel, cards: VipCards, fk_user_id: string | number) {
  const user = useUserStore()

  function handOver(query: RoomQuery) {
    user.SET_HOTELSETLIST(cards.memberSetList)
    openForm(hotel, { ...query, memberIsOpen: cards.memberIsOpen, memberIsVip: cards.memberIsVip, fk_user_id })
  }

  // The list holds the prices of the shorter stay only.
  const bookStretched = submitOnce({
    indicator: '加载中',
    send: (_: Offer, __: OfferedRoom, stay: Stay) => $post('Hotel/RoomList', { HotelId: hotel.id, ...stayForm(stay) }),
    done(rows, wanted, { MinDay }, stay) {
      const same = sameOffer(wanted, rows)
      if (!same) return $_showModal({ content: `该房型需连住${MinDay}晚，所选日期暂无房间` })
      return handOver({
        ...listedRoomQuery(same.room, same.offer, stay, cards.member),
        EndDate: unpaddedDay(stay.leave),
      })
    },
    again: true,
  })

  return {
    bookListed: (room: OfferedRoom, offer: Offer | undefined, chosen: Stay, soldOut: () => void) =>
      $_hasLoginUserToken(() => {
        if (!canBook(offer, soldOut, offer && offerRules(offer, chosen))) return
        const stay = stretchedStay(room, chosen)
        if (stay !== chosen) void bookStretched(offer, room, stay)
        else handOver(listedRoomQuery(room, offer, stay, cards.member))
      }),

    bookTimed: (room: TimedRoom, offer: Offer | undefined) =>
      $_hasLoginUserToken(() => canBook(offer) && handOver(hotelPageQuery(room, offer, room.stay))),
  }
}
