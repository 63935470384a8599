/*
 * Keeps the travellers' carts and turns cart lines, or one article bought directly, into an order.
 * A line points to the article itself, so price and stock are read as they are now. On submission
 * the checks come first, then stock is taken and the lines leave the cart, and the order is placed
 * with a `release` that can return the stock. A trip bought alone becomes a travel order, anything
 * else a goods order.
 */
import { articleById, goodsReward, TRIP_CLASS, type Article } from '../../data/goods'
import { done, pageOf, refuse, total, type Call, type Handlers } from '../../endpoint'
import { countWithin, placeOrder } from '../../purchase'
import { addDays } from '../../time'
import { traveller, visitor } from '../../users'
import { table, World } from '../../world'
import { myAddress, myAddresses } from '../profile'
import { travelOrder } from '../travel/orders'
import { goodsOrder } from './orders'

interface CartLine {
  id: number
  owner: number
  article: Article
  count: number
}

const carts = table(() => new Set<CartLine>())

/**
 * Without an owner the result is empty, so a visitor who is not signed in sees an empty cart.
 */
const cartOf = (world: World, owner?: number) => [...carts(world)].filter(line => line.owner === owner)
const myCart = (call: Call) => cartOf(call.world, traveller(call).id)

const row = ({ id, article, count }: Omit<CartLine, 'owner'>) => ({
  Id: id,
  iProductId: article.id,
  ProductName: article.name,
  ProductImage: article.pictures[0] ?? '',
  iPrice: article.price,
  iNum: count,
  stockNum: article.stock,
})

const amongIds = (ids: string) => (line: CartLine) => ids.split(',').includes(String(line.id))

export const cart: Handlers = {
  'ManageUser/GetUserCart': ({ Page, PageSize }, call) => ({
    cartList: pageOf(cartOf(call.world, visitor(call)?.id), Page, PageSize).map(row),
  }),

  'ManageUser/AddUserCart': ({ iProductId, iNum }, call) => {
    const article = articleById(call.world, iProductId)
    // The new line starts at 0 and joins the cart only after its count is accepted, so a refused
    // count leaves no empty line behind.
    const line = myCart(call).find(one => one.article === article) ?? {
      id: call.world.nextId(),
      owner: traveller(call).id,
      article,
      count: 0,
    }
    // What is already in the cart counts against the stock: with 5 in stock and 3 in the cart, at
    // most 2 more can be added.
    line.count += countWithin(iNum, 1, article.stock - line.count, '件')
    carts(call.world).add(line)
    return done('添加成功')
  },

  'ManageUser/UpdateUserCart': ({ Id, iNum, DeleteCartIds }, call) => {
    // `DeleteCartIds` takes precedence over `Id` and also decides below that the lines are
    // removed, not recounted.
    const lines = myCart(call).filter(amongIds(DeleteCartIds || Id))
    if (!lines.length) refuse('购物车中没有该商品')
    for (const line of lines) {
      if (DeleteCartIds) carts(call.world).delete(line)
      else line.count = countWithin(iNum, 1, line.article.stock, '件')
    }
    return done('操作成功')
  },

  'ManageUser/UserCartSettle': ({ productStr }, call) => ({
    Address: myAddresses(call)[0],
    Products: productStr
      .split(',')
      .map(id => articleById(call.world, id))
      .map(article => row(myCart(call).find(line => line.article === article) ?? { id: 0, article, count: 1 })),
  }),

  'ManageUser/SubmitUserCart': (fields, call) => {
    const inCart = myCart(call).filter(amongIds(fields.ShopCartIds))
    const bought =
      fields.IsFromCart === 'true'
        ? inCart
        : [{ article: articleById(call.world, fields.ProductId), count: +fields.Num }]
    // Each count is checked here, before any stock is taken. An article without a class is a VIP
    // pack.
    const [first, ...moreLines] = bought.map(({ article, count }) => ({
      shop: article.shop,
      product: article.name,
      image: article.pictures[0] ?? '',
      price: article.price,
      count: countWithin(String(count), 1, article.stock, '件'),
      isVipPack: !article.classId,
    }))
    // An empty selection ends here, so `bought[0]` below exists.
    if (!first) refuse('请选择商品')
    const { name, mobile, area, address } = fields.AddressId
      ? myAddress(call, fields.AddressId)
      : { name: fields.ContractName, mobile: fields.ContractMobile, area: fields.Area, address: fields.Address }

    // From here on the world is changed, so checks of the request belong above.
    for (const { article, count } of bought) article.stock -= count
    // Returns exactly the counts taken above, from the same `bought` list. It is attached to the
    // order once that is placed.
    const release = () => bought.forEach(({ article, count }) => (article.stock += count))
    for (const line of inCart) carts(call.world).delete(line)
    const purchase = { ...first, contact: { name, mobile } }
    // The reward is worked out per piece and multiplied by the count.
    const reward = total(bought, ({ article, count }) => goodsReward(article.price) * count)
    const { id: goodsId, classId } = bought[0]!.article
    // Only a trip on its own becomes a travel order, dated one day from now; together with other
    // articles it stays a line of a goods order.
    if (classId === TRIP_CLASS && !moreLines.length) {
      const day = addDays(call.world.now(), 1)
      const trip = placeOrder(call, travelOrder, { ...purchase, goodsId, day, refundable: true }, { reward })
      trip.release = release
      return { type: 1, mallOrderId: 0, orderNo: trip.number }
    }
    // The purchase carries the price and count of its first line only, so the sum over all lines
    // is passed separately: 168 + 2 * 129.9 = 427.8.
    const amount = total([first, ...moreLines], line => line.price * line.count)
    const order = placeOrder(
      call,
      goodsOrder,
      { ...purchase, moreLines, address: area.replaceAll(',', '') + address },
      { amount, reward },
    )
    order.release = release
    return { type: 0, mallOrderId: order.id, orderNo: order.number }
  },
}
