// How an address gets from the address pages to the order form that opened them.
import { shallowRef } from 'vue'
import { globalData, type DeliveryAddressChoice } from '@/common/app/globalData'
import { isAlone, navigateBack, onShow } from '@/host'
import type { ReceivingAddress } from '@/services/profile'
import { guestAsMeant } from './contact'

/** Goes back to the form, which lies `pagesBack` below. */
export function chooseAddress({ pk_id: AddressId, name, mobile, area, address }: ReceivingAddress, pagesBack: 1 | 2) {
  globalData.deliveryAddress = { open: !isAlone(), AddressId, name, mobile, area, address }
  navigateBack(pagesBack)
}

export type Consignee = Omit<DeliveryAddressChoice, 'open'>

/**
 * Whom an order form delivers to. It begins with what was last chosen for another form, and `preselect` puts the usual
 * address in its place; a choice for this form stays.
 */
export function useConsignee() {
  const address = shallowRef<Consignee>()
  let last: DeliveryAddressChoice | undefined
  let own = false

  onShow(() => {
    const choice = globalData.deliveryAddress
    if (!choice || choice === last) return
    last = choice
    address.value = guestAsMeant(choice)
    // After a reload the form loads on the way back from the address pages, and finds its own choice made.
    own ||= choice.open
    choice.open = false
  })

  return {
    address,
    /** Gives whether it was taken. */
    preselect(usual: ReceivingAddress | undefined) {
      if (!own) address.value = usual && { ...guestAsMeant(usual), AddressId: usual.pk_id }
      return !own
    },
  }
}
