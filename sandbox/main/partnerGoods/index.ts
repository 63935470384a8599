/*
 * Plays the shops of four partner platforms with goods that are computed on each call instead of
 * stored. The same platform and index give the same article, so a link can be made later from the
 * goods id alone. Lists and searches both build the full range first and then cut out the page.
 */
import type { PartnerGoodsItem } from '../../../src/services/partnerGoods'
import { pageOf, picture, refuse, yuan, type Area, type Fields, type Handlers } from '../../endpoint'

const brands: Record<string, string> = { jd: '京选', vip: '唯选', pdd: '多多优品', taobao: '淘趣' }
const things = [
  ['红茶礼盒', 'goods-1', 89],
  ['酒店枕头', 'goods-2', 69],
  ['万向轮行李箱', 'goods-3', 259],
  ['广式月饼', 'goods-4', 58],
  ['速食早点', 'food-1', 32],
] as const
const kinds = ['家庭装', '旅行便携款 送收纳袋 包邮到家', '升级款', '两件装 第二件半价', '经典款']

/**
 * Index 7 takes thing 2 and kind 1, a pillow in the travel version, at 69 + 7 - 0.1 = 75.9 with a
 * market price of 114. An unknown platform is refused while the name is built.
 */
const goodsOf = (mtype: string): PartnerGoodsItem[] =>
  Array.from({ length: 25 }, (_, index) => {
    const [name, look, base] = things[index % 5]!
    const price = base + index - 0.1
    return {
      goodsId: `${mtype}-${index}`,
      goodsName: `${brands[mtype] ?? refuse('平台不存在')} ${name} ${kinds[Math.floor(index / 5)]}`,
      goodsThumbUrl: picture(look),
      price,
      marketPrice: Math.round(price * 1.5),
      commission: yuan(price * 0.06),
      commissionRate: yuan(price * 0.04),
    }
  })

const category =
  (mtype: string) =>
  ({ cat, page, pageSize }: Fields<'Mall/jd'>) => {
    const all = goodsOf(mtype)
    // Every category holds all 25 goods, only rotated: category 3 starts with the third article
    // and ends with the first two.
    return pageOf([...all.slice(+cat - 1), ...all.slice(0, +cat - 1)], page, pageSize)
  }

const handlers: Handlers = {
  'Mall/jd': category('jd'),
  'Mall/vip': category('vip'),
  'Mall/pdd': category('pdd'),
  'Mall/tb': category('taobao'),
  'Mall/search': ({ mtype, keyword, page, pageSize }) =>
    pageOf(
      goodsOf(mtype).filter(one => one.goodsName.includes(keyword)),
      page,
      pageSize,
    ),

  /** The second article of each platform names an app that no phone has. */
  'Mall/goodLink': ({ mtype, goodsId }, { origin }) => {
    // The id is looked up in the rebuilt list, so one that belongs to another platform is refused.
    const { goodsName: name } = goodsOf(mtype).find(one => one.goodsId === goodsId) ?? refuse('商品已下架')
    return {
      url: `${origin}/sandbox/partner?${new URLSearchParams({ name })}`,
      deeplinkUrl: goodsId.endsWith('-1') ? 'sandbox-shop://goods/1' : '',
    }
  },
}

export const partnerGoods: Area = { handlers: [handlers] }
