import type { Outcome } from '@/common/calls/reply'
import type { Check } from '@/common/page/forms'
import { useContact } from '@/common/purchase/contact'
import { usePhoneGate } from '@/common/purchase/phoneGate'
import { $_mobilePhoneFormat, isChineseName } from '@/common/values/text'

/** The contact of the three order forms, with the binding of a mobile number that they ask for. */
export function useBuyer(options?: { ask: boolean }) {
  const contact = useContact(options)
  const gate = usePhoneGate(mobile => (contact.mobile = mobile))
  return {
    contact,
    gate,
    nameCheck: (): Check => [isChineseName(contact.name), '请输入合法的中文姓名'],
    mobileCheck: (): Check => [$_mobilePhoneFormat(contact.mobile), '手机号码格式错误'],
    /** Keeps the contact for the next form once the order stands. */
    async ordered<Reply>(request: Promise<Outcome<Reply>>) {
      const outcome = await request
      if (outcome.ok) contact.remember()
      return outcome
    },
  }
}
