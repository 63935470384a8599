/*
 * Takes in what a shop files and brings it before the desk. Rates, identity and bank account are
 * stored on the shop as sent; the account comes last, because it needs the other two and its
 * arrival starts the review. The desk then accepts the shop, which gives it a merchant number, or
 * refuses it with a reason, after which it can file again. A partner can also fix rates in advance
 * for an invitation, kept in `ratePresets` and named by id in the link. The lists that the forms
 * choose from are turned into calls of their own.
 */
import type { FiledRecord } from '../../../src/services/onboarding'
import { addDeskJobs } from '../../desk'
import { refuse, type Area, type Handlers } from '../../endpoint'
import { pageLink, posterPicture } from '../../qr'
import { actingPartner, codeShops, filedShop, NO_DATA, ratePresets, withId, type CodeShop } from '../accounts'
import { defaultRates, filingLists, proceedsProvinces, rateBounds, regionOf } from './lists'
import { filingPictures } from './pictures'

/**
 * Form fields arrive as text. Any of them may be absent despite the type, so they are tested
 * before use.
 */
type Sent = Record<string, string>

/** The highest of each rate; the lowest stands among the bounds under the rate's own name, and is 0 for a cap. */
const highest = {
  wx_fs: 'wx_top',
  wx_xcx: 'wx_top',
  zfb: 'zfb_top',
  jjk: 'yhk_top',
  djk: 'yhk_top',
  jjk_limit: 'yhk_fee_limit',
  ylysf: 'ykysf_top',
  ylysf_large: 'ykysf_top',
  ylysf_limit: 'ylysf_fee_limit',
} as const

function checkedRates(sent: Sent) {
  // The one rate that must be there; the others may be left empty and are then not checked.
  if (!sent.wx_fs) refuse('请设置费率')
  for (const [field, top] of Object.entries(highest)) {
    const rate = Number(sent[field])
    const lowest = Number((rateBounds as FiledRecord)[field] ?? 0)
    // The range includes both ends. It is negated so that text which is no number fails the
    // comparison and is refused.
    if (sent[field] && !(rate >= lowest && rate <= Number(rateBounds[top]))) refuse('费率超出可设置的范围')
  }
  return { ...sent }
}

function channelStates({ review, failedChannel, realName }: CodeShop): FiledRecord {
  // One refused channel doesn't touch the others: an accepted shop whose `ylysf` failed shows `F`
  // there and `S` for the other three.
  const states = ['wx', 'zfb', 'yhk', 'ylysf'].flatMap(key => {
    const failed = key === failedChannel?.key
    return [
      [`${key}_bus_status`, failed ? 'F' : review === 'Y' ? 'S' : ''],
      [`${key}_bus_desc`, failed ? '商户名称与营业执照不一致' : review === 'Y' ? '' : '进件通过后自动入驻'],
    ]
  })
  // 0 means not sent or refused, so the shop may send it again; 1 is verified and 2 is waiting for
  // the desk.
  const real_status = !realName || realName.refusal ? 0 : realName.verified ? 1 : 2
  return { ...Object.fromEntries(states), real_status, auth_status: 0 }
}

/**
 * The region texts are worked out at each reading and not stored. A part not filed yet is answered
 * with null.
 */
const withRegions = (record?: FiledRecord) => ({
  data: record ? { ...record, region: regionOf(record), reg_region: regionOf(record, 'reg_') } : null,
})

/**
 * Each list is answered under its own name, so a list added to `filingLists` becomes a call
 * without further code.
 */
const dictionaries: Handlers = Object.fromEntries(
  Object.entries(filingLists).map(([name, data]) => [`system/${name}`, () => ({ data })]),
)

