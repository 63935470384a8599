/*
 * Lets a hotel's manager list, read, save and price the rooms of the hotel that the account owns.
 * Reads take the hotel from myHotel, writes take it from hotelToEdit. What the form sends but a
 * room has no field for waits in sentFields under the room's id, and recordOfRoom lays it over
 * what it derives from the room. Prices, stock and closures of a single day go into room.days and
 * leave the room's general values alone.
 */
import type { HotelRoomRecord } from '../../../src/services/hotelOffice/inventory'
import { plainRate, Sale, screenConditions, type Hotel, type Room } from '../../data/hotels'
import { done, refuse, yuan, type Call, type Fields, type Handlers } from '../../endpoint'
import { addDays, daysBetween, dayText, parseDay } from '../../time'
import { table, World } from '../../world'
import { roomsBooked } from '../hotel/roomOrder'
import { hotelToEdit, isSoldOn, quote, roomId, stayFrom } from '../hotel/stay'
import { aboveZero } from '../office/shared'
import { facilityNames, myHotel } from './profile'

/** The rooms under each tab: standard, team, meeting. */
const TABS: Sale[][] = [[Sale.regular, Sale.special, Sale.lastMinute], [Sale.team], [Sale.meeting]]
/**
 * Keyed by the form's RoomType. Last-minute sale has no key, so recordOfRoom reports such a room
 * as type 1 with IsLastsale set, and saveRoom turns that pair back into Sale.lastMinute.
 */
const SALES: Record<string, Sale> = { 1: Sale.regular, 2: Sale.special, 3: Sale.team, 4: Sale.meeting }

/** What a form sent of a room, beyond what travellers see. */
const sentFields = table(() => new Map<number, Partial<HotelRoomRecord>>())

/**
 * A tab out of range matches no sale, so the list is empty instead of failing.
 */
const roomsUnder = (hotel: Hotel, tab: number) => hotel.rooms.filter(room => TABS[tab]?.includes(room.sale))
/**
 * A room without a period gets one from today to 90 days on, so its dates move with the world's
 * clock.
 */
const periodOf = (world: World, room: Room) => room.period ?? [dayText(world.now()), dayText(addDays(world.now(), 90))]
const priceOn = (room: Room, day: string) => quote(room.products[0]!, stayFrom(parseDay(day))).price
const faceOf = (room: Room) => ({ img: room.pictures[0], name: room.name, acreage: room.area })

const roomIn = (hotel: Hotel, id: string) => hotel.rooms.find(room => roomId(room) === +id) ?? refuse('房型不存在')
const editedHotel = (call: Call) => hotelToEdit(call.world, myHotel(call).id)

/**
 * Reads price, breakfast and terms from the first product, which must exist. The stored fields are
 * spread last so that they win over defaults such as the bed size.
 */
function recordOfRoom(world: World, room: Room): HotelRoomRecord {
  const [first, last] = periodOf(world, room)
  const { price, breakfast, variants } = room.products[0]!
  const [LastsaleStrat, LastsaleEnd] = room.window?.(world.now().getHours()) ?? ['00:00', '00:00']
  // DatePrice adds 1 because both ends of the period count: from the 1st to the 3rd is 2 days
  // apart but gives 3 entries.
  return {
    RoomType: Object.keys(SALES).find(type => SALES[type] === room.sale) ?? '1',
    RoomName: room.name,
    RoomTotal: String(room.stock),
    Price: price,
    Acreage: String(room.area),
    DatePrice: stayFrom(parseDay(first), daysBetween(first, last) + 1).nights.map(day => ({
      day,
      price: priceOn(room, day),
    })),
    BedSize: '1.8米',
    Bedtype: room.bed,
    Casement: 1,
    Breakfast: breakfast,
    CancelStatus: variants[0].cancel ? '1' : '2',
    Status: room.closed ? '1' : '0',
    IsLastsale: room.window ? '1' : '0',
    LastsaleStrat,
    LastsaleEnd,
    Facilities: [],
    Banner: room.pictures,
    MiniOrder: String(room.minRooms),
    ...sentFields(world).get(roomId(room)),
  }
}

/**
 * Action 2 changes a room in place, and the other actions that come here add one. The price and
 * the room id are looked at before Object.assign, so a failure there leaves the room as it was.
 */
