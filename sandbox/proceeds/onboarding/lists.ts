/*
 * Supplies the fixed data that payment code filings are filled in from: choice lists, a small tree
 * of regions, rate bounds and starting rates. The choice lists and the tree get their ids from two
 * small builders, so the position of a name decides its id. `regionOf` goes the other way and
 * turns the ids of a filed record back into names from the same tree.
 */
import type {
  FiledRecord,
  FilingDictionary,
  PaymentCodeProvince,
  PaymentCodeRateBounds,
} from '../../../src/services/onboarding'
import type { PaymentCodeDictItem } from '../../../src/services/proceeds/call'

/**
 * Ids run on from `first`: `numbered(5811, ...)` with four names gives 5811 to 5814. A name put in
 * the middle shifts the ids of those after it, so new names belong at the end.
 */
const numbered = (first: number, ...names: string[]) => names.map((name, index) => ({ id: first + index, name }))

export const filingLists: Record<FilingDictionary, PaymentCodeDictItem[]> = {
  getDealinType: numbered(1, '实体', '虚拟'),
  getZfbMcc: numbered(5811, '中式正餐', '快餐小吃', '酒店民宿', '便利店'),
  getCompanyType: numbered(1, '私营企业', '国营企业', '个体工商户'),
  getCompanyIndustry: numbered(1, '餐饮美食', '住宿服务', '零售百货', '休闲娱乐'),
  getLicenseType: numbered(1, '三证合一', '普通营业执照'),
  getCredentialsType: numbered(0, '身份证', '护照', '港澳居民来往内地通行证', '军官证'),
  getCredentialsValidType: numbered(0, '非长期有效', '长期有效'),
  getAccountType: numbered(0, '对公账户', '对私法人账户', '对私非法人账户'),
  getUnionMtype: numbered(1, '餐娱类', '一般类', '民生类'),
  getBank: numbered(1, '中国工商银行', '中国农业银行', '中国银行', '中国建设银行', '招商银行', '平安银行'),
  getSettleType: numbered(1, 'D1'),
  getWithdrawType: numbered(1, '支付宝', '微信'),
}

/**
 * Areas are numbered from the city's own id, so the first area of 440300 is 440301. A city without
 * areas gets an empty list.
 */
const city = (city_id: number, name: string, ...areas: string[]) => ({
  city_id,
  name,
  list: areas.map((area, index) => ({ area_id: city_id + index + 1, name: area })),
})

export const proceedsProvinces: PaymentCodeProvince[] = [
  {
    province_id: 440000,
    name: '广东省',
    list: [
      city(440300, '深圳市', '南山区', '福田区', '罗湖区'),
      city(440100, '广州市', '天河区', '越秀区'),
      city(441900, '东莞市'),
    ],
  },
  {
    province_id: 330000,
    name: '浙江省',
    list: [city(330100, '杭州市', '西湖区', '上城区'), city(330200, '宁波市', '海曙区')],
  },
  { province_id: 510000, name: '四川省', list: [city(510100, '成都市', '锦江区', '武侯区')] },
]

/** "广东省,深圳市,南山区", from the ids in the fields that begin with `prefix`. */
export function regionOf(record: FiledRecord, prefix = '') {
  // `Number` lets an id match whether it was filed as text or as a number. A missing field becomes
  // NaN, which equals no id.
  const province = proceedsProvinces.find(one => one.province_id === Number(record[`${prefix}province_id`]))
  // Each level is sought only inside the one above, so a city of another province is not found and
  // its area drops out too.
  const town = province?.list.find(one => one.city_id === Number(record[`${prefix}city_id`]))
  const area = town?.list.find(one => one.area_id === Number(record[`${prefix}area_id`]))
  // Levels that were not found leave no empty part: 440000 with 441900 and no area gives
  // "广东省,东莞市", and an unknown province gives "".
  return [province, town, area].flatMap(one => one?.name ?? []).join(',')
}

export const rateBounds: PaymentCodeRateBounds = {
  wx_fs: 0.25,
  wx_xcx: 0.25,
  wx_top: 0.6,
  zfb: 0.25,
  zfb_top: 0.6,
  jjk: 0.42,
  djk: 0.52,
  yhk_top: 0.65,
  yhk_fee_limit: 25,
  ylysf: 0.25,
  ylysf_large: 0.52,
  ykysf_top: 0.65,
  ylysf_fee_limit: 25,
}

/**
 * Each call makes a new object, so a caller can change its rates without touching another's. For a
 * kind other than 2 the spread of `false` adds nothing, and the `yhk_status`, `jjk`, `jjk_limit`
 * and `djk` fields are absent.
 */
export const defaultRates = (kind: number): FiledRecord => ({
  wx_status: '1',
  wx_fs: 0.38,
  wx_xcx: 0.38,
  zfb_status: '1',
  zfb: 0.38,
  ylysf_status: '1',
  ylysf: 0.38,
  ylysf_large: 0.6,
  ylysf_limit: 20,
  ...(kind === 2 && { yhk_status: '1', jjk: 0.5, jjk_limit: 20, djk: 0.6 }),
})
