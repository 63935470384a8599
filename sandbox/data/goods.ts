/*
 * Turns the short rows of `samples` into the mall's full articles, kept by `table` and read for a
 * given world. Lookups by id pass through `onSale`, so an article in review or refused is answered
 * like one that doesn't exist.
 */
import { picture, refuse, yuan } from '../endpoint'
import type { Shop } from '../purchase'
import { table, World } from '../world'
import { shops } from './shops'

/**
 * The ids follow the order of the names, and `TRIP_CLASS` relies on 周边游 being third.
 */
export const goodsClasses = ['地方特产', '旅行好物', '周边游', '数码家电'].map((name, index) => ({
  pk_id: index + 1,
  name,
}))

export interface Article {
  /**
   * The row's position in `samples`, counted from 1, so a row put in between renumbers those after
   * it.
   */
  id: number
  shop: Shop
  /** 0 for a VIP pack. */
  classId: number
  name: string
  pictures: string[]
  price: number
  /**
   * Derived from the price and rounded to a whole number: 168 gives 227 here and 118 as the cost.
   */
  was: number
  /** What the supplier gets. */
  cost: number
  stock: number
  remark: string
  notice: string
  state: 'review' | 'onSale' | 'refused'
}

/** Ordering goods of this class makes a travel order. */
export const TRIP_CLASS = 3

const { tea, living } = shops
/**
 * A row without a stock gets 50. The 0 of one tea stays 0, since a default replaces only
 * undefined.
 */
const samples: [Shop, classId: number, name: string, look: string, price: number, stock?: number][] = [
  [tea, 1, '英德红茶礼盒 250g', 'goods-1', 168],
  [living, 2, '酒店同款羽绒枕', 'goods-2', 129.9],
  [living, 2, '20 英寸轻便登机箱', 'goods-3', 399, 3],
  [tea, 1, '广式双黄莲蓉月饼', 'goods-4', 138],
  [tea, 1, '速冻虾饺烧卖组合', 'food-1', 59.9],
  [tea, 1, '潮汕牛肉丸火锅礼包', 'food-2', 118],
  [tea, 1, '凤凰单丛蜜兰香 200g', 'goods-1', 228, 0],
  [tea, 1, '英式下午茶点心盒', 'food-3', 96],
  [tea, 1, '五仁月饼 4 枚装', 'goods-4', 88],
  [tea, 1, '新会小青柑 12 颗', 'goods-1', 79],
  [tea, 1, '奶黄流沙包 12 只', 'food-1', 39.9],
  [tea, 1, '沙茶酱蘸料三件套', 'food-2', 29.9],
  [tea, 1, '杏仁饼手信礼盒', 'goods-4', 49],
  [living, 2, '24 英寸托运箱', 'goods-3', 529],
  [tea, TRIP_CLASS, '荔水古镇一日游', 'sight-4', 199],
  [tea, 0, 'VIP 茶礼大礼包', 'goods-1', 399],
  [living, 0, 'VIP 好眠大礼包', 'goods-2', 399],
  [living, 0, 'VIP 出行大礼包', 'goods-3', 699],
  // Two articles have this name.
  [living, 1, '杏仁饼手信礼盒', 'goods-4', 98],
]

/** All that the mall sells, and what suppliers have sent in. The last class has nothing. */
export const articles = table<Article[]>(() =>
  samples.map(([shop, classId, name, look, price, stock = 50], index) => ({
    id: index + 1,
    shop,
    classId,
    name,
    pictures: [picture(look)],
    price,
    was: Math.round(price * 1.35),
    cost: Math.round(price * 0.7),
    stock,
    remark: `<p>${shop.name}严选，${name}，产地直发。</p>`,
    notice: '<p>下单后 48 小时内发货；签收 7 天内可申请退货。</p>',
    state: 'onSale',
  })),
)

/** What is promised for recommending one. */
export const goodsReward = (price: number) => yuan(price * 0.05)

export const onSale = (world: World) => articles(world).filter(one => one.state === 'onSale')

/**
 * The plus sign lets an id that arrives as text, such as "3", match the number. `refuse` runs only
 * when nothing is found.
 */
export const articleById = (world: World, id: string | number) =>
  onSale(world).find(one => one.id === +id) ?? refuse('商品不存在或已下架')
