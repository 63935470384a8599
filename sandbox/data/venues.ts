// What leisure venues sell. Their merchants edit these tables.
import type { Id } from '../../src/services/envelope'
import type { PeriodCardOrder } from '../../src/services/recreation/orders'
import type { PresellProduct } from '../../src/services/recreation/presell'
import type { PeriodCard, ProductPriceType } from '../../src/services/recreation/venues'
import type { FunProductFields } from '../../src/services/recreationOffice'
import { picture, refuse, yuan } from '../endpoint'
import type { Shop } from '../purchase'
import { addDays, daysBetween, daysFrom, dayText, isWeekend, isWithin, parseDay } from '../time'
import { table, World } from '../world'
import { cityNamed, sampleCities, spotIn, type Point } from './cities'
import { shopOf, shops } from './shops'

export interface Venue extends Shop, Point {
  city: string
  /** 1 sauna, 2 games and karaoke, 3 dining and fitness, 4 others. */
  kind: number
  address: string
  pictures: string[]
  description: string
  hotelId?: number
  opens?: string
  /** From its application. */
  area?: string
  idCard?: [string, string]
}

/** One of each kind for every city but the first: the phone may be near any of them. */
const elsewhere = [
  ['温泉会馆', 'bath-1'],
  ['星光KTV', 'venue-3'],
  ['私房菜馆', 'food-1'],
  ['手作工坊', 'lobby-2'],
] as const

/**
 * The look is a picture name, not yet a URL. A row without a city counts as 广州 when `venues` is
 * built.
 */
type VenueRow = [Shop, kind: number, look: string, city?: string]

/**
 * The order of rows is free where ids are written out, but those must stay below 763, where the
 * generated ones begin.
 */
const venueRows: VenueRow[] = [
  [shops.spa, 1, 'venue-1'],
  [shops.gym, 3, 'venue-2'],
  [shops.karaoke, 2, 'venue-3'],
  [shops.hotPot, 3, 'food-2'],
  [shops.lounge, 4, 'food-3'],
  [shops.resort, 1, 'pool-2'],
  [shopOf(751, '足韵养生会馆'), 1, 'bath-1'],
  [shopOf(752, '清风棋牌茶室'), 2, 'meeting-3'],
  [shopOf(753, '麦乐迪音乐空间'), 2, 'venue-3'],
  [shopOf(754, '蓝湾恒温泳馆'), 3, 'pool-1'],
  [shopOf(755, '陶然手作工坊'), 4, 'lobby-2'],
  [shopOf(761, '海岸汤泉'), 1, 'bath-2', '深圳'],
  [shopOf(762, '南山欢唱汇'), 2, 'venue-3', '深圳'],
  ...sampleCities.slice(1).flatMap(({ name: city }, place) =>
    elsewhere.map(([name, look], index): VenueRow => {
      // `place` counts from the second city, which gets 763 to 766, the third 767 to 770. The
      // position in `elsewhere` also gives the kind, so reordering that list changes both. Another
      // entry there renumbers the venues of later cities.
      const id = 763 + place * elsewhere.length + index
      return [shopOf(id, city + name), index + 1, look, city]
    }),
  ),
]

/**
 * The city of a row must be one that `cityNamed` finds, since the result is used unchecked. The
 * spa is recognised by object identity, which works because its row holds the very object from
 * `shops`; a copy would lose its link to hotel 1.
 */
export const venues = table<Venue[]>(() =>
  venueRows.map(([shop, kind, look, city = '广州']) => ({
    ...shop,
    ...spotIn(cityNamed(city)!, shop.id),
    city,
    kind,
    address: `${city}市滨江路${shop.id % 700}号`,
    pictures: [picture(look), picture('lobby-1')],
    description: `<p>${shop.name}全年营业，提供免费停车与茶点。</p><p><img src="${picture(look)}" alt=""></p>`,
    hotelId: shop === shops.spa ? 1 : undefined,
  })),
)

/**
 * Ids may arrive as text, hence the conversion. Text that is no number becomes NaN, which equals
 * no id, and so ends in the same refusal as an unknown venue.
 */
export const venueById = (world: World, id: Id) =>
  venues(world).find(one => one.id === +id) ?? refuse('商家不存在或已下架')