const filing: Handlers = {
  'system/getProvinceData': () => ({ data: proceedsProvinces }),

  'system/getBankCode': ({ bank, city }) => {
    // Bank and city come by name, and an unknown one gives an empty list, not a refusal. Bank 5
    // and city 440300 give 305440300001 as the first id, the same as the `bank_code` of the sample
    // company account.
    const bankId = filingLists.getBank.find(one => one.name === bank)?.id
    const cityId = proceedsProvinces.flatMap(province => province.list).find(one => one.name === city)?.city_id
    const branches = bankId && cityId ? ['分行营业部', '高新支行'] : []
    return {
      data: branches.map((name, index) => ({ id: `30${bankId}${cityId}00${index + 1}`, name: bank + city + name })),
    }
  },

  'userinfo/getLimitRate': ({ id, sid, m_type }, call) => {
    // For an invitation there is no shop yet, so only the partner is checked.
    if (m_type) actingPartner(call, id)
    else filedShop(call, id, sid)
    return { data: rateBounds }
  },

  'system/getMerchantRate': ({ merchant_type }) => ({ data: defaultRates(Number(merchant_type)) }),

  'system/getRate': ({ id }, call) => {
    const shop = filedShop(call, id)
    return { data: shop.rates ? { ...shop.rates, ...channelStates(shop) } : null }
  },

  'userinfo/rate': (sent, call) => {
    const shop = filedShop(call, sent.id!, sent.sid)
    const { zfb_mcc, union_mtype } = sent
    // `filedShop` is content with the shop's token as well, so the partner's own token is asked
    // for before any rate changes.
    if (sent.sid) actingPartner(call, sent.id!)
    // A shop's own form sends the rates back too, but only a partner sets them.
    shop.rates = sent.sid ? checkedRates(sent) : { ...(shop.rates ?? defaultRates(shop.kind)), zfb_mcc, union_mtype }
    return NO_DATA
  },

  'userinfo/presetRate': (sent, call) => {
    const partner = actingPartner(call, sent.id!)
    // The id is drawn before the row is stored, because the link has to carry it.
    const [id, kind] = [call.world.nextId(), Number(sent.merchant_type)]
    const link = pageLink(call, 'pages/gatherProceeds/login/commercialRegister', {
      type: kind,
      agentid: partner.id,
      rateid: id,
    })
    // `checkedRates` runs before the push, so an invitation with bad rates is refused and leaves
    // no row.
    ratePresets(call.world).push({ id, partnerId: partner.id, kind, rates: checkedRates(sent), link })
    return { data: { img: call.origin + posterPicture('邀请您开通收款码', `服务商：${partner.name}`, link) } }
  },

  'system/getIdentity': ({ id }, call) => withRegions(filedShop(call, id).identity),
  'system/getAccount': ({ id }, call) => withRegions(filedShop(call, id).account),

  'userinfo/identity': (sent, call) => {
    const shop = filedShop(call, sent.id!, sent.sid)
    shop.identity = { ...sent }
    // Only a shop without a name takes one from the filing; a later filing doesn't rename it.
    shop.name ||= sent.shortname || sent.name!
    return NO_DATA
  },

  'userinfo/account': (sent, call) => {
    const shop = filedShop(call, sent.id!, sent.sid)
    if (!shop.rates || !shop.identity) refuse('请先完善费率和经营资料')
    if (!withId(filingLists.getBank, sent.bank_id)) refuse('请从列表中选择归属银行')
    // Puts the shop before the desk and clears an old reason, so a refused shop gets its new
    // review by sending this form again.
    Object.assign(shop, { account: { ...sent }, review: 'P', reason: '' })
    return NO_DATA
  },
}

addDeskJobs(world =>
  codeShops(world)
    .filter(shop => shop.review === 'P')
    .map(shop => ({
      group: '收款码：商户进件',
      number: `JJ${shop.phone}`,
      title: shop.name,
      steps: {
        // Shop 11 gets 6666000100000011. The sum stays below 2^53, so the number is exact before
        // it becomes text.
        通过: () => Object.assign(shop, { review: 'Y', merchant_no: String(6666000100000000 + shop.id) }),
        驳回: () => Object.assign(shop, { review: 'F', reason: '证件照片不清晰，请重新上传' }),
      },
    })),
)

addDeskJobs(world =>
  ratePresets(world).map(({ id, kind, link }) => ({
    group: '收款码：邀请码',
    number: `YQ${id}`,
    title: kind === 1 ? '邀请小微商户' : '邀请营业执照商户',
    steps: {},
    link,
  })),
)

export const onboarding: Area = { handlers: [dictionaries, filing], resources: [filingPictures] }
