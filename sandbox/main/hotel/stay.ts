import { hotels, Sale, type Product, type Room, type Variant } from '../../data/hotels'
import { refuse, total, yuan } from '../../endpoint'
import { addDays, daysBetween, dayText, isWithin, parseDay } from '../../time'
import { table, type World } from '../../world'

/** The hotels of a world: the samples, as their merchants have changed them, and those that have joined. */
export const hotelsOf = table(() => [...hotels])

/** Without a world, as the sample stands. */
export const hotelById = (id: string | number, world?: World) =>
  (world ? hotelsOf(world) : hotels).find(hotel => hotel.id === +id) ?? refuse('酒店不存在或已下架')

export const productById = (id: string | number, world?: World) =>
  hotelById(Math.floor(+id / 1000), world)
    .rooms.flatMap(room => room.products)
    .find(one => one.id === +id) ?? refuse('房型不存在或已下架')

/** All worlds share the samples, so the first change is made to a copy. */
export function hotelToEdit(world: World, id: number) {
  const hotel = hotelById(id, world)
  if (!hotels.includes(hotel)) return hotel
  const copy = { ...hotel }
  copy.rooms = hotel.rooms.map(sample => {
    const room = { ...sample }
    room.products = sample.products.map(product => ({ ...product, hotel: copy, room }))
    return room
  })
  return (hotelsOf(world)[hotels.indexOf(hotel)] = copy)
}

/** A room goes by the id of its first product. */
export const roomId = (room: Room) => room.products[0]!.id

export const isSoldOn = ({ closed, period }: Room, day: string) => !closed && (!period || isWithin(period, day))

/** How many the hotel offers on a day, booked or not. */
export function stockOn(room: Room, day: string) {
  const own = room.days?.[day]
  return isSoldOn(room, day) && !own?.closed ? (own?.stock ?? room.stock) : 0
}

/** All days are "YYYY-MM-DD". */
export interface Stay {
  start: string
  end: string
  nights: string[]
}

export function stayFrom(first: Date, count = 1): Stay {
  const nights = Array.from({ length: count }, (_, index) => dayText(addDays(first, index)))
  return { start: dayText(first), end: dayText(addDays(first, count)), nights }
}

/** Until 06:00 the night that began yesterday can still be booked. */
export function tonight(world: World) {
  const now = world.now()
  return dayText(addDays(now, now.getHours() < 6 ? -1 : 0))
}

/** The stay that a form asks for; without dates, one night from today. */
export function stayOf(world: World, start: string, end: string) {
  if (!start && !end) return stayFrom(world.now())
  const count = daysBetween(start, end)
  if (count < 1) refuse('离店日期须晚于入住日期')
  if (count > 366) refuse('入住时间过长，请联系酒店预订')
  if (daysBetween(tonight(world), start) < 0) refuse('入住日期已过，请重新选择')
  return stayFrom(parseDay(start), count)
}

/** The variant that an id names; without one, that of the lists. */
export const variantOf = ({ variants }: Product, id: string) =>
  id ? (variants.find(variant => variant.id === +id) ?? refuse('该价格已下架')) : variants[0]

/** What one room costs, night by night and in all. Only regular rooms of a hotel with cards have a member price. */
export function quote({ hotel, room, price: base, variants }: Product, stay: Stay, variant: Variant = variants[0]) {
  const rate = room.sale === Sale.regular ? hotel.memberRate : undefined
  const nights = stay.nights.map(day => {
    const own = room.days?.[day]?.price
    const dayExtra =
      own === undefined ? (parseDay(day).getDay() >= 5 ? room.weekend : 0) : own - room.products[0]!.price
    // An offer takes off no more than half.
    const price = yuan(Math.max(base + dayExtra + variant.extra, (base + dayExtra) / 2))
    const hasMemberPrice = rate && !(room.memberWeekdays && parseDay(day).getDay() >= 5)
    return { day, price, vipPrice: hasMemberPrice ? yuan((price * rate) / 100) : undefined }
  })
  // The form of a team room reckons with one price for every night.
  if (room.sale === Sale.team) {
    const average = yuan(total(nights, night => night.price) / nights.length)
    for (const night of nights) night.price = average
  }
  return {
    nights,
    price: total(nights, night => night.price),
    vipPrice: nights.some(night => night.vipPrice) ? total(nights, night => night.vipPrice ?? night.price) : undefined,
  }
}
