// The two kinds of account of the payment-code service, and who may act for which.
import { randomUUID } from 'node:crypto'
import type { Id } from '../../src/services/envelope'
import type { FiledRecord } from '../../src/services/onboarding'
import type { PaymentCodeAuditStatus, PaymentCodeDevice, RealName, TradeRecord } from '../../src/services/proceeds'
import type { ShopKind } from '../../src/services/proceeds/call'
import { Answer, refuse, type Call } from '../endpoint'
import { addDays, dayText } from '../time'
import { table, World } from '../world'
import { defaultRates } from './onboarding/lists'

/**
 * One withdrawal. The fee is part of `amount`: of 500 with a fee of 3, the account loses 500 and
 * the receiver gets 497. It stays 处理中 until a desk job pays or refuses it.
 */
interface Payout {
  at: Date
  amount: number
  fee: number
  channel: string
  state: '处理中' | '提现成功' | '提现失败'
  /** When it was refused, and its money came back. */
  returned?: Date
}

/**
 * What a shop and a partner have in common. `tokens` is a set because each login adds one beside
 * the earlier ones, so several logins of one account can hold at once.
 */
export interface CodeAccount {
  id: number
  name: string
  phone: string
  password: string
  tokens: Set<string>
  /** Of the messaging app; empty until it is bound. */
  openid: string
  payouts: Payout[]
}

/**
 * `level` is 0 for none and else the id of the highest level held. The upgrade call also uses it
 * as a slice bound in the list of levels, so it must stay a whole number from 0 to 3.
 */
export interface CodePartner extends CodeAccount {
  approved: boolean
  level: number
  /** So far, before any payout. */
  earned: number
  /**
   * Absent until the partner binds it; a withdrawal to Alipay is refused before that.
   */
  alipay?: { zfbname: string; zfbaccount: string }
}

/**
 * Only trades with status `S` count as turnover. The others are listed but move no money.
 */
interface CodeTrade {
  number: string
  at: Date
  amount: number
  pay_type: string
  status: TradeRecord['status']
}

/**
 * `rates`, `identity` and `account` are absent until they are filed, and `account` is taken only
 * after the other two. Filing it moves `review` to `P`, and the desk then sets `Y` or `F`.
 * `merchant_no` is empty until the desk accepts the shop, and other code tests it to learn whether
 * the shop can be paid.
 */
export interface CodeShop extends CodeAccount {
  partnerId?: number
  kind: ShopKind
  rates?: FiledRecord
  identity?: FiledRecord
  account?: FiledRecord
  review: PaymentCodeAuditStatus
  reason: string
  merchant_no: string
  /** The channel that refused the shop, and whether it has been asked again. */
  failedChannel?: { key: string; appliedAgain?: boolean }
  /**
   * With neither `verified` nor `refusal` the request is still waiting for the desk. Sending it
   * again replaces the whole object, which clears both.
   */
  realName?: RealName & { verified?: boolean; refusal?: string }
  devices: PaymentCodeDevice[]
  codes: string[]
  trades: CodeTrade[]
}

/**
 * An id, a name and a phone have no usable default and must be given; everything else may be left
 * out.
 */
type Given<Account extends CodeAccount> = Pick<Account, 'id' | 'name' | 'phone'> & Partial<Account>

/**
 * A function and not a shared constant: each account needs its own set and array, or a token or
 * payout added to one would show up in all of them.
 */
const blankAccount = () => ({ password: '123456', tokens: new Set<string>(), openid: '', payouts: [] })

/**
 * `given` is spread last so that it wins over the defaults. A key passed as undefined would win
 * too, so leave out what is not known.
 */
export const newCodePartner = (given: Given<CodePartner>): CodePartner => ({
  ...blankAccount(),
  approved: true,
  level: 0,
  earned: 0,
  ...given,
})

/**
 * Without further data the shop is in state `D`, with nothing filed and no merchant number, so it
 * can't take payments yet.
 */
