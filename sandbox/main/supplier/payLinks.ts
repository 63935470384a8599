// A supplier's settings of the hotel-supply interface, and the pay links that are signed with them.
import { createHash, randomUUID } from 'node:crypto'
import type { SupplyInterfaceConfig } from '../../../src/services/supplier/supply'
import { Sale } from '../../data/hotels'
import {
  Answer,
  done,
  escapeHtml,
  refuse,
  totalAmount,
  webPage,
  yuan,
  type Call,
  type Fields,
  type Handlers,
  type Resources,
} from '../../endpoint'
import { manager } from '../../offices'
import { pageLink } from '../../qr'
import { addDays, dayText } from '../../time'
import { table, World } from '../../world'
import { roomsOf } from '../hotel/rooms'
import { hotelById, productById, roomId } from '../hotel/stay'

export const digestOf = (plain: string) => createHash('md5').update(plain).digest('hex')

/** The interface answers beside an empty `Data`. */
export const supplyAnswer = (data: unknown) => new Answer({ StatusCode: 0, Data: null, data })

interface Merchant {
  MerchantId: string
  Key: string
  HotelId: number
  NotifyUrl: string
}

/**
 * One record for each link handed out, not for each order: several links may carry the same
 * number.
 */
interface LinkPayment {
  merchant: Merchant
  number: string
  channel: 'wechat' | 'alipay'
  title: string
  amount: number
  /** Where the buyer goes once it is paid. */
  returnTo: string
  /**
   * Stays unset until the pay page is submitted. It serves both as the paid mark and as the day
   * that turnover counts the payment under.
   */
  paid?: Date
}

const DISCOUNT = 0.02

const merchants = table(() => new Map<string, Merchant>())
const payments = table(() => new Map<string, LinkPayment>())

/**
 * Creates the merchant on a supplier's first call and returns the same object from then on.
 * Handlers edit it in place and payments are matched to it by identity, so putting a new object in
 * the map would cut it off from what was paid before.
 */
function ownMerchant(call: Call) {
  const MerchantId = `M${manager(call, 'supplier').owns}`
  const known = merchants(call.world)
  if (!known.has(MerchantId)) known.set(MerchantId, { MerchantId, Key: randomUUID(), HotelId: -1, NotifyUrl: '' })
  return known.get(MerchantId)!
}

const paidOf = (world: World, merchant: Merchant) =>
  [...payments(world).values()].filter(one => one.merchant === merchant && one.paid)

/**
 * Compares calendar days as text, so a daysAgo of 1 means the whole of yesterday, not the last 24
 * hours. Sales of 250 return 250 and 5.
 */
function turnover(world: World, merchant: Merchant, channel: LinkPayment['channel'], daysAgo: number) {
  const day = dayText(addDays(world.now(), -daysAgo))
  const paid = paidOf(world, merchant).filter(one => one.channel === channel && dayText(one.paid!) === day)
  const total = totalAmount(paid)
  return [total, yuan(total * DISCOUNT)] as const
}

function configOf(world: World, merchant: Merchant): SupplyInterfaceConfig {
  // HotelId is -1 until a hotel is chosen, and HotelName and RoomList are then undefined.
  const hotel = merchant.HotelId > 0 ? hotelById(merchant.HotelId, world) : undefined
  const [WxPayTodayTotal, WxPayTodayPayTotal] = turnover(world, merchant, 'wechat', 0)
  const [AliPayTodayTotal, AliPayTodayPayTotal] = turnover(world, merchant, 'alipay', 0)
  const [WxPayYesdayTotal, WxPayYesdayPayTotal] = turnover(world, merchant, 'wechat', 1)
  const [AliPayYesdayTotal, AliPayYesdayPayTotal] = turnover(world, merchant, 'alipay', 1)
  return {
    ...merchant,
    ApiIsEnable: true,
    HotelName: hotel?.name,
    RoomList: hotel && roomsOf(hotel, Sale.regular).map(room => ({ Id: roomId(room), Price: room.products[0]!.price })),
    ...{ WxPayTodayTotal, WxPayTodayPayTotal, AliPayTodayTotal, AliPayTodayPayTotal },
    ...{ WxPayYesdayTotal, WxPayYesdayPayTotal, AliPayYesdayTotal, AliPayYesdayPayTotal },
  }
}