export interface VenueProduct {
  id: number
  venueId: number
  name: string
  pictures: string[]
  price: number
  marketPrice: number
  reward: number
  least: number
  /** 0 is no limit. */
  most: number
  stock: number
  sendable: boolean
  /** How long before its use it must be booked, and how long it may be used: minutes, or 0 without a limit. */
  ahead: number
  lasts: number
  onSale: boolean
  description: string
  refundNote: string
  prices: ProductPriceType[]
  /** 0 under review, 2 denied; approved when left out. */
  review?: 0 | 2
  /** What its merchant's form sent. */
  sent?: FunProductFields
}

/**
 * The position decides the special cases set in `venueProducts`: the second can be sent and earns
 * no reward, the fourth has no upper limit and no reward, the fifth has no prices. Reordering the
 * rows moves these cases to other products.
 */
const SPA_PRODUCTS: [string, number, string][] = [
  ['温泉门票 + 60 分钟精油按摩', 238, 'venue-1'],
  ['草本足浴礼盒', 68, 'bath-2'],
  ['夜场温泉门票', 98, 'pool-2'],
  ['双人汗蒸套餐', 168, 'bath-1'],
  ['私汤小院（暂停预订）', 588, 'pool-1'],
]
/**
 * Keyed by venue id. A venue that is missing here, other than the spa, gets the default product
 * priced from its id.
 */
const FIRST_PRODUCTS: Record<number, [string, number]> = { 722: ['私教体验课', 99], 723: ['中包欢唱 3 小时', 168] }

/** Counted from the world's first, so that a day keeps its number for a form that is open overnight. */
const dayNumber = (world: World, day: Date) => daysBetween(dayText(world.firstDay), dayText(day))

/** Sixty days in two price types, without the fourth day. */
const samplePrices = (world: World, today: Date, id: number, price: number): ProductPriceType[] =>
  ['标准票', '尊享票'].map((PriceName, type) => ({
    PriceName,
    ProductPriceItems: daysFrom(today, 60)
      .map(day => ({
        Id: id * 1000 + type * 100 + dayNumber(world, day),
        SaleDate: `${dayText(day)}T00:00:00`,
        Price: price + type * 50 + (isWeekend(day) ? 20 : 0),
      }))
      .toSpliced(3, 1),
  }))

export const venueProducts = table<VenueProduct[]>(world =>
  venues(world).flatMap(venue => {
    // The default price varies with the id: 751 leaves 4 when divided by 9, so that venue asks 58
    // + 40 = 98.
    const own = FIRST_PRODUCTS[venue.id] ?? (['单人体验套餐', 58 + (venue.id % 9) * 10] as const)
    // The spa's rows carry picture names that still need `picture`, while a venue's own pictures
    // have already been through it. The results must have one shape for the mapping below.
    const rows =
      venue.id === shops.spa.id
        ? SPA_PRODUCTS.map(([name, price, look]) => [name, price, picture(look)] as const)
        : [[...own, venue.pictures[0]!] as const]
    return rows.map(([name, price, image], index) => {
      // Venue 721 has products 7211 to 7215. An eleventh product would get 7221, which is the
      // first of venue 722.
      const id = venue.id * 10 + index + 1
      const product = {
        id,
        venueId: venue.id,
        name,
        pictures: [image],
        price,
        marketPrice: price + 60,
        reward: index % 2 ? 0 : 8,
        least: 1,
        most: index === 3 ? 0 : 6,
        stock: 100,
        sendable: index === 1,
        ahead: 120,
        lasts: 120,
        onSale: true,
        description: `<p>${name}一份，到店出示二维码即可使用。</p>`,
        refundNote: '<p>未使用可申请退款，商家审核后原路退回。</p>',
      }
      // Prices are the part that depends on the present day, so they are handed over as a function
      // of it and not as fixed values.
      return world.keepFresh(product, today => ({ prices: index === 4 ? [] : samplePrices(world, today, id, price) }))
    })
  }),
)

/**
 * Compares with undefined because 0 means under review: a plain test for falsy would put such a
 * product on sale.
 */
export const isSold = ({ onSale, review }: VenueProduct) => onSale && review === undefined

/**
 * Whole hours are shown as hours, anything else in minutes: 120 gives 2 小时, 90 gives 90 分钟. With 0
 * the text is empty.
 */
export function bookingNotice({ ahead }: VenueProduct) {
  const time = ahead % 60 ? `${ahead} 分钟` : `${ahead / 60} 小时`
  return ahead ? `请至少提前 ${time}预订` : ''
}

/**
 * Finds products that are off sale or under review too; a caller that must not sell those has to
 * ask `isSold`.
 */
