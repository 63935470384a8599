/*
 * Sells period cards, shows them to buyer and merchant, and records their use. An order starts
 * unpaid in status 0, is usable in status 1 and ends in CANCELLED if dropped before payment.
 * Expiry is not a stored status but is worked out from the dates whenever it matters, and
 * remaining uses come from the list of past ones. Buyers reach their orders through myOrder or
 * mine, merchants through a check on the shop, and both kinds of use, by request and by desk step,
 * obey the same rule.
 */
import { OrderType } from '../../../src/services/payment'
import type { PeriodCardOrder } from '../../../src/services/recreation/orders'
import { shops } from '../../data/shops'
import { periodCards, venueById, type CardOnSale } from '../../data/venues'
import { done, pageOf, refuse, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { mine, myOrder, ordersOf, type Order, type OrderKind } from '../../orders'
import {
  addSamples,
  countWithin,
  move,
  mustBeIn,
  placeOrder,
  purchaseKind,
  stateFilter,
  type Purchase,
} from '../../purchase'
import { pageLink, qrPicture } from '../../qr'
import { addDays, parseDay, timeText } from '../../time'
import { seed, type World } from '../../world'

/**
 * Exists as a filter value only. An expired order keeps status 1.
 */
const EXPIRED = 8
const CANCELLED = 9
/** By card type. */
const VALID_DAYS = [0, 365, 30, 90, 180, 365]

export interface CardPurchase extends Purchase {
  card: CardOnSale
  /**
   * One entry per use, so its length is the number of uses made.
   */
  uses: Date[]
}

/**
 * Validity runs from payment, or from creation while unpaid. A card of type 2 lasts 30 days.
 */
const endOf = ({ paid, created, details }: Order<CardPurchase>) =>
  addDays(paid?.at ?? created, VALID_DAYS[details.card.iCardType]!)

/**
 * Two cards of 10 uses with 3 made leave 17. For cards not limited by number this can drop below
 * zero.
 */
const usesLeft = ({ card, count, uses }: CardPurchase) => card.iTimes * count - uses.length

/**
 * Returns the reason against using the card, or undefined if it may be used. The number of uses
 * counts only when iUseTimeType is 1; other cards are limited by date alone.
 */
function whyNoUse(order: Order<CardPurchase>, world: World) {
  if (endOf(order) < world.now()) return '该期卡已过期'
  return order.details.card.iUseTimeType === 1 && usesLeft(order.details) < 1 ? '该期卡的次数已用完' : undefined
}

const purchase = purchaseKind<CardPurchase>(
  { name: '期卡订单', OrderType: OrderType.periodCard, unpaidInTime: CANCELLED },
  { 超时取消: [[0], CANCELLED] },
)
export const periodCardOrder: OrderKind<CardPurchase> = {
  ...purchase,
  // The first use settles the whole amount, and so does expiry without any use.
  income: (order, world) => (order.details.uses.length || endOf(order) < world.now() ? 'settled' : 'waiting'),
  // Adds a step to the usual ones while the card can be used. Otherwise the condition gives false,
  // and spreading false adds nothing.
  merchantSteps: (order, world) => ({
    ...purchase.merchantSteps!(order, world),
    ...(order.details.status === 1 &&
      !whyNoUse(order, world) && { 核销一次: () => void order.details.uses.push(world.now()) }),
  }),
}

export function cardOrderRow(order: Order<CardPurchase>): PeriodCardOrder {
  const { id, number, amount, created, paid, details } = order
  const { iCardType, iTimes, iUseTimeType } = details.card
  return {
    Id: id,
    vOrderNo: number,
    iState: details.status,
    dCreateTime: timeText(created, 'T'),
    iNum: details.count,
    CardImages: [{ url: details.image }],
    iFunId: details.shop.id,
    vFunName: details.shop.name,
    vCardName: details.product,
    vContactPerson: details.contact.name,
    vContactPhone: details.contact.mobile,
    iPrice: details.price,
    iTotalPrice: amount,
    iCardType,
    iTimes,
    iUseTimeType,
    iUsedTimes: details.uses.length,
    iUnUsedTimes: Math.max(0, usesLeft(details)),
    dValidStartDate: timeText(paid?.at ?? created, 'T'),
    dValidEndDate: timeText(endOf(order), 'T'),
  }
}

/**
 * The merchant's login owns a shop id, which must match the order's shop. Both looking at a card
 * and using it pass through here.
 */
function shownToMerchant(call: Call, number: string) {
  const { owns } = manager(call, 'recreation')
  const order = ordersOf(call.world, periodCardOrder).find(one => one.number === number) ?? refuse('期卡不存在')
  return order.details.shop.id === owns ? order : refuse('该期卡不属于本商家')
}

export const periodCardOrders: Handlers = {
  'LimitedTimeMembershipCard/AddLimitedTimeMembershipCardOrderAsync': (
    { iCardId, iNum, vContactPerson, vContactPhone, iSaleUserId },
    call,
  ) => {
    const card = periodCards(call.world).find(one => +one.Id === +iCardId) ?? refuse('期卡不存在或已下架')
    const count = countWithin(iNum, 1, 100)
    // The card's terms are copied into the order, so later changes to the offer's own fields leave
    // cards already bought as they were.
    const details = {
      shop: venueById(call.world, card.iFunId),
      card: { ...card },
      uses: [],
      product: card.vCardName,
      image: card.CardImages[0]?.url ?? '',
      price: card.iPrice,
      count,
      contact: { name: vContactPerson, mobile: vContactPhone },
    }
    const promise = { sharer: +iSaleUserId, reward: card.iFirstAwardAmount * count }
    return { Id: placeOrder(call, periodCardOrder, details, promise).id }
  },

  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrdersAsync': (
    { Id, iState, dValidDate, PageNumber, PageSize },
    call,
  ) => {
    // An Id outranks all filters and still answers with a list, of one order.
    if (Id) return [cardOrderRow(myOrder(call, periodCardOrder, { id: Id }))]
    if (!dValidDate)
      return pageOf(mine(call, periodCardOrder, stateFilter(iState)), PageNumber, PageSize).map(cardOrderRow)
    // With a date given, paid cards are split by whether they end before it. State 8 returns those
    // that do, any other state those still valid on that day. This answer is not paged.
    return mine(call, periodCardOrder, [1])
      .filter(order => endOf(order) < parseDay(dValidDate) === (+iState === EXPIRED))
      .map(cardOrderRow)
  },

  'LimitedTimeMembershipCard/CancelLimitedTimeMembershipCardOrderAsync': ({ Id, iState, bDelete }, call) => {
    const order = myOrder(call, periodCardOrder, { id: Id })
    if (bDelete === 'true') {
      // Hides the order but leaves it in the world, with its status unchanged.
      order.hidden = true
      return done('删除成功')
    }
    // Cancelling is the one change of state a buyer can ask for here, and the move below allows it
    // from unpaid only.
    if (Number(iState) !== CANCELLED) refuse('参数不正确')
    move(order, [0], CANCELLED, '取消')
    return done('取消成功')
  },

  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderQrCode': ({ vOrderNo }, call) =>
    qrPicture(
      pageLink(call, 'pages/recreation/card-merchant/index', {
        order_no: myOrder(call, periodCardOrder, { number: vOrderNo }).number,
      }),
    ),

  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardOrderAsync': ({ vOrderNo }, call) => [
    cardOrderRow(shownToMerchant(call, vOrderNo)),
  ],

  'LimitedTimeMembershipCard/UseLimitedTimeMembershipCard': ({ vOrderNo }, call) => {
    const order = shownToMerchant(call, vOrderNo)
    mustBeIn(order, [1], '使用')
    // Checked after the status and before the use is recorded, so a refused attempt uses nothing
    // up.
    const obstacle = whyNoUse(order, call.world)
    if (obstacle) refuse(obstacle)
    order.details.uses.push(call.world.now())
    return cardOrderRow(order)
  },
}

seed(world => {
  const samples = [
    { cardId: 5, shop: shops.gym, image: 'venue-2', status: 0, daysAgo: 0 },
    { cardId: 1, shop: shops.spa, image: 'venue-1', status: 1, daysAgo: 12 },
    { cardId: 6, shop: shops.karaoke, image: 'venue-3', status: CANCELLED, daysAgo: 33, paid: false },
    { cardId: 2, shop: shops.spa, image: 'venue-1', status: 1, daysAgo: 75 },
  ]
  addSamples(world, periodCardOrder, () =>
    samples.map(({ cardId, ...sample }) => {
      // cardId counts from one, by position in the list of cards.
      const card = periodCards(world)[cardId - 1]!
      return { ...sample, card, uses: [], product: card.vCardName, price: card.iPrice, count: 1 }
    }),
  )
})
