// The steps from a room to the booking form.
import { $post } from '@/common/calls/request'
import { BOOKING_FORM, type RoomBookingQuery } from '@/common/hotel/roomBooking'
import { stayForm, type Stay } from '@/common/hotel/stay'
import { runChecks, submitOnce } from '@/common/page/forms'
import { $_showModal, $_showToast } from '@/common/page/messages'
import { $_hasLoginUserToken } from '@/common/session/session'
import { plainDay } from '@/common/values/dates'
import type { Hotel, TimedRoom } from '@/components/hotel-page/hotel'
import { navigateTo } from '@/host'
import type { RoomPackage, RoomRatePlan } from '@/services/hotel/catalogue'
import { useUserStore } from '@/store/user'
import type { HotelCards } from './hotelCards'
import {
  inStock,
  lastMinuteQuery,
  offerQuery,
  planQuery,
  sameOffer,
  specRules,
  stretchedStay,
  type Offer,
} from './roomOffers'

const OUT_OF_STOCK = '请在更多价格里面选择'

type RoomQuery = Omit<RoomBookingQuery, keyof Hotel['phones']>

const openForm = (hotel: Hotel, query: RoomQuery) => navigateTo(BOOKING_FORM, { ...query, ...hotel.phones })

function withStock(plan: RoomPackage | undefined, book: (plan: RoomPackage) => unknown, soldOut?: () => void) {
  $_hasLoginUserToken(() => (plan && plan.Stock > 0 ? book(plan) : $_showToast(OUT_OF_STOCK, soldOut)))
}

/** For the last-minute and special-price pages. `child` is the package's position. */
export function bookPlan(hotel: Hotel, room: RoomRatePlan, child: number, stay: Stay, soldOut?: () => void) {
  withStock(room.SetMeal?.[child], plan => openForm(hotel, planQuery(room, plan, stay)), soldOut)
}

/** For the hotel page, which also knows of members, specs and the sharer. */
export function useRoomBooking(hotel: Hotel, cards: HotelCards, fk_user_id: string | number) {
  const user = useUserStore()

  function handOver(query: RoomQuery) {
    user.SET_HOTELSETLIST(cards.memberSetList)
    openForm(hotel, { ...query, memberIsOpen: cards.memberIsOpen, memberIsVip: cards.memberIsVip, fk_user_id })
  }

  // The list holds the prices of the shorter stay only.
  const bookStretched = submitOnce({
    indicator: '加载中',
    send: (_: Offer, stay: Stay) => $post('Hotel/RoomList', { HotelId: hotel.id, ...stayForm(stay) }),
    done(rows, wanted, stay) {
      const offer = sameOffer(wanted, rows)
      if (!offer) return $_showModal({ content: `该房型需连住${wanted.room.MinDay}晚，所选日期暂无房间` })
      return handOver({ ...offerQuery(offer, stay, cards.member), EndDate: plainDay(stay.leave) })
    },
    again: true,
  })

  return {
    toGenerate: (offer: Offer, stay: Stay, soldOut: () => void) =>
      $_hasLoginUserToken(() => {
        const rules = offer.spec ? specRules(offer.spec, stay) : []
        if (!runChecks([...rules, [inStock(offer), OUT_OF_STOCK, soldOut]])) return
        const stretched = stretchedStay(offer.room, stay)
        if (stretched) void bookStretched(offer, stretched)
        else handOver(offerQuery(offer, stay, cards.member))
      }),

    jumpGenerate: (room: TimedRoom) =>
      withStock(room.SetMeal?.[0], plan => handOver(lastMinuteQuery(room, plan, room.stay))),
  }
}
