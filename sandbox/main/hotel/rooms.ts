/*
 * Builds the rows that room lists show, pricing a room's products for a stay. rowsOf asks onOffer
 * for the stock once per room, has packageOf price each product through quote, and lifts the first
 * package's prices up to the row. Nothing is stored or changed here, so each call reckons afresh
 * from the world, the room and the stay.
 */
import type { RatePlanPrice, RoomPackage, RoomRatePlan } from '../../../src/services/hotel/catalogue'
import { Sale, type Hotel, type Product, type Room } from '../../data/hotels'
import type { World } from '../../world'
import { roomsLeft } from './roomOrder'
import { quote, type Stay } from './stay'

export const roomsOf = (hotel: Hotel, sale: Sale) => hotel.rooms.filter(room => room.sale === sale)

/** The stock that a list shows: none when it is less than one order takes. */
export function onOffer(world: World, room: Room, stay: Stay) {
  const left = roomsLeft(world, room, stay)
  // With 3 rooms left and minRooms 5 no order could be placed, so the result is 0 and searches
  // drop the room.
  return left < room.minRooms ? 0 : left
}

/** What recommending a room or a VIP card earns: lists reckon it from a night's price, orders from their amount. */
export const rewardOf = (price: number, { rewardRate = 3 }: Hotel) => Math.round((price * rewardRate) / 100)

const facts = (texts: Record<string, string>) => Object.entries(texts).map(([Lable, Text]) => ({ Lable, Text }))

function overviewOf({ room, breakfast }: Product) {
  const common = { 面积: `${room.area}m²`, 窗户: room.casement ?? '有窗', 网络: '免费WiFi' }
  return room.sale === Sale.meeting
    ? { ...common, 容纳: `${Math.round(room.area / 2)}人`, 设备: '投影、音响、白板' }
    : { ...common, 床型: room.bed, 可住: room.bed.includes('+') ? '3人' : '2人', 餐食: breakfast }
}

/** Team and meeting rooms are listed at the price of one night or slot, however long the stay. */
const isPerNight = ({ sale }: Room) => sale === Sale.team || sale === Sale.meeting

function packageOf(product: Product, stay: Stay, stock: number): RoomPackage {
  const { room, variants } = product
  const { nights, price: whole, vipPrice } = quote(product, stay)
  // quote has already levelled a team room's nights to their average, so the first stands for all;
  // a meeting room shows its first day. The stay must have at least one night.
  const price = isPerNight(room) ? nights[0]!.price : whole
  // Sorting a copy leaves the product's own variants in order; their first entry is the default
  // that quote falls back on.
  const prices = [...variants]
    .sort((a, b) => a.id - b.id)
    .flatMap(variant =>
      quote(product, stay, variant).nights.map((night): RatePlanPrice => ({
        pdate: night.day,
        price: night.price,
        vipPrice: night.vipPrice ?? 0,
        stock,
        SpecsId: variant.id,
        SpecsName: variant.name,
        minBuyNum: variant.minRooms ?? 1,
        cancel: variant.cancel,
        iBeforehandBuyDay: variant.daysAhead ?? null,
        iStayDays: variant.minNights ?? null,
      })),
    )
  return {
    RoomId: product.id,
    RatePlanId: product.ratePlanId,
    RatePlanName: product.breakfast,
    Price: price,
    VIPPrice: vipPrice ?? 0,
    OldPrice: Math.round(price * 1.2),
    Stock: stock,
    Cancel: variants[0].cancel,
    MinRoomCount: room.minRooms,
    Prices: JSON.stringify(prices),
    ImageList: room.pictures,
    RoomOverviews: facts(overviewOf(product)),
    SuccessOrCancal: facts({
      确认时间: '支付后30分钟内由酒店确认',
      取消规则: variants[0].cancel || '订单确认后不可取消',
      ...(room.sale !== Sale.meeting && { 入离时间: '14:00后入住，12:00前退房' }),
      ...(room.minNights && { 连住要求: `${room.minNights}晚起订` }),
    }),
  }
}

/** The rows of one room in a list. */
export function rowsOf(world: World, room: Room, stay: Stay): RoomRatePlan[] {
  const stock = onOffer(world, room, stay)
  // With rowPerProduct each product gets its own row holding one package; otherwise one row holds
  // them all and goes by the first.
  const groups = room.rowPerProduct ? room.products.map(product => [product]) : [room.products]
  return groups.map(group => {
    const { id, ratePlanId, hotel, breakfast, variants } = group[0]!
    const SetMeal = group.map(product => packageOf(product, stay, stock))
    const { Price, VIPPrice, Prices } = SetMeal[0]!
    // With minRooms 5, maxRooms 20 and stock 12, MaxRoomCount is 12; with stock 0 it stays at 5. A
    // regular room at 900 for three nights earns its reward on 300, which is 9 at the default
    // rate.
    return {
      RoomId: id,
      HotelId: hotel.id,
      Name: room.name,
      RatePlanId: ratePlanId,
      RatePlanName: breakfast,
      BedType: room.bed,
      ImageUrl: room.pictures[0],
      Price,
      VIPPrice,
      RoomStock: stock,
      MinRoomCount: room.minRooms,
      MaxRoomCount: Math.max(room.minRooms, Math.min(room.maxRooms, stock)),
      MinDay: room.minNights ?? null,
      SpecsId: variants[0].id,
      Type: 0,
      PInfoDatas: `plan=${ratePlanId}&channel=app`,
      bShowReward: Number(hotel.source === 0),
      callamount: rewardOf(isPerNight(room) ? Price : Price / stay.nights.length, hotel),
      Prices,
      SetMeal,
    }
  })
}
