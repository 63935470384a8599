/*
 * Runs the home page of a signed-in partner or shop. Each show and each pull-down loads income and
 * account together. The account's answer tells whether the binding is still to be done, and a
 * refusal of it signs the user out. Once leave has run, the page reloads nothing more.
 */
import { computed, ref } from 'vue'
import { $proceeds, filledRecord } from '@/common/calls/proceeds'
import { wasRefused, type Outcome } from '@/common/calls/reply'
import { confirms, submitOnce } from '@/common/page/forms'
import { $_showToast, toastAndLeave } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { forgetProceedsLogin, proceedsRoles, type ProceedsRole } from '@/common/session/proceedsRoles'
import { $_formatDecimal } from '@/common/values/money'
import { onPullDown, onShow, redirectTo, usePage } from '@/host'
import { authorise } from '@/platform/messaging'
import { PAYMENT_LAG } from '@/services/payment'
import { useProceedsStore } from '@/store/proceeds'
import { bought } from './partnership/levels'
import { requireProceedsLogin } from './session'

export const fourDecimals = (amount: number | string | undefined) => $_formatDecimal(amount, 4)

/** What the homes of partner and shop do alike: income and account on each show, the binding, signing out. */
export function useProceedsHome(role: ProceedsRole) {
  const page = usePage()
  const store = useProceedsStore()
  const login = requireProceedsLogin(role)
  const { id } = login
  const unbound = ref(false)
  // Set by leave and not reset, so that neither a reload nor the sign-out question comes up while
  // the page is going.
  let leaving = false

  function leave(toast: string) {
    leaving = true
    // The pages below wait for whoever signs in next, and go when it is another one.
    forgetProceedsLogin(role)
    // It outlives this page, and the next account would be measured against a level it never
    // bought.
    bought.level = 0
    toastAndLeave(page, toast, () => redirectTo(proceedsRoles[role].login))
  }

  // Waits for a purchase that the service hasn't booked yet. With level 2 bought and agent_type
  // still 1, it pauses once and asks again; a failed first answer is passed on at once.
  async function askAccount() {
    const ask = () => store.getUserinfo(role, id, { compel: true })
    const first = await ask()
    const isBehind = first.ok && Number(first.data.agent_type) < bought.level
    if (!isBehind) return first
    await page.pause(PAYMENT_LAG)
    // Cleared whatever the second answer will say, so a later show doesn't pause again.
    bought.level = 0
    return ask()
  }

  const income = useLoad(() => $proceeds('userinfo/income', { id }), { lazy: true, read: filledRecord })
  const account = useLoad(askAccount, {
    lazy: true,
    done: info => (unbound.value = !info.app_openid),
    // Only a refusal ends the login. After any other failure the user stays and sees the toast.
    failed: failure => (wasRefused(failure) ? leave : $_showToast)('获取用户信息失败'),
  })
  const reload = async () => void (leaving || (await Promise.all([income.reload(), account.reload()])))
  onShow(reload)
  onPullDown(reload)

  const bind = submitOnce({
    async send(): Promise<Outcome<unknown>> {
      const granted = await authorise()
      // Without a grant nothing is sent, and the attempt counts as failed.
      return granted
        ? $proceeds('auth/wxapp', { id, access_token: granted.accessToken, openid: granted.openId })
        : { ok: false }
    },
    done() {
      $_showToast('绑定成功！')
      unbound.value = false
      // Loads the account anew, whose app_openid then sets unbound again.
      void account.restart()
    },
    again: true,
  })

  async function signOut() {
    if (!leaving && (await confirms('是否退出当前账号？'))) leave('账号已退出')
  }

  const hint = computed(() => ({ loading: income.loading, failed: income.failed, refusal: income.refusal, reload }))
  return { login, income, account, hint, unbound, bind, signOut }
}