export const newCodeShop = (given: Given<CodeShop>): CodeShop => ({
  ...blankAccount(),
  kind: 1,
  review: 'D',
  reason: '',
  merchant_no: '',
  devices: [],
  codes: [],
  trades: [],
  ...given,
})

/**
 * The first partner can withdraw 1786.53219 - 500 = 1286.53219. The fee of 3 lies within the 500
 * and isn't taken off again.
 */
export const codePartners = table(world => [
  newCodePartner({
    id: 1,
    name: '陈立',
    phone: '13600000001',
    level: 1,
    earned: 1786.53219,
    openid: 'sample-open-id',
    payouts: [{ at: addDays(world.now(), -9), amount: 500, fee: 3, channel: '微信', state: '提现成功' }],
  }),
  newCodePartner({ id: 2, name: '周敏', phone: '13600000002' }),
])

export const SAMPLE_PERSON = { name: '林晓', no: '440305199003070011' }
export const SAMPLE_COMPANY = {
  name: '深圳市海风餐饮有限公司',
  no: '91440300MA5F00000X',
  address: '深圳市南山区海德三道15号',
}
export const SAMPLE_CARD = '6225880000001234'

/**
 * Builds a complete filing under the field names that the forms send, so a sample shop can be
 * opened and sent again like a real one. Kind 2 files company papers and a company bank account;
 * kind 1 files the holder's own papers and card.
 */
function sampleFiling(kind: ShopKind, name: string, address: string): Partial<CodeShop> {
  // The labels are Chinese and must be encoded to stand in a URL path.
  const photo = (label: string) => `/samples/${encodeURIComponent(label)}`
  const place = { province_id: 440000, city_id: 440300, area_id: 440301 }
  const term = { start_date: '2018-06-01', end_date: '2038-06-01' }
  const [front, back] = [photo('身份证正面'), photo('身份证反面')]
  const ofCompany = {
    name: SAMPLE_COMPANY.name,
    shortname: name,
    credentials: SAMPLE_COMPANY.no,
    company_type: 1,
    license_type: 1,
    dealin_type: 1,
    end_date: '长期',
    photo1: photo('营业执照'),
    photo5: photo('收银台'),
    reg_province_id: 440000,
    reg_city_id: 440300,
    reg_area_id: 440301,
    reg_address: SAMPLE_COMPANY.address,
    legal_name: SAMPLE_PERSON.name,
    legal_credentials_type: 0,
    legal_credentials: SAMPLE_PERSON.no,
    legal_photo_z: front,
    legal_photo_f: back,
    legal_start_date: term.start_date,
    legal_end_date: term.end_date,
  }
  const ofHolder = {
    bank_user: SAMPLE_PERSON.name,
    card_user: SAMPLE_PERSON.name,
    bank_tel: '13600000099',
    credentials_type: 0,
    credentials: SAMPLE_PERSON.no,
    photo_z: front,
    photo_f: back,
    ...term,
  }
  const ofBranch = {
    account_type: 0,
    bank_user: SAMPLE_COMPANY.name,
    bank_branch: '招商银行深圳市分行营业部',
    bank_code: '305440300001',
    photo_xk: photo('开户许可证'),
  }
  return {
    kind,
    rates: { ...defaultRates(kind), zfb_mcc: 5811, union_mtype: 1 },
    identity: {
      name,
      address,
      ...place,
      ...term,
      company_industry: 1,
      contact_name: SAMPLE_PERSON.name,
      tel: '13600000099',
      email: 'shop@example.com',
      photo3: photo('门头照'),
      photo4: photo('店铺环境照'),
      ...(kind === 2 ? ofCompany : { credentials: SAMPLE_PERSON.no, photo1: front, photo2: back }),
    },
    account: {
      ...place,
      bank_id: 5,
      bank_name: '招商银行',
      bank_no: SAMPLE_CARD,
      photo_bz: photo('银行卡正面'),
      photo_bf: photo('银行卡反面'),
      settle_type: 'D1',
      ...(kind === 2 ? ofBranch : ofHolder),
    },
  }
}