/**
 * Goes by merchant and number, so an order counts as paid whichever of its links was used.
 */
const isPaid = (world: World, { merchant, number }: Pick<LinkPayment, 'merchant' | 'number'>) =>
  paidOf(world, merchant).some(one => one.number === number)

function payAddress(
  fields: Fields<'HotelSupply/supplyAliPayLink'>,
  call: Call,
  channel: LinkPayment['channel'],
  returnTo: string,
) {
  const { OrderNo, Price, HotelId, RoomId, MerchantId, sign } = fields
  const { world, origin } = call
  const merchant = merchants(world).get(MerchantId) ?? refuse('商户不存在')
  // The signed text has a fixed field order and a price of two decimals, so 88 and 88.0 both sign
  // as 88.00. Its key belongs to the merchant, which is why the merchant has to be found first.
  const signed = `HotelId=${HotelId}&MerchantId=${MerchantId}&OrderNo=${OrderNo}&Price=${(+Price).toFixed(2)}&RoomId=${RoomId}`
  if (sign !== digestOf(`${signed}&Key=${merchant.Key}`)) refuse('签名错误')
  if (isPaid(world, { merchant, number: OrderNo })) refuse('订单已支付，请勿重复支付')
  // The slash is part of the check: without it, a different host whose name merely begins with the
  // origin's text would match too.
  if (!returnTo.startsWith(`${origin}/`)) refuse('回跳地址不正确')

  // RoomId names a product, and the hotel and room in the payment's title are read from it.
  const { hotel, room } = productById(RoomId, world)
  const id = randomUUID()
  payments(world).set(id, {
    merchant,
    number: OrderNo,
    channel,
    title: `${hotel.name} ${room.name}`,
    amount: +Price,
    returnTo,
  })
  return supplyAnswer({ url: `${origin}/sandbox/supply-pay?id=${id}` })
}

export const payLinks: Handlers = {
  'HotelSupply/SaveApiConfig': ({ HotelId }, call) => {
    const merchant = ownMerchant(call)
    // Zero or a negative id leaves the stored hotel alone, so the same call also serves to read
    // the settings.
    if (!(+HotelId <= 0)) merchant.HotelId = hotelById(HotelId, call.world).id
    return configOf(call.world, merchant)
  },

  'HotelSupply/ChangeApiNotifyUrl': ({ NotifyUrl }, call) => {
    const merchant = ownMerchant(call)
    if (NotifyUrl && !/^https?:\/\/\S+$/.test(NotifyUrl)) refuse('回调地址须以 http:// 或 https:// 开头')
    merchant.NotifyUrl = NotifyUrl
    return done('修改成功')
  },

  'HotelSupply/supplyWxPayLink': (fields, call) => payAddress(fields, call, 'wechat', fields.Return_Url),

  'HotelSupply/supplyAliPayLink': (fields, call) =>
    payAddress(fields, call, 'alipay', pageLink(call, 'pages/merchantEnter/supplier/supplyPay-alipay', { type: 1 })),
}

export const payLinkResources: Resources = {
  'supply-pay': ({ id = '' }, { world }) => {
    const payment = payments(world).get(id)
    if (!payment) return undefined
    return webPage(
      '沙盒收银台',
      `<section><h2>${escapeHtml(payment.title)}</h2><p>订单编号：${escapeHtml(payment.number)}</p>
<p>金额：<b>￥${payment.amount.toFixed(2)}</b></p>
<form method="post" action="/sandbox/supply-pay/submit"><button name="id" value="${escapeHtml(id)}">确认付款</button></form></section>
<p>这是模拟的支付页面，不会产生真实扣款。</p>`,
    )
  },

  'supply-pay/submit': ({ id = '' }, { world }) => {
    const payment = payments(world).get(id)
    if (!payment) return undefined
    // Two links can exist for one order before either is paid. Submitting the second, or the same
    // one again, sets no new time, so turnover counts the order once; the buyer is sent back all
    // the same.
    if (!isPaid(world, payment)) payment.paid = world.now()
    return webPage('付款成功', `<meta http-equiv="refresh" content="0;url=${escapeHtml(payment.returnTo)}">`)
  },
}
