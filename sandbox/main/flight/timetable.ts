// Flights are made from the airports and the day, and so are the same at every call, but for one.
import { CityList } from '../../../src/pages/airTicket/home/airports'
import type { FlightFare, FlightFareList } from '../../../src/services/flight/booking'
import { refuse } from '../../endpoint'
import { table, type World } from '../../world'

/**
 * Airports with a name of their own; `airportOf` names others after their city, or after the code
 * if no city has it.
 */
const airports: Record<string, string> = {
  PEK: '首都机场',
  SHA: '虹桥机场',
  CAN: '白云机场',
  CTU: '双流机场',
  SZX: '宝安机场',
  HGH: '萧山机场',
  SYX: '凤凰机场',
}
/**
 * Carrier, name and departure time. The position counts too: `flightsOf` derives the stop, the
 * shared flight, the terminal and the flight number from it.
 */
const airlines = [
  ['CZ', '南方航空', '07:05'],
  ['CA', '中国国航', '08:30'],
  ['MU', '东方航空', '10:45'],
  ['HU', '海南航空', '13:20'],
  ['ZH', '深圳航空', '15:50'],
  ['MF', '厦门航空', '18:15'],
  ['HO', '吉祥航空', '20:35'],
  ['3U', '四川航空', '21:40'],
  ['SC', '山东航空', '23:15'],
] as const

/** No order for its flight, at 20:35, goes through. */
export const REFUSED_AIRLINE = 'HO'

/** From the second look on, its flight, at 21:40, is dearer. All fares but the lowest then have a new `Policyid`. */
const RISING_AIRLINE = '3U'
/**
 * Holds date plus flight code, as written by `lookAt` and read by `flightsOf`.
 */
const looks = table(() => new Set<string>())

const cities = CityList.flatMap(group => group.cl)

const airportOf = (code: string) =>
  airports[code] ?? `${cities.find(one => one.airport_code === code)?.city.trim() ?? code}机场`

/**
 * Turns a text into a number from 0 to 9972, the same at each call. "A" gives (7 * 31 + 65) % 9973
 * = 282.
 */
const numberOf = (text: string) => [...text].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7)

/** One price, one cabin, or even both do not make two fares the same. */
function faresOf(lowest: number, risen: boolean): FlightFare[] {
  // Cabin, cabin type, seats left and the factor on the lowest price.
  return (
    [
      ['V', 0, 'A', 1],
      ['L', 0, 2, 1.15],
      ['L', 3, 6, 1.15],
      ['V', 3, 9, 1.5],
      ['Y', 4, 8, 1.8],
      ['C', 2, 4, 3.2],
    ] as const
  ).map(([cabin, cabinType, cabinCount, factor], index) => {
    // Rounded to tens before the rise is added: 480 * 1.15 = 552 becomes 550, or 560 once risen.
    const price = Math.round((lowest * factor) / 10) * 10 + (risen ? 10 : 0)
    return {
      barePrice: price,
      vppr: price,
      price,
      basePrice: price,
      prtag: `OPL${index}`,
      businessExt: '',
      policyType: 1,
      wrapperId: 'sandbox',
      Policyid: risen && index ? 100 + index : index,
      domain: 'fares.example',
      groupid: index,
      cabin,
      cabinType,
      cabinCount,
      discount: Math.min(10, +(price / 130).toFixed(1)),
    }
  })
}

/** Nothing flies between 广州 and 深圳. */
export function flightsOf(world: World, depCode: string, arrCode: string, date: string): FlightFareList[] {
  // Sorting the two codes covers both directions with one comparison.
  if ([depCode, arrCode].sort().join() === 'CAN,SZX') return []
  // Three candidates and at most two of them excluded, so one is always found.
  const via = airportOf(['WUH', 'CSX', 'CGO'].find(code => code !== depCode && code !== arrCode)!)
  return airlines.map(([carrier, com, btime], index) => {
    const stop = index === 3
    // The number lies between 1000 and 8999 and does not depend on the date, so a flight is
    // identified only by date and code together.
    const code = carrier + (1000 + ((numberOf(depCode + arrCode) + index * 111) % 8000))
    // A flight takes two hours, or four with a stop. The hour wraps at midnight: 23:15 arrives at
    // 01:15, while `date` remains the day of departure.
    const etime = `${String((+btime.slice(0, 2) + (stop ? 4 : 2)) % 24).padStart(2, '0')}${btime.slice(2)}`
    return {
      carrier,
      com,
      btime,
      etime,
      date,
      depCode,
      arrCode,
      stop,
      code,
      shareShowAct: index === 4,
      depairport: airportOf(depCode),
      arrAirport: airportOf(arrCode),
      depTerminal: 'T2',
      arrTerminal: index % 2 ? '' : 'T1',
      stopAirportFullName: stop ? via : '',
      arf: 50,
      tof: 20,
      vendors: faresOf(
        480 + (numberOf(date + carrier + depCode) % 50) * 10,
        carrier === RISING_AIRLINE && looks(world).has(date + code),
      ),
    }
  })
}

/**
 * Builds the day's flights again, so the fares reflect the looks recorded so far.
 */
export const flightOf = (world: World, from: string, to: string, date: string, code: string) =>
  flightsOf(world, from, to, date).find(one => one.code === code) ?? refuse('航班不存在或已取消')

/**
 * The flight is built before the look is recorded, so the first look still returns the lower fares
 * and the next one the risen ones.
 */
export function lookAt(world: World, ...route: [from: string, to: string, date: string, code: string]) {
  const flight = flightOf(world, ...route)
  looks(world).add(flight.date + flight.code)
  return flight
}
