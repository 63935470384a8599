// How an address gets from the address pages to the order form that opened them.
import { globalData, type DeliveryAddressChoice } from '@/common/app/globalData'
import { navigateBack, onShow } from '@/host'
import type { ReceivingAddress } from '@/services/profile'

/** Goes back to the form, which lies `pagesBack` below. */
export function chooseAddress({ pk_id: AddressId, name, mobile, area, address }: ReceivingAddress, pagesBack: 1 | 2) {
  globalData.deliveryAddress = { open: true, AddressId, name, mobile, area, address }
  navigateBack(pagesBack)
}

/** Hands a form each choice once. On its first show that may be an `older` one, made for another form. */
export function onAddressChoice(apply: (choice: DeliveryAddressChoice, older: boolean) => unknown) {
  const before = globalData.deliveryAddress
  let applied: DeliveryAddressChoice | undefined
  onShow(() => {
    const choice = globalData.deliveryAddress
    if (choice && choice !== applied) apply((applied = choice), choice === before)
  })
}
