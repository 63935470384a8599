// The room that a form books: as a page hands it over, or as the service tells it for a scanned code.
import { failedWith, rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { variantsOf } from '@/common/hotel/offers'
import type { RoomBookingTexts } from '@/common/hotel/roomBooking'
import { $_formatTime, addDays, dayOf, getFormatDate, inDayOrder, toDate } from '@/common/values/dates'
import type { FormOf } from '@/services'
import type { Id } from '@/services/envelope'
import type { RoomStayDetail } from '@/services/hotel/booking'

export interface BookedRoom {
  /** The fields by which the order names it. */
  order: { HotelId: Id; RoomId: Id; RatePlanId: Id; RoomName: string; StartDate: string; EndDate: string }
  nights: number
  /** One room for the whole stay. */
  price: number
  /** The same for a card holder; 0 when the room has no member price. */
  vipPrice: number
  days: { day: string; price: number; vipPrice: number }[]
  minRooms: number
  maxRooms: number
  stock: number
  rateName: string
  cancel?: string
  telephone?: string
  manager: { name?: string; number?: string }
}

const amount = (value: unknown) => (Number.isFinite(Number(value)) ? Math.max(0, Number(value)) : 0)

/** "YYYY-MM-DD", or nothing for what is not a day. */
const dayText = (text?: string) => (text && +toDate(text) ? getFormatDate(text) : undefined)

export function bounds(min: unknown, max: unknown) {
  const minRooms = Math.max(1, Math.trunc(amount(min)))
  return { minRooms, maxRooms: Math.max(minRooms, amount(max)) }
}

/** Nothing when the query names no room, stay or price. */
export function handedRoom(query: RoomBookingTexts): BookedRoom | undefined {
  const { HotelId, RoomId, RatePlanId = '', RoomName = '' } = query
  const [StartDate, EndDate] = [dayText(query.StartDate), dayText(query.EndDate)]
  const variant = variantsOf(query.Prices, query.type).find(
    ({ SpecsId }) => Number(query.type) || SpecsId === amount(query.SpecsId),
  )
  const price = variant?.price || amount(query.Price)
  if (!HotelId || !RoomId || !StartDate || !EndDate || !(price || query.Price)) return

  return {
    order: { HotelId, RoomId, RatePlanId, RoomName, StartDate, EndDate },
    nights: amount(query.count),
    price,
    // Of a spec it is one night's. A page that names none sells at the regular price.
    vipPrice: amount(query.vipPrice) && (variant?.vipPrice || amount(query.averageVip) || amount(query.vipPrice)),
    days: (variant?.nights ?? []).map(night => ({
      day: night.pdate,
      price: amount(night.price),
      vipPrice: amount(night.vipPrice),
    })),
    ...bounds(query.MinRoomCount, amount(query.MaxRoomCount) || query.Stock),
    stock: amount(query.Stock),
    rateName: query.RatePlanName ?? '',
    cancel: query.Cancel,
    telephone: query.Telephone,
    manager: { name: query.ServiceUserName, number: query.ServiceTelephone },
  }
}

/** A room that is sold out for the stay may be refused, or come without prices. */
export async function askRoom(form: FormOf<'ManageUser/GetRoomDetail'>) {
  const outcome = await $post('ManageUser/GetRoomDetail', form)
  if (!outcome.ok) return outcome
  const { fk_hotel_id, iTotalrice, Prices } = outcome.data
  const isSoldOut = fk_hotel_id && !amount(iTotalrice) && !rowsOf(Prices).length
  return isSoldOut ? failedWith('所选日期暂无房间') : outcome
}

/** Nothing when the reply holds no room. A code without dates is for the nights that the service has priced. */
export function loadedRoom(detail: RoomStayDetail, start?: string, end?: string): BookedRoom | undefined {
  if (!detail.fk_hotel_id) return
  const days = inDayOrder(rowsOf(detail.Prices), night => night.sale_date).map(night => ({
    day: dayText(night.sale_date) ?? '',
    price: amount(night.iPrice),
    vipPrice: amount(night.iVipPrice),
  }))
  const StartDate = dayText(start) ?? days[0]?.day
  if (!StartDate) return

  return {
    order: {
      HotelId: detail.fk_hotel_id,
      RoomId: detail.fk_room_id,
      RatePlanId: detail.RatePlanId,
      RoomName: detail.vRoomName,
      StartDate,
      EndDate: dayText(end) ?? $_formatTime(addDays(dayOf(StartDate), days.length || 1)),
    },
    nights: days.length,
    price: amount(detail.iTotalrice),
    vipPrice: amount(detail.iVipTotalrice),
    days,
    ...bounds(detail.iStockMinNum, detail.iStockMaxNum),
    stock: amount(detail.iStockMaxNum),
    rateName: detail.breakfast ?? '',
    cancel: detail.Cancel,
    telephone: detail.hotel_tel,
    manager: { name: detail.CustomerServiceName, number: detail.CustomerServicePhone },
  }
}
