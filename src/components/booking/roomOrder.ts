// From a room form to the cashier.
import { failedWith, recordOf, type Failure } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { isPastNight } from '@/common/hotel/stay'
import type { Check } from '@/common/page/forms'
import { showRefusal } from '@/common/page/messages'
import type { Contact } from '@/common/purchase/contact'
import type { DayRecord } from '@/common/values/dates'
import { redirectTo, usePage } from '@/host'
import type { RoutePath } from '@/routes'
import type { Id } from '@/services/envelope'
import type { HotelOrderForm, OrderKeys } from '@/services/hotel/booking'

/** A form may lie open overnight, or come from an old code. One that offers no other dates leads on by `toDates`. */
export const stayCheck = (checkIn: DayRecord | string, toDates?: () => unknown): Check => [
  !isPastNight(checkIn),
  { modal: '入住日期已过，请重新选择' },
  toDates,
]

export const toCashier = ({ OrderNumber, OrderId }: OrderKeys) =>
  redirectTo('/pages/pay/hotel-confirm', { OrderNumber, OrderId })

/** Gives the step that tells a refusal, if any, and leaves for the hotel's page, where another stay can be chosen. */
export function useBackToHotel(hotelId: () => Id | undefined, hotelPage: RoutePath = '/pages/main/hotel/details') {
  const page = usePage()
  return async (failure?: Failure) => {
    if (failure) await showRefusal(failure)
    const id = hotelId()
    if (id) page.whenOnTop(() => redirectTo(hotelPage, { id }))
  }
}

async function create(form: HotelOrderForm) {
  const outcome = await $post('Order/HotelCreate', form)
  return outcome.ok && !recordOf(outcome.data, 'OrderNumber') ? { ...failedWith(), once: outcome.once } : outcome
}

/** Gives the `send` of a room form. */
export function useCreateOrder(contact: Contact) {
  return async (fields: Omit<HotelOrderForm, 'GuestName' | 'GuestMobile'>) => {
    const outcome = await create({ ...fields, GuestName: contact.name, GuestMobile: contact.mobile })
    if (outcome.ok) contact.remember()
    return outcome
  }
}
