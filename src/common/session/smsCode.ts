import { computed, reactive, ref } from 'vue'
import type { Failure, Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { runChecks, submitOnce } from '@/common/page/forms'
import { showSuccess } from '@/common/page/messages'
import { $_mobilePhoneFormat } from '@/common/values/text'
import { usePage } from '@/host'

interface SmsCodeOptions {
  /** The mobile field, focused when its number is bad. */
  field?: () => { focus(): void } | null
  badNumber?: string
  request?: (mobile: string) => Promise<Outcome<unknown>>
  failed?: (failure: Failure) => unknown
}

/** The state of an `SmsCodeField`. It belongs to the form, so it counts on while a popup is closed. */
export function useSmsCode(mobile: () => string, options: SmsCodeOptions = {}) {
  const { badNumber = '请填写正确的手机格式', request = mobile => $post('Base/SendVerificationCode', { mobile }) } =
    options
  const page = usePage()
  /** -1 while no count-down runs. */
  const secondsLeft = ref(-1)
  let stopCounting = () => {}

  function reset() {
    stopCounting()
    secondsLeft.value = -1
  }

  const send = submitOnce({
    send: () => request(mobile()),
    done() {
      showSuccess('短信发送成功')
      // By the clock: a phone stops timers while the user is away reading the SMS.
      const sentAt = Date.now()
      secondsLeft.value = 59
      stopCounting = page.every(1000, () => {
        secondsLeft.value = 59 - Math.round((Date.now() - sentAt) / 1000)
        if (secondsLeft.value < 0) reset()
      })
    },
    failed: options.failed,
    again: true,
  })

  const openVerify = computed(() => secondsLeft.value < 0 && !send.busy)

  return reactive({
    openVerify,
    gainHint: computed(() => (secondsLeft.value < 0 ? '获取验证码' : `${secondsLeft.value}s后获取`)),
    reset,
    sendCode() {
      if (runChecks([[$_mobilePhoneFormat(mobile()), badNumber, options.field?.()]]) && openVerify.value) void send()
    },
  })
}

export type SmsCodeCountdown = ReturnType<typeof useSmsCode>
