/*
 * Answers flight search, fare checks, passenger lists and orders, drawing on the timetable. A
 * price check packs the chosen flight and fare into a booking tag, and the order unpacks that tag
 * and looks both up again, so nothing has to be stored between the two calls. Passengers are the
 * only state kept here.
 */
import type { FlightPassenger, OrderedFlight, OrderedPassenger } from '../../../src/services/flight/booking'
import { done, refuse, type Handlers } from '../../endpoint'
import { placeOrder } from '../../purchase'
import { timeText } from '../../time'
import { traveller } from '../../users'
import { table, type World } from '../../world'
import { homeOf } from '../hotel/catalogue'
import { flightOrder, ticketOffice } from './orders'
import { flightOf, flightsOf, lookAt, REFUSED_AIRLINE } from './timetable'

/**
 * One list serves all users, told apart by owner, and it starts empty.
 */
const passengers = table<(FlightPassenger & { owner: number })[]>(() => [])

/**
 * Splits the tag in the order PriceCheck joins it: from, to, date, code, cabin, policy. Both must
 * change together. A tag cut short leaves cabin or policy undefined, which matches no fare and is
 * refused.
 */
function fareOf(world: World, bookingTag: string) {
  const [from = '', to = '', date = '', code = '', cabin, policy] = bookingTag.split('|')
  const flight = flightOf(world, from, to, date, code)
  // The times are compared as text, which is right only while both are written year first with
  // leading zeros.
  if (`${date} ${flight.btime}` < timeText(world.now())) refuse('航班已起飞，请重新查询')
  // The policy id is turned into text because the tag holds nothing else.
  const fare = flight.vendors.find(one => one.cabin === cabin && String(one.Policyid) === policy)
  return { flight, fare: fare ?? refuse('该舱位已售完') }
}

