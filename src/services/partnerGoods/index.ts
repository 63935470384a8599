import type { Id } from '../envelope'

/** The `mtype` of a shopping platform. The goods of "taobao" come from `Mall/tb`. */
export type Platform = 'jd' | 'vip' | 'pdd' | 'taobao'

export interface PartnerGoodsItem {
  goodsId: Id
  goodsName: string
  goodsThumbUrl: string
  price: number
  marketPrice: number
  commission: number
  /** Not a rate: the yuan that the buyer gets back. */
  commissionRate: number
}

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