export const venueProductById = (world: World, id: Id) =>
  venueProducts(world).find(one => one.id === +id) ?? refuse('商品已下架')

/**
 * What a presale does not store because it belongs to the venue, found through `MID`. Only
 * `Telephone` returns in `Presale`, as an optional value of its own.
 */
type VenueFacts = 'PoiName' | 'Address' | 'Latitude' | 'Longitude' | 'Telephone' | 'ActivityCoupons' | 'bMultiPrice'

export interface Presale extends Omit<PresellProduct, VenueFacts> {
  /** What an approval makes of `Status`. */
  wanted?: number
  /** Its venue's, when left out. */
  Telephone?: string
  /** 0 open, 1 closed, 2 under review, 3 denied. */
  Status: number
}

/** When a sample is sold, from some days after today to others, and when it is valid. */
export function saleDates(today: Date, first = -10, last = 20) {
  const on = (days: number, time = '23:59:59') => `${dayText(addDays(today, days)).replaceAll('-', '/')} ${time}`
  // A sale that starts in the future opens at ten, one already running at midnight. Validity
  // ignores both arguments, so a voucher whose sale ended yesterday can still be used for 120
  // days.
  return {
    SaleTime: on(first, first > 0 ? '10:00:00' : '00:00:00'),
    SaleEndTime: on(last),
    ValidStartTime: on(-10, '00:00:00'),
    ValidEndTime: on(120),
  }
}

export const presales = table<Presale[]>(world => {
  const presale = (
    pk_id: number,
    Product: string,
    look: string,
    Price: number,
    Inventory: number,
    own?: Partial<Presale>,
    sale: [first?: number, last?: number] = [],
  ): Presale => {
    // `own` is spread last, so a sample can replace any default, such as the spa as its venue. The
    // three rewards are 5, 2 and 1 percent of the price: 9.95, 3.98 and 1.99 for 199.
    const product = {
      pk_id,
      Product,
      HeadImg: picture(look),
      Price,
      OriginalPrice: Math.round(Price * 1.6),
      Inventory,
      Type: 1,
      FirstPrice: yuan(Price * 0.05),
      SecondPrice: yuan(Price * 0.02),
      ThirdPrice: yuan(Price * 0.01),
      bShowReward: pk_id % 2,
      ImgList: [picture(look), picture('lobby-2')].join(),
      Describe: `<p>${Product}一份</p><p>赠欢迎饮品两杯</p>`,
      ProductDescription: '<p>请至少提前一天预约；节假日可能需要补差价。</p>',
      Prices: [],
      StartTime: '09:00',
      EndTime: '21:00',
      MinBuy: 1,
      MaxBuy: 6,
      bDoubleBuy: 'False',
      bReservation: 1,
      MID: shops.spa.id,
      Status: 0,
      ...own,
    }
    // Left-out ends fall back to the defaults of `saleDates`: [3] runs from day 3 to day 20, an
    // empty list from day -10 to day 20.
    return world.keepFresh(product, today => saleDates(today, ...sale))
  }
  // Option ids are the presale's id and the position, so 40 to 43 for presale 4, and ten options
  // fit at most. In the samples the presale's own price is that of its cheapest option, and its
  // inventory is their sum: 6 + 0 + 3 + 3 = 12.
  const options = (id: number, rows: [string, number, number][]) =>
    rows.map(([vTitle, iPrice, iInventory], index) => ({ Id: id * 10 + index, vTitle, iPrice, iInventory }))
  return [
    presale(1, '江景餐厅双人自助晚餐', 'dining-1', 199, 86),
    presale(2, '云端双人下午茶', 'dining-2', 128, 40, { bReservation: 0, MinBuy: 2, bDoubleBuy: 'True' }),
    presale(3, '无边泳池亲子畅游票', 'pool-1', 88, 0),
    presale(4, '江景套房两晚通兑券', 'room-9', 1099, 12, {
      Prices: options(4, [
        ['平日两晚', 1099, 6],
        ['周末两晚', 1299, 0],
        ['平日两晚 含晚餐', 1399, 3],
        ['全年通兑', 1699, 3],
      ]),
    }),
    presale(5, '高空双人下午茶', 'food-3', 198, 30, { MID: shops.lounge.id }),
    presale(6, '温泉房通兑券', 'room-3', 499, 20, {
      MID: shops.resort.id,
      Prices: options(6, [['平日 含双早', 499, 20]]),
    }),
    presale(7, '鲜牛肉火锅套餐', 'food-2', 268, 50, {
      MID: shops.hotPot.id,
      bReservation: 0,
      Prices: options(7, [['四人餐', 268, 50]]),
    }),
    presale(8, '新春温泉家庭票', 'pool-2', 299, 100, { MID: shops.resort.id }, [3]),
    presale(9, '秋日赏枫午餐', 'food-1', 158, 9, { MID: shops.resort.id }, [-10, -1]),
  ]
})

