import { defineStore } from 'pinia'
import { failedWith, recordOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { whenTravellerGoes } from '@/common/session/forget'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import type { VipCard } from '@/services/hotel/vip'
import type { MemberInfo } from '@/services/member'

/** Keeps the account's number, also for the order forms that would start with its former one. */
export function storeNumber(mobile: string) {
  const former = storage.text('userPhone')
  for (const key of ['Mobile', 'customerTel', 'integralTel'])
    if (former && storage.text(key) === former) storage.set(key, mobile)
  storage.set('userPhone', mobile)
}

export const useUserStore = defineStore('user', {
  state: () => ({
    /** The referrer of a hotel order. */
    sharerId: 0 as Id,
    /** The referrer of a VIP card purchase. */
    memberShareId: 0 as Id,
    memberInfo: null as MemberInfo | null,
    memberIsVip: false,
    /** Set when a VIP card has been paid: the first for the hotel page, the second for the booking form. */
    memberNeedUpdate1: false,
    memberNeedUpdate2: false,
    /** The hotel's VIP cards, handed from its page to the booking form. */
    hotelSetList: null as VipCard[] | null,
  }),

  actions: {
    SET_SHARERID(id: Id | undefined) {
      if (id && id !== '0') this.sharerId = id
    },
    SET_MEMBERSHAREID(id: Id | undefined) {
      if (id && id !== '0') this.memberShareId = id
    },
    SET_MEMBERINFO(member: MemberInfo | null) {
      this.memberInfo = member
    },
    SET_MEMBERISVIP(isVip: boolean) {
      this.memberIsVip = isVip
    },
    SET_MEMBERNEEDUPDATE1(needed: boolean) {
      this.memberNeedUpdate1 = needed
    },
    SET_MEMBERNEEDUPDATE2(needed: boolean) {
      this.memberNeedUpdate2 = needed
    },
    SET_HOTELSETLIST(cards: VipCard[] | null) {
      this.hotelSetList = cards
    },

    /** From the cache, unless `reset`. A failure leaves the cache as it is. */
    async getMemberInfo({ reset = false } = {}): Promise<Outcome<MemberInfo>> {
      if (this.memberInfo && !reset) return { ok: true, data: this.memberInfo }
      const outcome = await $post('ManageUser/GetMember')
      if (!outcome.ok) return outcome
      if (!recordOf(outcome.data, 'UserId')) return failedWith()
      this.SET_MEMBERINFO(outcome.data)
      if (outcome.data.mobile) storeNumber(outcome.data.mobile)
      this.SET_MEMBERISVIP(!!Number(outcome.data.VIPLevel))
      return outcome
    },

    forget() {
      this.SET_MEMBERINFO(null)
      this.SET_MEMBERISVIP(false)
    },
  },
})

whenTravellerGoes(() => useUserStore().forget())
