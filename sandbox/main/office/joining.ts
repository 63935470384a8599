// Applications wait on the desk; an approved one becomes a back-office account.
import { addDeskJobs } from '../../desk'
import { done, refuse, type Handlers } from '../../endpoint'
import { officeAccounts, type Role } from '../../offices'
import { spendCode } from '../../users'
import { table, World } from '../../world'

interface Application {
  role: Role
  mobile: string
  password: string
  title: string
  /** Sets the business up, and gives its id. */
  open(): number
  /**
   * Absent while the application waits; that absence keeps it on the desk and blocks a second one.
   */
  state?: 'approved' | 'refused'
}

/**
 * New applications go to the end, which latest relies on.
 */
const applications = table<Application[]>(() => [])

const hasAccount = (world: World, role: Role, mobile: string) =>
  officeAccounts(world).some(one => one.role === role && one.mobile === mobile)
/**
 * A refused applicant may apply again, so one mobile can have several applications for a role, and
 * the last decides.
 */
const latest = (world: World, role: Role, mobile: string) =>
  applications(world).findLast(one => one.role === role && one.mobile === mobile)

export function applyToJoin(world: World, code: string, application: Application) {
  const { role, mobile } = application
  const earlier = latest(world, role, mobile)
  // Only an account or a waiting application for the same role blocks; the same mobile may still
  // apply for another role.
  if (hasAccount(world, role, mobile) || (earlier && !earlier.state)) refuse('该手机号已申请，请勿重复提交')
  // Comes after the duplicate check, so a repeated application is refused before its code is
  // spent.
  spendCode(world, mobile, code)
  applications(world).push(application)
  return done('申请已提交，请等待审核')
}

export function joinStatus(world: World, role: Role, mobile: string) {
  if (hasAccount(world, role, mobile)) return done('审核已通过，请登录')
  const application = latest(world, role, mobile) ?? refuse('未查询到该手机号的申请')
  // Approval was answered above through the account, so a state found here stands for a refusal.
  return done(application.state ? '申请未通过，可重新提交' : '申请审核中')
}

// Both steps set the state, which takes the application off the desk.
addDeskJobs(world =>
  applications(world)
    .filter(one => !one.state)
    .map(one => ({
      group: '入驻申请',
      number: `RZ${one.mobile}-${one.role}`,
      title: one.title,
      steps: {
        通过() {
          one.state = 'approved'
          // The business is opened only on approval, and its id ties the new account to it; a
          // refused application sets nothing up.
          officeAccounts(world).push({ role: one.role, mobile: one.mobile, password: one.password, owns: one.open() })
        },
        拒绝: () => void (one.state = 'refused'),
      },
    })),
)

export const joining: Handlers = {
  'Servicer/Agreement': () =>
    '<p>一、申请方保证所填资料真实、有效。</p><p>二、平台按订单金额收取约定的服务费，其余款项在订单完成后结算。</p><p>三、任何一方可提前三十日通知对方终止合作。</p>',
}