/**
 * Twelve trades, newest first, two for each day back: indexes 0 and 1 lie 7 and 14 minutes before
 * now, indexes 10 and 11 five days earlier still. Numbers run down from SK200099 to SK200088.
 * Index 4 has failed and index 7 is pending, so neither counts as turnover.
 */
const sampleTrades = (world: World) =>
  [68, 126.5, 32, 215, 88, 46.8, 158, 99, 24, 312, 76, 135].map((amount, index): CodeTrade => ({
    number: `SK2000${String(99 - index)}`,
    at: new Date(+addDays(world.now(), -Math.floor(index / 2)) - (index + 1) * 420_000),
    amount,
    pay_type: ['T_JSAPI', 'A_NATIVE', 'U_NATIVE'][index % 3]!,
    status: index === 4 ? 'F' : index === 7 ? 'P' : 'S',
  }))

/**
 * The id completes the phone number, so it must have two digits: 11 gives 13600000011.
 */
const allShops = table(world => {
  const sample = (id: number, name: string, kind: ShopKind, address: string, rest: Partial<CodeShop>) =>
    newCodeShop({
      id,
      name,
      phone: `136000000${id}`,
      partnerId: 1,
      openid: 'sample-open-id',
      ...sampleFiling(kind, name, address),
      ...rest,
    })
  // One shop for each review state: accepted, refused, waiting and not yet filed. The accepted one
  // must stay first, because `codeShops` books the daily sales on index 0.
  return [
    sample(11, '海风小馆', 2, '海德三道15号', {
      review: 'Y',
      merchant_no: '6666000100000011',
      failedChannel: { key: 'ylysf' },
      trades: sampleTrades(world),
      codes: ['SKM00018826'],
      devices: [
        {
          id: 111,
          uid: 11,
          type: 1,
          sn: 'N9200018826',
          status: 'Y',
          name: '智能POS',
          dtype: '手持终端',
          model: 'N920',
          tusn: '00000304N9200018826',
          pay_way: 'W,A',
          pay_scene: '1,3',
        },
        { id: 112, uid: 11, type: 2, sn: 'YX20260018', status: 'Y', rcode: 'SKM00018826' },
      ],
    }),
    sample(12, '阿晓水果摊', 1, '桂庙路口22号', { review: 'F', reason: '门头照不清晰，请重新拍摄后提交' }),
    sample(13, '山岚茶舍', 2, '科苑南路88号', { review: 'P' }),
    newCodeShop({ id: 14, name: '巷口早餐', phone: '13600000014', partnerId: 1 }),
  ]
})

/** What a partner earns of each payment. */
export const PARTNER_SHARE = 0.0013

/** A customer has paid the shop. */
export function addTrade(world: World, shop: CodeShop, trade: Omit<CodeTrade, 'status'>) {
  // Newest goes first, the order in which the trade list hands the rows on.
  shop.trades.unshift({ ...trade, status: 'S' })
  // The partner's share is booked once, at the moment of payment: 194.5 earns 0.25285. A shop
  // without a partner finds no row here, and nobody earns.
  const partner = withId(codePartners(world), shop.partnerId)
  if (partner) partner.earned += trade.amount * PARTNER_SHARE
}

/** The last day on which the accepted sample shop has sold something. */
const lastSales = table(world => ({ day: world.now() }))

/** That shop sells something each day, so that there is always something to withdraw. */
export function codeShops(world: World) {
  // Reading the shops also catches up on missed sales, so read them through this function and not
  // from `allShops`, or today's balance may lack its sale.
  const shops = allShops(world)
  const now = world.now()
  const last = lastSales(world)
  // Runs once for each day missed since the last read, and not at all on the first read, when the
  // last day is today. Comparing the texts works only while `dayText` writes year, month and day
  // in that order at fixed width.
  while (dayText(last.day) < dayText(now)) {
    last.day = addDays(last.day, 1)
    last.day.setHours(11, 40)
    // Before 11:40 today's sale would lie in the future, so it is dated now. `last.day` has moved
    // to today either way, and no second sale follows on the same day.
    const at = last.day < now ? last.day : now
    addTrade(world, shops[0]!, { number: `SK${+at}`, at, amount: 194.5, pay_type: 'T_JSAPI' })
  }
  return shops
}

