import { computed } from 'vue'
import type { Outcome } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import { useContact } from '@/common/purchase/contact'
import { usePhoneGate } from '@/common/purchase/phoneGate'
import { $_mobilePhoneFormat, isChineseName } from '@/common/values/text'

interface BuyerOptions {
  ask?: boolean
  /** Whom the order names in the contact's place, while it is sent to an address. */
  consignee?: () => { name: string; mobile: string } | undefined
}

/** The contact of the three order forms, with the binding of a mobile number that they ask for. */
export function useBuyer({ ask, consignee }: BuyerOptions = {}) {
  const contact = useContact({ ask })
  const named = computed(() => consignee?.() ?? contact)
  const gate = usePhoneGate(contact.takeBound)
  return {
    contact,
    named,
    gate,
    nameCheck: (): Check => [isChineseName(named.value.name), '请输入合法的中文姓名'],
    mobileCheck: (): Check => [$_mobilePhoneFormat(named.value.mobile), '手机号码格式错误'],
    /** Keeps the contact for the next form once the order stands. Whom it is sent to may be another, as with a gift. */
    async ordered<Reply>(request: Promise<Outcome<Reply>>) {
      const guest = !consignee?.() && { name: contact.name, mobile: contact.mobile }
      const outcome = await request
      if (outcome.ok && guest) Object.assign(contact, guest).remember()
      return outcome
    },
  }
}
