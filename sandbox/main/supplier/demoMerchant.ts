// The hotel-supply interface as the merchant "demo" meets it: signed requests, encrypted replies.
import { createCipheriv } from 'node:crypto'
import type { Id } from '../../../src/services/envelope'
import type { SupplyDemoRoom, SupplyOrder } from '../../../src/services/supplier/supply'
import { Sale } from '../../data/hotels'
import { shops } from '../../data/shops'
import { Answer, done, refuse, type Handlers, type Resources } from '../../endpoint'
import { orderNumber } from '../../orders'
import { addDays, dayText, parseDay } from '../../time'
import { table, World } from '../../world'
import { onOffer, roomsOf } from '../hotel/rooms'
import { quote, stayOf } from '../hotel/stay'
import { suppliedHotels } from './accounts'
import { digestOf, supplyAnswer } from './payLinks'

/** The default of the app's setting `supplyDemo.key`. */
const KEY = 'VENNORADEMO2027SUPPLYKEY'

/**
 * Triple DES in a mode without an initialisation vector, hence the null; the key must be exactly
 * 24 bytes long. The two base64 pieces can be joined because the cipher holds back bytes that
 * don't fill a group of three until final.
 */
function seal(plain: string) {
  const cipher = createCipheriv('des-ede3', KEY, null)
  return cipher.update(plain, 'utf8', 'base64') + cipher.final('base64')
}

/**
 * Joins the values with & in the order given, puts the key last and compares MD5 digests. Callers
 * must pass the fields in the order the merchant signed them: order A1, hotel 3, room 12 and price
 * 300 sign as A1&3&12&300& followed by the key.
 */
function mustBeSigned({ MerchantId, sign }: { MerchantId: string; sign: string }, ...values: unknown[]) {
  if (MerchantId !== 'demo') refuse('商户不存在')
  if (sign !== digestOf([...values, KEY].join('&'))) refuse('签名错误')
}

/** By the service's own number. */
const demoOrders = table(() => new Map<string, { merchantNumber: string; amount: number; paid: boolean }>())

const offeredHotels = (world: World) => suppliedHotels(world, shops.tea.id).slice(0, 6)

/**
 * A room appears once for each of its products, and RoomId is the product's id, not the room's.
 * Prices are for a single night, from the given day to the next.
 */
function roomsOnOffer(world: World, hotelId: Id, day: string): SupplyDemoRoom[] {
  const hotel = offeredHotels(world).find(one => one.id === +hotelId) ?? refuse('酒店不存在或未供应')
  const stay = stayOf(world, day, dayText(addDays(parseDay(day), 1)))
  return roomsOf(hotel, Sale.regular)
    .filter(room => onOffer(world, room, stay))
    .flatMap(room => room.products)
    .map(product => ({
      RoomId: product.id,
      RoomName: product.room.name,
      Img: product.room.pictures.join(),
      BedType: product.room.bed,
      RatePlanName: product.breakfast,
      Price: quote(product, stay).price,
    }))
}

/**
 * Quotes the room afresh and compares as numbers, so 300 and 300.00 agree. A room no longer on
 * offer is refused before its price is looked at.
 */
function confirmPrice(world: World, hotelId: Id, roomId: Id, day: string, price: Id) {
  const room = roomsOnOffer(world, hotelId, day).find(one => one.RoomId === +roomId) ?? refuse('该房型已订满')
  return room.Price === +price ? room.Price : refuse('房价已变动，请重新查询')
}

function createOrder(world: World, order: SupplyOrder) {
  const { OrderNo, HotelId, RoomId, TotalPrice, Contact, RoomPrices } = order
  mustBeSigned(order, OrderNo, HotelId, RoomId, TotalPrice)
  if (!Contact.Name || !Contact.Mobile) refuse('请填写联系人')
  // The map is keyed by the service's number, so the merchant's own has to be searched for among
  // the values.
  if ([...demoOrders(world).values()].some(one => one.merchantNumber === OrderNo)) refuse('订单号重复')
  // If RoomPrices has no first entry this throws a plain error, which CreateOrder reports as a
  // malformed order.
  const amount = confirmPrice(world, HotelId, RoomId, RoomPrices[0]!.CheckInDate, TotalPrice)
  const number = orderNumber(world)
  demoOrders(world).set(number, { merchantNumber: OrderNo, amount, paid: false })
  return number
}

export const demoMerchant: Handlers = {
  'HotelSupply/HotelInfoList': ({ MerchantId }, { world }) => {
    if (MerchantId !== 'demo') refuse('商户不存在')
    return supplyAnswer(
      offeredHotels(world).map(({ id, name, pictures, district, landmark }) => ({
        HotelId: id,
        HotelName: name,
        LogoUrl: pictures[0],
        Remark: `${district} · 近${landmark}`,
      })),
    )
  },

  'HotelSupply/GetRoomPrice': (fields, { world }) => {
    const { MerchantId, HotelId, SaleDate } = fields
    mustBeSigned(fields, MerchantId, HotelId, SaleDate)
    return supplyAnswer(seal(JSON.stringify(roomsOnOffer(world, HotelId, SaleDate))))
  },

  'HotelSupply/CheckRoomPrice': (fields, { world }) => {
    const { MerchantId, HotelId, RoomId, Price, CheckDate } = fields
    mustBeSigned(fields, MerchantId, HotelId, RoomId, Price, CheckDate)
    const confirmed = { SaleDate: CheckDate, Price: confirmPrice(world, HotelId, RoomId, CheckDate, Price) }
    return supplyAnswer(seal(JSON.stringify(confirmed)))
  },

  'HotelSupply/OrderPayNotify': (fields, { world }) => {
    const { MerchantId, OrderNo, TotalPrice, PayTime } = fields
    mustBeSigned(fields, MerchantId, OrderNo, TotalPrice, PayTime)
    // OrderNo is here the number that createOrder returned, not the merchant's own.
    const order = demoOrders(world).get(OrderNo) ?? refuse('订单不存在')
    if (order.paid) refuse('订单已支付')
    // Compared with the amount fixed when the order was made, so a later change of the room's
    // price doesn't matter.
    if (order.amount !== +TotalPrice) refuse('支付金额与订单不符')
    order.paid = true
    return done('支付成功')
  },
}

export const demoMerchantResources: Resources = {
  '/api/HotelSupply/CreateOrder': ({ body = '' }, { world }) => {
    // This resource builds its own reply, so a refusal thrown by createOrder is caught and its
    // message moved to msg. Anything else thrown, such as by a body that isn't JSON, gets the
    // general text.
    try {
      return { json: { data: seal(createOrder(world, JSON.parse(body))), msg: '下单成功' } }
    } catch (thrown) {
      return { json: { data: null, msg: thrown instanceof Answer ? thrown.envelope.Message : '订单格式不正确' } }
    }
  },
}
