import { $post } from '@/common/calls/request'
import type { FormOf } from '@/services'
import type { MerchantRoomOrder } from '@/services/hotelOffice/frontDesk'

/** An order's quantity is rooms times nights. A meeting takes no night. */
export const roomCount = ({ pro_number, EnterDay }: MerchantRoomOrder) =>
  (Number(pro_number) || 0) / (Number(EnterDay) || 1)

/** Sends the step with this code, and the text that its prompt asked for. */
export const handle =
  (Status: FormOf<'HotelAdmin/OrderHandle'>['Status']) =>
  (row: MerchantRoomOrder, KeyWord = '') =>
    $post('HotelAdmin/OrderHandle', { OrderId: row.orderId, Status, KeyWord })
