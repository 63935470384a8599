/*
 * Checks the way from a room list's rows to the card on show, and on to the query that the booking
 * form reads. Small builders make nights, a row whose package holds them as JSON text, and a stay;
 * roomCard or roomCards turns rows into rooms, whose packages and variants feed the stock, rule,
 * sum and query functions. The last group sends the queries back through handedRoom, so both ends
 * must agree on price, spec and rate plan.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { addDays, dayOf } from '@/common/values/dates'
import { handedRoom } from '@/components/booking/room'
import type { RatePlanPrice, RoomPackage, RoomRatePlan } from '@/services/hotel/catalogue'
import {
  formQuery,
  hotelPageQuery,
  inStock,
  listedRoomQuery,
  offerRules,
  roomCard,
  roomCards,
  sameOffer,
  stretchedStay,
  totalOf,
  variantsIn,
} from './roomOffers'

const night = (SpecsId: number, price: number, more: Partial<RatePlanPrice> = {}): RatePlanPrice => ({
  pdate: '2027-05-09',
  price,
  stock: 3,
  SpecsId,
  SpecsName: `价格${SpecsId}`,
  minBuyNum: 1,
  ...more,
})

/**
 * The package's own rate plan is 99, so a result with 1 shows that roomCard has put the row's plan
 * in its place. Without nights, SpecsId is undefined.
 */
const row = (more: Partial<RoomRatePlan> = {}, nights = [night(0, 200)], plan: Partial<RoomPackage> = {}) =>
  ({
    RoomId: 10,
    HotelId: 1,
    Name: '大床房',
    RatePlanId: 1,
    RatePlanName: '含早',
    SpecsId: nights[0]?.SpecsId,
    SetMeal: [{ RoomId: 10, RatePlanId: 99, Price: 200, Stock: 3, Prices: JSON.stringify(nights), ...plan }],
    ...more,
  }) as RoomRatePlan

const stay = (come: string, nights: number) => ({ come: dayOf(come), leave: addDays(dayOf(come), nights) })

afterEach(() => vi.useRealTimers())

describe('room cards', () => {
  test('rows of one name make one card, with the first row’s prices', () => {
    const cards = roomCards([row(), row({ Name: '双床房' }), row({ RatePlanId: 2 }, [night(7, 300)])])
    expect(cards.map(card => card.Name)).toEqual(['大床房', '双床房'])
    expect(variantsIn(cards[0]!)).toMatchObject([{ variant: { first: night(0, 200) } }])
  })

  const full = { stock: 0 }
  test.each<[string, RatePlanPrice[], number, Partial<RoomPackage>?]>([
    ['is full', [night(0, 200)], 2],
    ['has no package left', [night(0, 200, full)], 2, { Stock: 0 }],
    ['still sells a variant', [night(0, 200, full), night(1, 220)], 1],
    ['sells it for the first night only', [night(0, 200, full), night(1, 220), night(1, 220, full)], 2],
  ])('the first free row makes the card: one before it %s', (_, nights, first, plan) => {
    // Both later rows are free, so plan 2 means that the first row was passed over, and 1 that it
    // was taken.
    const later = [2, 3].map(RatePlanId => row({ RatePlanId, RoomStock: 4 }))
    // Without a plan in the table the room itself has no stock, so the row can be free only
    // through its variants: spec 1 with stock 3 keeps it, but a second night of that spec at 0
    // rules it out.
    const [card] = roomCards([row({ RoomStock: plan ? 4 : 0 }, nights, plan), ...later])
    expect(card!.RatePlanId).toBe(first)
  })

  test.each([
    ['含早', '含早'],
    ['不含早餐', '无早'],
    ['特惠（无早）', '无早'],
    ['', '无早'],
  ])('the rate plan "%s" reads "%s"', (RatePlanName, shown) => {
    expect(roomCard(row({ RatePlanName })).RatePlanName).toBe(shown)
  })

  test('a bad row blanks no other', () => {
    // The null row yields no card. 甲 has no package, and 乙 keeps its package's stock of 3 though
    // its nights cannot be parsed.
    const rows = [null, row({ Name: '甲', SetMeal: undefined }), row({ Name: '乙' }, [], { Prices: '[{' }), row()]
    const cards = roomCards(rows as RoomRatePlan[])
    expect(cards.map(room => [variantsIn(room).length, inStock(room.SetMeal[0])])).toEqual([
      [0, false],
      [0, true],
      [1, true],
    ])
  })
})