export const flightBooking: Handlers = {
  'Flight/SetHome': ({ HotelId }, { world }) => homeOf(world, HotelId),

  'Flight/Search': ({ dpt, arr, date, sort }, { world }) => {
    const toCome = flightsOf(world, dpt, arr, date).filter(one => `${date} ${one.btime}` > timeText(world.now()))
    // The first vendor stands for the whole flight, so the timetable must list at least one, and
    // the cheapest first, for the shown price to be the lowest.
    const flightInfos = toCome.map(({ vendors: [lowest], ...one }) => ({
      flightNum: one.code,
      carrier: one.com,
      flightTypeFullName: '空客320(中)',
      codeShare: !!one.shareShowAct,
      dptTime: one.btime,
      arrTime: one.etime,
      dptAirport: one.depairport,
      dptTerminal: one.depTerminal,
      arrAirport: one.arrAirport,
      arrTerminal: one.arrTerminal,
      flightTimes: one.stop ? '4小时' : '2小时',
      stop: !!one.stop,
      barePrice: lowest!.barePrice,
      discount: lowest!.discount,
    }))
    // Sorting in place is fine on the array map has just made; without a price sort the
    // timetable's order stays.
    return { flightInfos: sort === 'price' ? flightInfos.sort((a, b) => a.barePrice - b.barePrice) : flightInfos }
  },

  'Flight/PriceList': ({ dpt, arr, date, flightNum }, { world }) => lookAt(world, dpt, arr, date, flightNum),

  'Flight/SearchRefundOrder': () => ({
    tgqPointCharges: [
      { timeText: '起飞前7天之前', returnFee: 0, changeFee: 0 },
      { timeText: '起飞前2小时之前', returnFee: 120, changeFee: 60 },
      { timeText: '起飞前2小时之后', returnFee: -1, changeFee: 180 },
      { timeText: '起飞后', returnFee: '', changeFee: '' },
    ],
    ChangeText: '同等舱位可改期，票价差额另行补足。',
    ReturnText: '按票面价收取退票费，机建燃油全额退还。',
    SignText: '不得签转。',
  }),

  'Flight/BaggageRule': ({ cabin }) => ({
    specialRules: [`免费托运行李 ${cabin === 'C' ? 30 : 20} 公斤。`, '随身行李限 1 件，不超过 5 公斤。'],
  }),

  'Flight/Passenger': ({ Act, passenger_id, username, age_type, card_type, card_no, sex, birthday }, call) => {
    const owner = traveller(call).id
    const all = passengers(call.world)
    // A new array of the same objects: an edit through it reaches the table, but adding and
    // deleting must be done on the full list.
    const own = all.filter(one => one.owner === owner)
    if (Act === 'get') return own
    const fields = {
      username,
      age_type: +age_type,
      card_type: card_type as FlightPassenger['card_type'],
      card_no,
      sex: +sex,
      birthday,
    }
    if (Act === 'add') {
      all.unshift({ ...fields, owner, passenger_id: call.world.nextId() })
      return done('添加成功')
    }
    // Searching only the traveller's own entries makes another user's passenger look the same as
    // one that does not exist.
    const found = own.find(one => one.passenger_id === +passenger_id) ?? refuse('乘机人不存在')
    // Any Act other than get, add and delete ends up as an edit, which keeps passenger_id and
    // owner because fields holds neither.
    if (Act === 'delete') all.splice(all.indexOf(found), 1)
    else Object.assign(found, fields)
    return done(Act === 'delete' ? '删除成功' : '修改成功')
  },

  'Flight/PriceCheck': ({ from, to, startTime, flightNum, cabin, policyId, barePrice }, { world }) => {
    const bookingTag = [from, to, startTime, flightNum, cabin, policyId].join('|')
    // Called for its refusals as much as for the fare: a departed flight or a fare no longer
    // offered ends the check here.
    const { fare } = fareOf(world, bookingTag)
    // The request carries the price the user saw, as text, so it is made a number before the
    // strict comparison.
    if (fare.barePrice !== +barePrice) refuse('票价已变动，请重新查询')
    return {
      bookingTag,
      extInfo: { tag: fare.prtag, ticketPirce: fare.price, qt: 'q', clientId: fare.domain, cabin },
      priceInfo: { priceTag: { ADU: [{ viewPrice: fare.vppr }], CHI: [{ tag: 'CHI0' }] } },
      expressInfo: { invoiceType: { 2: '个人' } },
      flightInfo: [{}],
    }
  },

  'Flight/FlightOrder': (fields, call) => {
    // The fare is looked up again from the tag, so the price charged does not depend on any figure
    // in the request.
    const { flight, fare } = fareOf(call.world, fields.bookingTag)
    // Both fields arrive as JSON text. Of the flight only the two cities are used; the rest comes
    // from the tag.
    const { deptCity: from, arriCity: to }: OrderedFlight = JSON.parse(fields.flightInfo)
    const people: OrderedPassenger[] = JSON.parse(fields.passengers)
    if (flight.carrier === REFUSED_AIRLINE) refuse('航空公司占座失败，请选择其他航班')
    // With 3 people and a count of 2 the order is refused. A count that is not a number makes the
    // comparison false and so sets no limit.
    if (people.length > Number(fare.cabinCount)) refuse('剩余座位不足')
    // The price is for one person, the fare plus the flight's two charges, and count is the number
    // of people. Passenger ids restart at 1 in each order and are not those of the saved list.
    const order = placeOrder(call, flightOrder, {
      shop: ticketOffice,
      product: `${from} - ${to} ${flight.code}`,
      image: '',
      price: fare.barePrice + flight.arf + flight.tof,
      count: people.length,
      contact: { name: fields.contact, mobile: fields.contactMob },
      flight: flight.code,
      from,
      to,
      departure: `${flight.date} ${flight.btime}`,
      passengers: people.map(({ name, cardNo }, index) => ({ id: index + 1, name, cardNum: cardNo })),
    })
    return { order_no: order.number }
  },
}
