/*
 * Handles registration, sign-in and password changes for the two sorts of payment code account,
 * shops and partners. Both live in lists that belong to the world, and a phone number is looked up
 * across both when it must be unique. A shop can use its account as soon as it registers, while a
 * partner is stored unapproved and waits for the job at the end of the file, which puts it on the
 * desk. `refuse` throws, so whatever follows a failed check is not reached.
 */
import { addDeskJobs } from '../desk'
import { refuse, type Call, type Fields, type Handlers } from '../endpoint'
import { sendCode, spendCode } from '../users'
import { World } from '../world'
import {
  actingAccount,
  codePartners,
  codeShops,
  isBound,
  newCodePartner,
  newCodeShop,
  newCodeToken,
  NO_DATA,
  partnerLogin,
  ratePresets,
  SAMPLE_PERSON,
  shopLogin,
  shopRecord,
  withId,
  withPhone,
  type CodeAccount,
} from './accounts'

/**
 * The array is new at each call but holds the stored accounts themselves, so a change to one found
 * here lasts. Adding to the array would not register anyone.
 */
const allAccounts = (world: World) => [...codePartners(world), ...codeShops(world)]

function authenticate<Account extends CodeAccount>(
  world: World,
  accounts: Account[],
  { phone, password, code }: Fields<'user/login'>,
) {
  const account = withPhone(accounts, phone) ?? refuse('该手机号尚未注册')
  // A code takes the place of the password: when one is sent, the password is not compared.
  if (code) spendCode(world, phone, code)
  else if (account.password !== password) refuse('账号或密码错误')
  return account
}

function register(fields: Fields<'user/register'>, { world }: Call) {
  const { phone, password, dlphone } = fields
  const partners = codePartners(world)
  if (withPhone(allAccounts(world), phone)) refuse('该手机号已注册')
  if (password !== fields.repassword) refuse('两次输入的密码不同')
  // `id` is tried before `dlphone`. With neither, the shop has no partner; with one that matches
  // nobody, registration is refused.
  const partner =
    fields.id || dlphone
      ? (withId(partners, fields.id) ?? withPhone(partners, dlphone) ?? refuse('服务商不存在'))
      : undefined
  const preset = fields.rate_id ? withId(ratePresets(world), fields.rate_id) : undefined
  // The preset must belong to the partner found above, so an invitation to the rates of one
  // partner cannot be combined with the id of another.
  if (fields.rate_id && (!preset || preset.partnerId !== partner?.id)) refuse('邀请码已失效')
  if (fields.type === '2' && !(fields.photo_z && fields.photo_f)) refuse('请上传身份证照片')
  // The code is spent after the other checks, so a form that they refuse can be corrected and sent
  // again with the same code. It also comes before anything is stored.
  spendCode(world, phone, fields.code)

  const account = { id: world.nextId(), phone, password }
  if (fields.type === '2') {
    // A partner gets no token here, because `user/login1` refuses it until the desk has approved
    // it.
    partners.push(newCodePartner({ ...account, name: SAMPLE_PERSON.name, approved: false }))
    return NO_DATA
  }
  // Anything but "1", even a missing type, makes kind 2.
  const kind = fields.merchant_type === '1' ? 1 : 2
  // An `rcode` that is already bound does not stop the registration; the shop simply starts
  // without a code.
  const shop = newCodeShop({
    ...account,
    name: fields.aname,
    kind,
    partnerId: partner?.id,
    rates: preset?.rates,
    codes: fields.rcode && !isBound(world, fields.rcode) ? [fields.rcode] : [],
  })
  codeShops(world).push(shop)
  return { data: shopRecord(shop), token: newCodeToken(shop) }
}

export const codeUsers: Handlers = {
  'user/getcode': ({ phone }, { world }) => {
    sendCode(world, phone)
    return NO_DATA
  },

  'user/getcode1': ({ phone }, { world }) => {
    if (!withPhone(allAccounts(world), phone)) refuse('该手机号尚未注册')
    sendCode(world, phone)
    return NO_DATA
  },

  'user/login': (fields, { world }) => ({ data: shopLogin(authenticate(world, codeShops(world), fields)) }),

  'user/login1': (fields, { world }) => {
    const partner = authenticate(world, codePartners(world), fields)
    // Approval is looked at after the credentials, so only someone who can sign in learns that the
    // account is pending.
    return partner.approved ? { data: partnerLogin(partner) } : refuse('账号正在审核中，请留意短信通知')
  },

  'user/forget': ({ phone, code, password }, { world }) => {
    const account = withPhone(allAccounts(world), phone) ?? refuse('该手机号尚未注册')
    spendCode(world, phone, code)
    account.password = password
    return NO_DATA
  },

  'user/getInfo': ({ phone }, { world }) => ({
    data: { name: (withPhone(codePartners(world), phone) ?? refuse('服务商不存在')).name },
  }),

  'user/register': register,
  'user/register1': register,

  'auth/wxapp': ({ id, access_token, openid }, call) => {
    // When either value is missing, `refuse` throws before the assignment and the former `openid`
    // stays.
    actingAccount(call, id).openid = access_token && openid ? openid : refuse('微信授权失败')
    return NO_DATA
  },
}

// The jobs are worked out from the partners' present state. Approving one sets the flag that the
// filter reads, so its job is gone from the next listing.
addDeskJobs(world =>
  codePartners(world)
    .filter(partner => !partner.approved)
    .map(partner => ({
      group: '收款码：服务商申请',
      number: `SQ${partner.phone}`,
      title: partner.name,
      steps: { 通过: () => void (partner.approved = true) },
    })),
)
