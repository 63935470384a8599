// From a room form to the cashier.
import { failedWith, recordOf, type Failure, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { hasPassed } from '@/common/hotel/stay'
import type { Check } from '@/common/page/forms'
import { showRefusal } from '@/common/page/messages'
import type { Contact } from '@/common/purchase/contact'
import { redirectTo, usePage } from '@/host'
import { storage } from '@/platform/storage'
import type { RoutePath } from '@/routes'
import type { Id } from '@/services/envelope'
import type { HotelOrderForm, OrderKeys } from '@/services/hotel/booking'

/** A form may lie open overnight, or come from an old code. */
export const stayCheck = (checkIn: string): Check => [!hasPassed(checkIn), { modal: '入住日期已过，请重新选择' }]

export const toCashier = ({ OrderNumber, OrderId }: OrderKeys) =>
  redirectTo('/pages/pay/hotel-confirm', { OrderNumber, OrderId })

/** Gives the step that tells a refusal and then leaves for the hotel's page, where another room can be chosen. */
export function useBackToHotel(hotelId: () => Id | undefined, hotelPage: RoutePath = '/pages/main/hotel/details') {
  const page = usePage()
  return async (failure: Failure) => {
    await showRefusal(failure)
    const id = hotelId()
    if (id) page.whenOnTop(() => redirectTo(hotelPage, { id }))
  }
}

/** Orders that no form has passed on yet, by who sent what. */
const unclaimed = new Map<string, Promise<Outcome<unknown>>>()
const CLAIM_WITHIN = 60_000

async function create(form: HotelOrderForm) {
  const outcome = await $post('Order/HotelCreate', form)
  return outcome.ok && !recordOf(outcome.data, 'OrderNumber') ? failedWith() : outcome
}

/** Who leaves a form while the service is slow, and sends the same again from a new one, gets the first order and not a second. */
export function useOneOrder<Form, Reply>(place: (form: Form) => Promise<Outcome<Reply>>) {
  const page = usePage()

  return async (form: Form) => {
    const key = JSON.stringify([storage.get('UserId'), form])
    const order = (unclaimed.get(key) as ReturnType<typeof place> | undefined) ?? place(form)
    unclaimed.set(key, order)
    const release = () => unclaimed.get(key) === order && unclaimed.delete(key)

    const outcome = await order
    if (outcome.ok && page.isClosed()) setTimeout(release, CLAIM_WITHIN)
    else release()
    return outcome
  }
}

/** Gives the `send` of a room form. */
export function useCreateOrder(contact: Contact) {
  const place = useOneOrder(create)

  return async (fields: Omit<HotelOrderForm, 'GuestName' | 'GuestMobile'>) => {
    const outcome = await place({ ...fields, GuestName: contact.name, GuestMobile: contact.mobile })
    if (outcome.ok) contact.remember()
    return outcome
  }
}
