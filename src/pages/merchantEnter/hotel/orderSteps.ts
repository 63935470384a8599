import { $post } from '@/common/calls/request'
import type { MerchantRoomOrder } from '@/services/hotelOffice'

/** Sends the step with this code, and the text that its prompt asked for. */
export const handle =
  (Status: number) =>
  (row: MerchantRoomOrder, KeyWord = '') =>
    $post('HotelAdmin/OrderHandle', { OrderId: row.orderId, Status, KeyWord })
