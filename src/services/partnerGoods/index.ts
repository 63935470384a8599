import type { Id } from '../envelope'

/** The `mtype` of a shopping platform. The goods of "taobao" come from `Mall/tb`. */
export type Platform = 'jd' | 'vip' | 'pdd' | 'taobao'

export interface PartnerGoodsItem {
  goodsId: Id
  goodsName: string
  goodsThumbUrl: string
  price: number
  marketPrice: number
  /** Yuan for whoever recommends it. */
  commission: number
  /** Not a rate: the yuan that the buyer gets back. */
  commissionRate: number
}

/**
 * `cat` is the app's own: 1 the usual goods; jd 2 母婴, 5 居家, 7 超市, 9 数码; vip 2 特卖, 8 美妆; pdd 2 女装, 6 追剧伴侣,
 * 7 运动; tb 2 精选, 3 美食.
 */
interface CategoryList {
  form: { cat: Id; page: number; pageSize: number }
  reply: PartnerGoodsItem[]
}

export interface PartnerGoodsEndpoints {
  'Mall/jd': CategoryList
  'Mall/vip': CategoryList
  'Mall/pdd': CategoryList
  'Mall/tb': CategoryList
  'Mall/search': {
    form: { page: number; pageSize: number; mtype: Platform; keyword: string; sort: 1 }
    reply: PartnerGoodsItem[]
  }
  /** `sid` is JSON: `a` the referrer's user id, `b` the buyer's; either may be empty. */
  'Mall/goodLink': {
    form: { sid: string; region: string; mtype: Platform; goodsId: Id; linkType: 2 }
    reply: { url: string; deeplinkUrl?: string }
  }
}
