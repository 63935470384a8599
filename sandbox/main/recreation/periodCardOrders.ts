import { OrderType } from '../../../src/services/payment'
import { shops } from '../../data/shops'
import { done, refuse, type Handlers } from '../../endpoint'
import type { Order } from '../../orders'
import { addSample, mine, move, myOrder, pageOf, purchaseKind, stateFilter, type Purchase } from '../../purchase'
import { timeText } from '../../time'
import { seed } from '../../world'

const CANCELLED = 9

export const periodCardOrder = purchaseKind(
  { name: '期卡订单', prefix: 'QK', OrderType: OrderType.periodCard },
  { 超时取消: [[0], CANCELLED] },
)

const row = ({ id, number, amount, created, details }: Order<Purchase>) => ({
  Id: id,
  vOrderNo: number,
  iState: details.status,
  dCreateTime: timeText(created, 'T'),
  iNum: details.count,
  CardImages: [{ url: details.image }],
  vFunName: details.shop.name,
  vCardName: details.product,
  vContactPerson: details.contact.name,
  vContactPhone: details.contact.mobile,
  iPrice: details.price,
  iTotalPrice: amount,
})

export const periodCardOrders: Handlers = {
  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync': ({ Id, iState, PageNumber, PageSize }, call) =>
    Id
      ? [row(myOrder(call, periodCardOrder, { id: Id }))]
      : pageOf(mine(call, periodCardOrder, stateFilter(iState)), PageNumber, PageSize).map(row),

  'LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync': ({ Id, iState, bDelete }, call) => {
    const order = myOrder(call, periodCardOrder, { id: Id })
    if (bDelete === 'true') {
      order.hidden = true
      return done('删除成功')
    }
    if (Number(iState) !== CANCELLED) refuse('参数不正确')
    move(order, [0], CANCELLED, '取消')
    return done('取消成功')
  },
}

seed(world => {
  for (const sample of [
    { shop: shops.gym, product: '健身季卡', image: 'venue-2', price: 899, status: 0, daysAgo: 0 },
    { shop: shops.spa, product: '温泉 10 次卡', image: 'venue-1', price: 1080, status: 1, daysAgo: 12 },
    {
      shop: shops.karaoke,
      product: '欢唱月卡',
      image: 'venue-3',
      price: 299,
      status: CANCELLED,
      daysAgo: 33,
      paid: false,
    },
  ])
    addSample(world, periodCardOrder, { ...sample, count: 1 })
})