/**
 * Each side sends its token in a header of its own, and `user_type` in a refusal says whose login
 * has ended.
 */
const sides = { shop: { header: 'mzftoken', user_type: 1 }, partner: { header: 'azftoken', user_type: 2 } }
type Side = keyof typeof sides

/**
 * False for a missing account. A missing header becomes the text "undefined", which is no token
 * that `newCodeToken` can make.
 */
const holds = (call: Call, side: Side, account?: CodeAccount) =>
  !!account?.tokens.has(String(call.headers[sides[side].header]))

/**
 * Returns `never`, so callers can use it as the last branch of an expression and still get an
 * account that is certain to exist.
 */
function expired(side: Side): never {
  throw new Answer({ StatusCode: 9, Message: '登录已过期，请重新登录', user_type: sides[side].user_type })
}

/**
 * Ids come as text from a call and as numbers from the tables, so both are compared as text.
 */
export const withId = <Row extends { id: Id }>(rows: Row[], id: Id | undefined) =>
  rows.find(row => String(row.id) === String(id))

/**
 * An unknown id and a wrong token get the same answer, so the reply doesn't tell which ids exist.
 */
export function actingPartner(call: Call, id: string) {
  const partner = withId(codePartners(call.world), id)
  return partner && holds(call, 'partner', partner) ? partner : expired('partner')
}

export function actingShop(call: Call, id: string) {
  const shop = withId(codeShops(call.world), id)
  return shop && holds(call, 'shop', shop) ? shop : expired('shop')
}

/**
 * Partners are looked up first, so the ids of the two tables must not overlap: a shop with a
 * partner's id could never act through this function.
 */
export const actingAccount = (call: Call, id: string) =>
  (withId(codePartners(call.world), id) ? actingPartner : actingShop)(call, id)

/** A shop's filing is open to the shop and to its partner. With `sid`, `id` must name one of the two. */
export function filedShop(call: Call, id: string, sid = '') {
  // With id 1 and sid 11, partner 1 acts on shop 11; with id 11 alone, the shop acts on itself.
  const shop = withId(codeShops(call.world), sid || id) ?? refuse('商户不存在')
  if (![shop.id, shop.partnerId].includes(Number(id))) refuse('该商户不属于此服务商')
  // Either token will do, whichever of the two `id` names. A call meant for the partner alone must
  // also go through `actingPartner`.
  const allowed = holds(call, 'shop', shop) || holds(call, 'partner', withId(codePartners(call.world), shop.partnerId))
  return allowed ? shop : expired(sid ? 'partner' : 'shop')
}

/**
 * Earlier tokens stay valid. Every login reply built below calls this, so building one is itself a
 * login.
 */
export function newCodeToken(account: CodeAccount) {
  const token = randomUUID()
  account.tokens.add(token)
  return token
}

/** A printed code pays one shop. */
export const isBound = (world: World, code: string) => codeShops(world).some(one => one.codes.includes(code))

export const withPhone = <Account extends CodeAccount>(accounts: Account[], phone: string) =>
  accounts.find(one => one.phone === phone)

export const partnerLogin = (partner: CodePartner) => ({ id: partner.id, azfToken: newCodeToken(partner) })
export const shopRecord = ({ id, name, kind }: CodeShop) => ({ id, aname: name, merchant_type: kind })
export const shopLogin = (shop: CodeShop) => ({ ...shopRecord(shop), mzfToken: newCodeToken(shop) })

/** The rates of each invitation. */
export const ratePresets = table(
  (): { id: number; partnerId: number; kind: number; rates: FiledRecord; link: string }[] => [],
)

/** The reply of a call that only says that it is done. */
export const NO_DATA = { data: null }
