import type { Id } from '../envelope'

export interface PartnerGoodsItem {
  goodsId: Id
  goodsName: string
  goodsThumbUrl: string
  price: number
  marketPrice: number
  commission: number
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
    form: { page: number; pageSize: number; mtype: string; keyword: string; sort: 1 }
    reply: PartnerGoodsItem[]
  }
  'Mall/goodLink': {
    form: { sid: string; region: string; mtype: string; goodsId: Id; linkType: 2 }
    reply: { url: string; deeplinkUrl?: string }
  }
}
