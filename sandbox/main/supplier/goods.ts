/*
 * Runs a supplier's side of the mall: its articles and their prices, its part of buyers' orders,
 * and sending those parts off. An order may hold goods of several shops, so salesOf cuts out one
 * shop's lines and works out a price, income and status for them; the order lists, the income sum
 * and saleToShip build on that view. Changes go straight to the shared articles and orders, except
 * that a new VIP price waits in askedPrices until a desk job accepts or drops it.
 */
import { DeliveryType } from '../../../src/services/supplier/office'
import { onSale, type Article } from '../../data/goods'
import { shops } from '../../data/shops'
import { addDeskJobs } from '../../desk'
import { Answer, done, pageOf, refuse, total, yuan, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { ordersOf, type Order } from '../../orders'
import { addSamples } from '../../purchase'
import { timeText } from '../../time'
import { addUser } from '../../users'
import { seed, table, World } from '../../world'
import { EARNS, goodsOrder, linesOf, TO_SHIP, type Goods } from '../goods/orders'

const SHIPPED = 2
/** What the supplier keeps of a sale. */
const SHARE = 0.7

const couriers = Object.entries({
  shunfeng: '顺丰速运',
  zhongtong: '中通快递',
  yuantong: '圆通速递',
  yunda: '韵达快递',
  shentong: '申通快递',
  jd: '京东物流',
  ems: '中国邮政EMS',
}).map(([code, name]) => ({ code, name }))

/** New prices of VIP goods, until the platform decides. */
const askedPrices = table(() => new Map<Article, number>())
/** Orders of a single shop, which brings them itself. */
const deliveredBySupplier = table(() => new Set<Order<Goods>>())

/**
 * Both goods lists and UpdatePrice draw from here, so the id of another shop's article, or of one
 * no longer on sale, is simply not found.
 */
const ownGoods = (call: Call) => {
  const { owns } = manager(call, 'supplier')
  return onSale(call.world).filter(article => article.shop.id === owns)
}

const isVip = (article: Article) => article.classId === 0

/**
 * The three cash figures come from the old price, not the current one, and are rounded to whole
 * numbers: 59.9 gives 2, 1 and 1.
 */
const goodsList =
  (vip: boolean) =>
  ({ Page }: { Page: string }, call: Call) =>
    pageOf(
      ownGoods(call).filter(article => isVip(article) === vip),
      Page,
    ).map(({ id, pictures, name, price, was }) => ({
      pk_id: id,
      img: pictures[0] ?? '',
      name,
      price,
      OldPrice: was,
      first_cash: Math.round(was * 0.04),
      second_cash: Math.round(was * 0.02),
      third_cash: Math.round(was * 0.01),
    }))

/** The shop's part of each order with goods of it, where that part is in one of these states. */
const salesOf = (world: World, shopId: number, states: number[]) =>
  ordersOf(world, goodsOrder)
    .map(order => {
      const lines = linesOf(order.details).filter(line => line.shop.id === shopId)
      const price = total(lines, line => line.price * line.count)
      const { status } = order.details
      // The buyer's order keeps its status until the last shop has sent, so a shop that has sent
      // its own lines would still look unsent; its part is shown as shipped ahead of the rest. An
      // order without lines of this shop also passes the every test, but the length filter below
      // drops it.
      const isAhead = TO_SHIP.includes(status) && lines.every(line => line.shipped)
      // Three pieces at 59.9 make 179.7, of which 0.7 leaves the supplier 125.79.
      return { order, lines, price, income: yuan(price * SHARE), status: isAhead ? SHIPPED : status }
    })
    .filter(sale => sale.lines.length && states.includes(sale.status))

export const goodsIncome = (world: World, shopId: number, settled: boolean) =>
  total(salesOf(world, shopId, settled ? EARNS.settled : EARNS.waiting), sale => sale.income)

const deliveryOf = (world: World, order: Order<Goods>) =>
  deliveredBySupplier(world).has(order) ? DeliveryType.supplier : DeliveryType.courier

const orderList =
  (states: number[]) =>
  ({ Page }: { Page: string }, call: Call) =>
    pageOf(salesOf(call.world, manager(call, 'supplier').owns, states), Page).map(
      ({ order, lines, price, income, status }) => ({
        pk_id: order.id,
        order_no: order.number,
        product_name: lines.map(line => line.product).join('、'),
        total_price: price,
        pro_number: total(lines, line => line.count),
        date_creation: timeText(order.created),
        contact_name: order.details.contact.name,
        contact_mobile: order.details.contact.mobile,
        address: order.details.address,
        amount: income,
        status,
        iDeliveryType: String(deliveryOf(call.world, order)),
      }),
    )

/**
 * Finds only parts still to ship that travel in the given way, so a courier number can't be
 * entered for an order the supplier brings itself, nor arrival confirmed for one that goes by
 * courier.
 */
function saleToShip(call: Call, delivery: number, isWanted: (order: Order) => boolean) {
  const sales = salesOf(call.world, manager(call, 'supplier').owns, TO_SHIP)
  return (
    sales.find(({ order }) => isWanted(order) && deliveryOf(call.world, order) === delivery) ??
    refuse('订单不存在或状态已变更')
  )
}

export const supplierGoods: Handlers = {
  'Supplier/MallList': goodsList(false),
  'Supplier/VipGoodList': goodsList(true),

  'Supplier/UpdatePrice': ({ pk_id, price }, call) => {
    const article = ownGoods(call).find(one => one.id === +pk_id) ?? refuse('商品不存在或已下架')
    // The pattern lets a lone dot through, which converts to NaN. The negated comparison refuses
    // that as well as 0, where a test for <= 0 would miss it.
    if (!/^\d*\.?\d{0,2}$/.test(price) || !(+price > 0)) refuse('卖价须大于0，最多保留两位小数')
    if (isVip(article)) askedPrices(call.world).set(article, +price)
    else article.price = +price
    return done(isVip(article) ? '申请已提交，请等待审核' : '修改成功')
  },

  'Supplier/PorderListWaiting': orderList(EARNS.waiting),
  'Supplier/PorderListOver': orderList(EARNS.settled),

  'Supplier/Express': () => new Answer(Object.assign({ StatusCode: 0, Data: null }, { Date: couriers })),

  'Supplier/Delivery': ({ express_code, express_no, pk_id }, call) => {
    const { order, lines } = saleToShip(call, DeliveryType.courier, one => one.id === +pk_id)
    if (!couriers.some(one => one.code === express_code)) refuse('物流公司不存在')
    // Both checks come before any line is marked, so a refused request leaves the order as it was.
    if (!/^[a-z\d-]{6,32}$/i.test(express_no)) refuse('快递单号格式不正确')
    for (const line of lines) line.shipped = true
    // The buyer's order counts as shipped once its last shop has sent its part.
    if (linesOf(order.details).every(line => line.shipped)) order.details.status = SHIPPED
    return done('发货成功')
  },

  'Supplier/ConfirmReceipt': ({ orderno }, call) => {
    saleToShip(call, DeliveryType.supplier, one => one.number === orderno).order.details.status = 4
    return done('已确认送达')
  },
}

// The jobs are derived from askedPrices, so either step ends its job by removing the entry. Asking
// again for the same article replaces the waiting price, as the map holds one per article.
addDeskJobs(world =>
  [...askedPrices(world)].map(([article, price]) => ({
    group: 'VIP商品调价',
    number: `TJ${article.id}`,
    title: `${article.name}（现价 ￥${article.price}）`,
    amount: price,
    steps: {
      同意调价() {
        article.price = price
        askedPrices(world).delete(article)
      },
      拒绝调价: () => void askedPrices(world).delete(article),
    },
  })),
)

seed(world => {
  const buyer = addUser(world, { mobile: '13500000071', nickname: '陈小满' })
  const samples = [
    { product: '潮汕牛肉丸火锅礼包', image: 'food-2', price: 118, count: 2, status: 1 },
    { product: '速冻虾饺烧卖组合', image: 'food-1', price: 59.9, count: 3, status: 1 },
    { product: '新会小青柑 12 颗', image: 'goods-1', price: 79, count: 1, status: 3 },
  ]
  const sold = { shop: shops.tea, address: '广东省广州市海珠区江南大道中 88 号 903 室' }
  const [, local] = addSamples(
    world,
    goodsOrder,
    () => samples.map((sample, daysAgo) => ({ ...sample, ...sold, daysAgo })),
    buyer,
  )
  // Nothing else adds to this set, and ConfirmReceipt finds only orders in it.
  deliveredBySupplier(world).add(local!)
})
