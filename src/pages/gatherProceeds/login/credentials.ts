import { ref } from 'vue'
import { $proceeds } from '@/common/calls/proceeds'
import type { Check } from '@/common/page/forms'
import { toastRefusal } from '@/common/page/messages'
import { useSmsCode } from '@/common/session/smsCode'
import { $_mobilePhoneFormat } from '@/common/values/text'
import type { Credentials } from '@/services/proceeds'

export const BAD_PHONE = '请输入正确的手机格式'

/** The fields and checks that the reset and both registrations share. */
export function useCredentials(codePath: 'user/getcode' | 'user/getcode1' = 'user/getcode') {
  const form = ref<Credentials>({ phone: '', code: '', password: '', repassword: '' })
  const sms = useSmsCode(() => form.value.phone, {
    badNumber: BAD_PHONE,
    request: phone => $proceeds(codePath, { phone }),
    failed: toastRefusal,
  })

  function checks(): Check[] {
    const { phone, code, password, repassword } = form.value
    return [
      [phone, '请输入手机号'],
      [$_mobilePhoneFormat(phone), BAD_PHONE],
      [code, '请输入验证码'],
      [password, '请输入密码'],
      [repassword, '请再次输入密码'],
      [password === repassword, '两次输入的密码不同，请重新输入'],
    ]
  }
  return { form, sms, checks }
}

/** A partner's first step, on its way to the second. It holds a password, so it is never stored. */
export const partnerApplication: { credentials?: Credentials } = {}