function saveRoom(call: Call, form: Fields<'HotelAdmin/HotelRoom'>) {
  const hotel = editedHotel(call)
  const price = aboveZero(form.Price)
  // Only the first two entries are read, as first and last day, and only for their day.
  const [first, last] = JSON.parse(form.DatePrice) as { day: string }[]
  // A new room starts without products, and that emptiness is what later marks it as new.
  const room =
    form.Action === '2'
      ? roomIn(hotel, form.RoomId)
      : ({ bed: '', maxRooms: 8, weekend: 0, products: [] } as unknown as Room)
  const [before, ...others] = room.products
  // A meeting room's form sends neither bed nor breakfast, and no form sends the terms of a cancellation.
  const breakfast = form.Breakfast || (before?.breakfast ?? '')
  const cancel = form.CancelStatus === '2' ? '' : before?.variants[0].cancel || '入住前可免费取消'
  const period: Room['period'] = [first!.day, last!.day]
  // A room that is sold without end has some days in the form, too. Left as they are, they set no end.
  const isEndless = before && !room.period && String(period) === String(periodOf(call.world, room))
  // Types 3 and 4, team and meeting, keep their own sale even if the form sets IsLastsale.
  const lastMinute = form.IsLastsale === '1' && +form.RoomType < 3
  // isEndless has to be settled before this, because it compares the form's days with the period
  // that is overwritten here.
  Object.assign(room, {
    sale: lastMinute ? Sale.lastMinute : SALES[form.RoomType]!,
    name: form.RoomName,
    bed: form.Bedtype || room.bed,
    area: +form.Acreage,
    casement: screenConditions.Casement.find(one => +one.pk_id === +form.Casement)?.name,
    pictures: form.Banner.split(','),
    stock: +form.RoomTotal,
    minRooms: +form.MiniOrder || 1,
    maxRooms: Math.max(room.maxRooms, +form.MiniOrder),
    period: isEndless ? undefined : period,
    closed: form.Status === '1',
    window: lastMinute ? () => [form.LastsaleStrat, form.LastsaleEnd] : undefined,
  })
  if (!room.products.length) hotel.rooms.push(room)
  // A known room keeps its id. A new one counts itself, as it was pushed just before: the 14th
  // room of hotel 1 gets 1 * 1000 + 14 * 10 = 1140.
  const id = room.products[0]?.id ?? hotel.id * 1000 + hotel.rooms.length * 10
  // Further products keep their distance to the first: if it goes from 300 to 320, one at 350 goes
  // to 370. A first variant that has an id keeps the whole set of variants; otherwise a plain rate
  // replaces the first.
  room.products = [
    {
      id,
      ratePlanId: 500_000 + id,
      hotel,
      room,
      breakfast,
      price,
      // The form knows of no other rate than the plain one.
      variants: before?.variants[0].id
        ? before.variants
        : [plainRate(breakfast, cancel), ...(before?.variants.slice(1) ?? [])],
    },
    ...others.map(other => ({ ...other, price: yuan(other.price + price - before!.price) })),
  ]
  const { BedSize, Casement, Facilities } = form
  // Merged over what was sent earlier, so a form without Facilities keeps the stored names.
  sentFields(call.world).set(id, {
    ...sentFields(call.world).get(id),
    BedSize,
    Casement,
    ...(Facilities && { Facilities: facilityNames(Facilities) }),
  })
  return done('保存成功')
}

/**
 * Merges a change into one day of a room. What the change doesn't name survives, so a new price
 * does not reopen a closed day.
 */
function setDay(
  call: Call,
  id: string,
  sent: string,
  change: (room: Room, day: string) => NonNullable<Room['days']>[string],
) {
  const room = roomIn(editedHotel(call), id)
  // Parsed and written again so that the key has the same form as the one TodayRoom looks up.
  const day = dayText(parseDay(sent))
  room.days = { ...room.days, [day]: { ...room.days?.[day], ...change(room, day) } }
  return done('修改成功')
}

export const hotelInventory: Handlers = {
  'HotelAdmin/HotelRoom': (form, call) => {
    const hotel = myHotel(call)
    if (form.Action === '3') return recordOfRoom(call.world, roomIn(hotel, form.RoomId))
    // Actions 1 and 2 save, 3 reads one room, and 4 to 6 list the tabs 0 to 2.
    if (+form.Action < 3) return saveRoom(call, form)
    return roomsUnder(hotel, +form.Action - 4).map(room => ({
      ...faceOf(room),
      pk_id: roomId(room),
      price: room.products[0]!.price,
      total: room.stock,
      minroom: room.minRooms,
      dateTime: periodOf(call.world, room).join('至'),
    }))
  },

  'HotelAdmin/TodayRoom': ({ Action, KeyWord }, call) => {
    const day = dayText(parseDay(KeyWord))
    // The number left is the day's stock, or else the room's, less what is booked. UpdateTodayRoom
    // therefore stores the sent number plus the bookings: 5 left with 3 booked is stored as 8 and
    // shows as 5 again.
    return roomsUnder(myHotel(call), +Action - 1)
      .filter(room => isSoldOn(room, day))
      .map(room => ({
        ...faceOf(room),
        fk_room_id: roomId(room),
        price: priceOn(room, day),
        status: room.days?.[day]?.closed ? 1 : 0,
        num: Math.max(0, (room.days?.[day]?.stock ?? room.stock) - roomsBooked(call.world, room, day)),
      }))
  },

  'HotelAdmin/UpdateTodayRoom': ({ RoomId, Price, Number: left, STime }, call) =>
    setDay(call, RoomId, STime, (room, day) => ({
      price: aboveZero(Price),
      stock: +left + roomsBooked(call.world, room, day),
    })),

  'HotelAdmin/UpdateRoomStatus': ({ roomId: id, RoomStatus, date }, call) =>
    setDay(call, id, date, () => ({ closed: RoomStatus === '1' })),
}