/** What is promised for recommending one that sells for `price`. */
export const presaleReward = ({ Type, FirstPrice, Price }: Presale, price = Price) =>
  Type === 2 ? yuan((price * FirstPrice) / 100) : FirstPrice

/**
 * Looks at the sale period alone; `Status` and `Inventory` have to be checked apart.
 */
export const soldOn = ({ SaleTime, SaleEndTime }: Presale, day: string) =>
  isWithin([parseDay(SaleTime), parseDay(SaleEndTime)], parseDay(day))

export const presaleById = (world: World, id: Id) =>
  presales(world).find(one => one.pk_id === +id) ?? refuse('产品不存在或已下架')

export const WEEKEND_SUPPLEMENT = 60

/** `places` is the day's whole quota; reservations are counted against it. */
export const reservationDays = (world: World) =>
  presales(world)
    .filter(one => one.bReservation)
    .flatMap(({ pk_id }) =>
      daysFrom(world.now(), 60).map((day, index) => ({
        id: pk_id * 1000 + dayNumber(world, day),
        presaleId: pk_id,
        day: dayText(day),
        places: index % 9 === 5 ? 0 : 4,
        supplement: isWeekend(day) ? WEEKEND_SUPPLEMENT : 0,
      })),
    )

/**
 * The venue's name and phone numbers are left out, as `iFunId` leads to them. The kind of card and
 * its limits of use are typed as in an order.
 */
export interface CardOnSale
  extends
    Omit<PeriodCard, 'vFunName' | 'Phone' | 'ServiceTel'>,
    Pick<PeriodCardOrder, 'iCardType' | 'iTimes' | 'iUseTimeType'> {}

/**
 * Only type 1 is counted, with ten visits; the others have 0 there. The picture number is the
 * venue id less 720, which suits 721 to 723 but needs another rule for venues beyond the available
 * pictures. Ids follow the position, so new cards belong at the end.
 */
export const periodCards = table<CardOnSale[]>(() =>
  (
    [
      [721, '温泉 10 次卡', 1080, 1],
      [721, '温泉月卡', 699, 2],
      [721, '温泉半年卡', 2880, 4],
      [721, '温泉年卡', 4880, 5],
      [722, '健身季卡', 899, 3],
      [723, '欢唱月卡', 299, 2],
    ] as const
  ).map(([iFunId, vCardName, iPrice, iCardType], index) => ({
    Id: index + 1,
    iFunId,
    vCardName,
    iPrice,
    iCardType,
    iTimes: iCardType === 1 ? 10 : 0,
    iUseTimeType: iCardType === 1 ? 1 : 2,
    CardImages: [{ url: picture(`venue-${iFunId - 720}`) }],
    vDescription: '<p>仅限本人使用，到店出示期卡二维码。</p>',
    bShowReward: 1 - (index % 2),
    iFirstAwardAmount: 20,
  })),
)

/** A venue's gift coupons: travellers claim them once, and get them anew with each voucher that they pay for. */
export interface Activity {
  id: number
  venueId: number
  name: string
  amount: number
  threshold: number
  count: number
  /**
   * These are `pk_id`s of presales, not ids of venue products, which have four digits in the
   * samples.
   */
  productIds: number[]
  claimedBy: number[]
}

/**
 * The lists are created inside the function, so that `claimedBy` starts empty whenever it runs.
 * Even the cheapest option of presale 4, at 1099, is above the first activity's threshold of 1000.
 */
export const activities = table<Activity[]>(() => [
  {
    id: 11,
    venueId: shops.spa.id,
    name: '通兑券立减',
    amount: 100,
    threshold: 1000,
    count: 2,
    productIds: [4],
    claimedBy: [],
  },
  {
    id: 12,
    venueId: shops.spa.id,
    name: '美食尝鲜券',
    amount: 20,
    threshold: 300,
    count: 1,
    productIds: [1, 2],
    claimedBy: [],
  },
])
