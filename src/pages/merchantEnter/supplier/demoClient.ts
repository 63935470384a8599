// The calls of a merchant's system to the hotel-supply interface, made as the demo merchant.
import { failedWith, GENERAL_ERROR, isRecord, parseRecord, rowsOf, type Outcome } from '@/common/calls/reply'
import { $post, MAIN_TOKENS, storedTokens } from '@/common/calls/request'
import { getFormatDate } from '@/common/values/dates'
import { postJson } from '@/platform/http'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { SupplyDemoRoom, SupplyOrder, SupplyPriceCheck } from '@/services/supplier/supply'
import { $api, settings } from '@/settings'
import { decryptDes, md5, supplyOrderNumber } from './signing'

const MerchantId = 'demo'
/**
 * The same key ends the text of each signature and opens the encrypted replies.
 */
const { key, contact } = settings.supplyDemo

/**
 * The order of the arguments is part of the signature: 'demo', 12 and '2026-01-05' are hashed as
 * 'demo&12&2026-01-05&' followed by the key.
 */
const signOver = (...values: Id[]) => md5([...values, key].join('&'))

/**
 * Missing or unreadable data ends as an empty list: decryptDes then gives an empty string, on
 * which JSON.parse throws.
 */
function readRooms(data: string | undefined) {
  try {
    return rowsOf<SupplyDemoRoom>(JSON.parse(decryptDes(data, key)))
  } catch {
    return []
  }
}

/**
 * A reply whose rooms cannot be read still counts as ok, with no rows; only a failed request is
 * handed on as a failure.
 */
export async function askRooms(HotelId: Id, SaleDate: string): Promise<Outcome<SupplyDemoRoom[]>> {
  const sign = signOver(MerchantId, HotelId, SaleDate)
  const outcome = await $post('HotelSupply/GetRoomPrice', { MerchantId, SaleDate, HotelId, sign })
  return outcome.ok ? { ok: true, data: readRooms(outcome.data.data) } : outcome
}

/** `number` is the service's own; without one, `msg` tells why. */
interface Placed {
  number: string
  msg: string
}

/** This endpoint takes JSON and knows no envelope, so it goes past the request layer. */
async function createOrder(order: SupplyOrder): Promise<Outcome<Placed>> {
  // The request layer is passed by, so the authorization and the stored tokens are added by hand.
  const headers = { Authorization: `bearer ${storage.text('auth')}`, ...storedTokens(MAIN_TOKENS) }
  const response = await postJson(`${$api}HotelSupply/CreateOrder`, order, headers)
  if (!response) return failedWith()
  // A body that is no record becomes an empty object, which leads to an empty number and the
  // general error text. The outcome is still ok, so a caller has to look at number to know whether
  // the order stands.
  const { data, msg } = isRecord(response.data) ? response.data : ({} as Record<string, unknown>)
  return { ok: true, data: { number: decryptDes(data, key), msg: (typeof msg === 'string' && msg) || GENERAL_ERROR } }
}

/** Has the price confirmed, then orders the room for that night. */
export async function orderRoom(
  HotelId: Id,
  { RoomId, Price }: SupplyDemoRoom,
  CheckDate: string,
): Promise<Outcome<Placed>> {
  const sign = signOver(MerchantId, HotelId, RoomId, Price, CheckDate)
  const checked = await $post('HotelSupply/CheckRoomPrice', { MerchantId, HotelId, RoomId, CheckDate, Price, sign })
  if (!checked.ok) return checked
  // A confirmation that does not parse into a record with SaleDate stops here, before anything is
  // ordered.
  const night = parseRecord<SupplyPriceCheck>(decryptDes(checked.data.data, key), 'SaleDate')
  if (!night) return { ok: false }

  // The first part is text, so the random 1 to 99 is appended, not added: "126115937" and 42 give
  // "12611593742". It lets orders made within one second differ.
  const OrderNo = supplyOrderNumber() + (1 + Math.floor(Math.random() * 99))
  // This signature starts with OrderNo and leaves MerchantId out, unlike the others. The night's
  // date and price come from the confirmation, while TotalPrice is the price that was asked about.
  return createOrder({
    MerchantId,
    OrderNo,
    HotelId,
    RoomId,
    TotalPrice: Price,
    sign: signOver(OrderNo, HotelId, RoomId, Price),
    Contact: contact,
    RoomPrices: [{ CheckInDate: night.SaleDate, Price: night.Price, RoomCount: 1 }],
  })
}

export function reportPayment(OrderNo: string, TotalPrice: number) {
  // Taken once, so that the time signed and the time sent are the same text.
  const PayTime = getFormatDate(new Date(), 'yyyy-MM-dd hh:mm:ss')
  const sign = signOver(MerchantId, OrderNo, TotalPrice, PayTime)
  return $post('HotelSupply/OrderPayNotify', { MerchantId, OrderNo, PayTime, TotalPrice, sign })
}
