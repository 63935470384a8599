import { reactive, ref, toRefs } from 'vue'
import { sameId } from '@/common/calls/reply'
import { onChangedElsewhere } from '@/common/page/changes'
import { $_showToast } from '@/common/page/messages'
import { usePage } from '@/host'
import { storage } from '@/platform/storage'
import { useMembership } from './membership'

const CLOSED_AT = 'User_memberClose'

/** The hotel page's membership, with the popup that offers the cards. */
export function useVipCards(hotelId: string, vipshow: boolean) {
  const page = usePage()
  const memberShowPop = ref(false)
  const wasClosed = () => storage.list(CLOSED_AT).some(id => sameId(id, hotelId))

  /** Whether the next answer may open the popup: on arrival and after a purchase, but not at each look for changes. */
  let offers = true

  function offerCards() {
    if (!offers) return
    offers = false
    if (membership.memberIsOpen) memberShowPop.value ||= vipshow || !(membership.memberIsVip || wasClosed())
    else if (vipshow && page.isOnTop()) $_showToast({ title: '该酒店暂未开通会员卡优惠', duration: 4000 })
  }

  const membership = useMembership(() => hotelId, { checked: offerCards })
  void membership.getMemberInfo()
  // A card may have been paid for, and left before the app knew.
  onChangedElsewhere(membership.getMemberInfo)

  return reactive({
    ...toRefs(membership),
    memberShowPop,

    /** Once closed, it no longer opens by itself at this hotel. */
    hideMemberPop() {
      memberShowPop.value = false
      if (!wasClosed()) storage.set(CLOSED_AT, [...storage.list(CLOSED_AT), hotelId])
    },

    checkAgain() {
      offers = true
      memberShowPop.value = false
      void membership.getMemberInfo()
    },
  })
}

export type VipCards = ReturnType<typeof useVipCards>
