// Orders need an account with a mobile number, which one made through the messaging app lacks.
import { reactive, ref } from 'vue'
import { runChecks, type Check } from '@/common/page/forms'
import { usePage } from '@/host'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/store/user'

const isBound = () => !!storage.get('userPhone')

/**
 * Asks for the binding on load. The form puts `check()` first among its checks and places
 * `<PhoneGate :gate />`.
 * `bound` gets the number once it has been bound there.
 */
export function usePhoneGate(bound?: (mobile: string) => unknown) {
  const page = usePage()
  const user = useUserStore()
  const bindingShow = ref(false)
  const needed = ref(false)
  let told = false

  function check(): Check {
    told = true
    return [isBound(), { modal: '请先绑定手机号后操作' }, () => (needed.value = bindingShow.value = !isBound())]
  }

  async function lookUp() {
    const member = await user.getMemberInfo({ reset: true })
    // A tap on the form's button may have come before this reply.
    if (member.ok && !member.data.mobile) page.whenOnTop(() => told || runChecks([check()]))
  }
  if (!isBound()) void lookUp()

  return reactive({
    /** True from the popup's first showing: most travellers never need its script. */
    needed,
    bindingShow,
    check,
    bindingFun() {
      bindingShow.value = false
      if (isBound()) bound?.(storage.text('userPhone'))
    },
  })
}