describe('specs', () => {
  // The nights of two specs are interleaved and must be sorted out by SpecsId: spec 1 adds up to
  // 100 (for members 30.1 + 30.1 + 30.2 = 90.4), spec 2 to 110.
  const nights = [
    night(1, 33.3, { vipPrice: 30.1, cancel: '不可取消', minBuyNum: 2 }),
    night(2, 50),
    night(1, 33.3, { vipPrice: 30.1 }),
    night(2, 60, { vipPrice: 54 }),
    night(1, 33.4, { vipPrice: 30.2 }),
  ]
  const room = roomCard(row({ MinRoomCount: 0 }, nights, { Stock: 0, Cancel: '免费取消' }))
  const [first, second] = variantsIn(room)

  test('a night without a member price is never free', () => {
    expect([totalOf(second!.variant, false), totalOf(second!.variant, true)]).toEqual([110, 104])
  })

  test('a spec goes by its own stock, terms and exact sums', () => {
    expect([inStock(room.SetMeal[0]), inStock(first)]).toEqual([false, true])
    expect(listedRoomQuery(room, first!, stay('2027-05-09', 3), true)).toMatchObject({
      SpecsId: 1,
      RatePlanName: '价格1',
      Stock: 3,
      minBuyNum: 2,
      MinRoomCount: 1,
      Cancel: '不可取消',
      vipPrice: 30.1,
      average: 100,
      averageVip: 90.4,
    })
    // The first night has no member price, so vipPrice falls back to the sum 50 + 54 = 104;
    // averageVip is 110 because this traveller is no member.
    expect(listedRoomQuery(room, second!, stay('2027-05-09', 2), false)).toMatchObject({
      Cancel: '免费取消',
      vipPrice: 104,
      averageVip: 110,
    })
  })

  // At 05:00 the day before still counts, so two days ahead need only one on the calendar: 10 May
  // passes then, and fails at 10:00.
  test.each([
    ['10:00', '2027-05-10', 1, { iBeforehandBuyDay: 2 }, '该价格需提前2天预订'],
    ['05:00', '2027-05-10', 1, { iBeforehandBuyDay: 2 }, undefined],
    ['10:00', '2027-05-11', 1, { iBeforehandBuyDay: 2 }, undefined],
    ['05:00', '2027-05-08', 1, { iBeforehandBuyDay: null, iStayDays: null }, undefined],
    ['10:00', '2027-05-09', 2, { iStayDays: 3 }, '该价格需连住3天'],
    ['10:00', '2027-05-09', 3, { iStayDays: 3 }, undefined],
  ])('on 9 May at %s, from %s for %i nights, %o: %s', (clock, come, count, rules, complaint) => {
    vi.setSystemTime(new Date(`2027-05-09T${clock}`))
    const [offer] = roomCard(row({}, [night(1, 100, rules)])).SetMeal
    expect(offerRules(offer!, stay(come, count)).find(([holds]) => !holds)?.[1]).toBe(complaint)
  })
})

describe('a stay that is too short', () => {
  test('grows to the fewest nights, across the end of a month', () => {
    const [short, long] = [stay('2027-05-30', 1), stay('2027-05-30', 3)]
    expect(stretchedStay(row({ MinDay: 3 }), short).leave).toMatchObject({ month: 6, day: 2 })
    // toBe asks for the very same object: a stay that is long enough is handed back, not copied.
    expect(stretchedStay(row({ MinDay: 3 }), long)).toBe(long)
    expect(stretchedStay(row({ MinDay: null }), short)).toBe(short)
  })

  test('is booked only as the same rate plan and spec', () => {
    const room = roomCard(row({}, [night(1, 100)]))
    const otherPlan = row({ RatePlanId: 2 }, [night(1, 500)])
    const soldOut = row({}, [night(1, 120, { stock: 0 })])
    // The package, opened on spec 1 by its row, and the variant itself must both find 120: neither
    // the other plan's 500 nor the plain 90 may stand in.
    for (const offer of [room.SetMeal[0]!, variantsIn(room)[0]!]) {
      const priceAmong = (...rows: RoomRatePlan[]) => sameOffer(offer, rows)?.offer.variant?.price
      expect(priceAmong(otherPlan, row({}, [night(0, 90), night(1, 120)]))).toBe(120)
      expect(priceAmong(otherPlan)).toBeUndefined()
      expect(priceAmong(row({}, [night(0, 90)]))).toBeUndefined()
    }
    expect(sameOffer(variantsIn(room)[0]!, [soldOut])).toBeUndefined()
  })
})

describe('what is tapped is what is booked', () => {
  /** As the form gets it: each value as text. */
  const inForm = (query: object) =>
    handedRoom(
      Object.fromEntries(Object.entries(query).flatMap(([key, value]) => (value == null ? [] : [[key, `${value}`]]))),
    )!

  const plain = night(0, 239.9)
  const low = night(3, 200)
  const shown = night(7, 139.9)

  // After the title come the spec that the row names, the package's price, its nights, and the
  // spec to be booked. Where low is listed first, taking the first variant would book the wrong
  // one.
  test.each([
    ['the plain rate', 0, 239.9, [plain, shown], 0],
    ['the variant that the row names', 7, 139.9, [low, plain, shown], 7],
    ['the same without a plain rate', 7, 139.9, [low, shown], 7],
    ['one that no row names, by its price', undefined, 139.9, [low, plain, shown], 7],
    ['a package whose price no variant has', 0, 180, [low], 0],
    ['a package without nights', 0, 180, [], 0],
  ])('%s', (_, named, Price, nights, SpecsId) => {
    const room = roomCard(row({ SpecsId: named }, nights, { Price }))
    const [offer] = room.SetMeal
    const days = stay('2027-05-09', 1)
    for (const query of [
      formQuery(room, offer!, days),
      hotelPageQuery(room, offer!, days),
      listedRoomQuery(room, offer!, days, true),
    ]) {
      // formQuery leaves the spec out for the plain rate, which reads as 0 here.
      expect(Number(query.SpecsId ?? 0)).toBe(SpecsId)
      expect(inForm(query)).toMatchObject({ price: Price, order: { RoomId: '10', RatePlanId: '1' } })
    }
  })
})
