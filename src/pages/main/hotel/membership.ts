import { computed, reactive, ref, shallowRef } from 'vue'
import { rowsOf, sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { useLoad } from '@/common/page/useLoad'
import type { Id } from '@/services/envelope'
import type { VipCard } from '@/services/hotel/vip'

const PAID = { PageSize: 10000, iState: 1 } as const

interface MembershipOptions {
  /** What the page before knew, until the service has answered. */
  known?: { memberIsOpen: boolean; memberIsVip: boolean; cards: VipCard[] }
  /** After each `getMemberInfo` that was answered. */
  checked?: () => unknown
}

/** Whether a hotel sells VIP cards, whether the traveller holds one, and the cards left to buy. */
export function useMembership(hotelId: () => Id, { known, checked }: MembershipOptions) {
  const memberIsOpen = ref(!!known?.memberIsOpen)
  const memberIsVip = ref(!!known?.memberIsVip)
  const cards = shallowRef(known?.memberIsOpen ? known.cards : [])

  const heldHere = useLoad(() => $post('VIPCard/GetHotelVIPCardOrdersAsync', { iHotelId: hotelId(), ...PAID }), {
    lazy: true,
    read: rowsOf,
    done(orders) {
      // An empty list counts too: after a new sign-in, what was known is about the former traveller.
      memberIsVip.value = orders.length > 0
      void onSale.reload()
    },
  })

  const heldAnywhere = useLoad(() => $post('VIPCard/GetHotelVIPCardOrdersAsync', PAID), { lazy: true, read: rowsOf })

  const onSale = useLoad(() => $post('VIPCard/GetHotelVIPCardsAsync', { iHotelId: hotelId(), iState: 1 }), {
    lazy: true,
    read: rowsOf,
    done(list) {
      if (list.length) {
        memberIsOpen.value = true
        cards.value = list.sort((a, b) => a.iSystemVIPCardId - b.iSystemVIPCardId)
        if (memberIsVip.value) void heldAnywhere.reload()
      }
      checked?.()
    },
  })

  return reactive({
    memberIsOpen,
    memberIsVip,
    /** Whether it is still unknown if the hotel sells cards. */
    pending: computed(() => onSale.loading && !onSale.data && !heldHere.failed),
    /** Whether member prices apply. */
    member: computed(() => memberIsOpen.value && memberIsVip.value),
    /** The cards that the traveller does not hold yet. */
    memberSetList: computed(() => {
      const orders = [...(heldHere.data ?? []), ...(heldAnywhere.data ?? [])]
      return cards.value.filter(card => !orders.some(order => sameId(order.iVIPCardId, card.Id)))
    }),
    getMemberInfo: heldHere.reload,
  })
}
