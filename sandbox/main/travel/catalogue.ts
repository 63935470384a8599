/*
 * Serves attraction tickets: lists and search, details, prices by day and month, and booking.
 * Products are not stored; `productOf` derives name, price and rules from an id made of the
 * attraction and a kind of ticket. The day helpers `priceOn`, `hasPassed` and `isSoldFor` are
 * shared by the calendars and by `CreateProduct`, so what is shown as bookable and what is
 * accepted follow the same rules. A booking becomes an order of the `travelOrder` kind.
 */
import type { Id } from '../../../src/services/envelope'
import type { TravellingPerson } from '../../../src/services/travel'
import type { TravelPackage } from '../../../src/services/travel/catalogue'
import { attractions, attractionTags, THEME_PARK } from '../../data/attractions'
import { cityNamed, kmFrom, plainCity } from '../../data/cities'
import { pageOf, picture, refuse, type Handlers } from '../../endpoint'
import { countWithin, placeOrder } from '../../purchase'
import { daysFrom, dayText, isWeekend, parseDay } from '../../time'
import { World } from '../../world'
import { travelOrder } from './orders'

const NOTICE = '可订今日票'
const REFUND = '未使用可随时申请全额退款；已取票或已入园的不可退改。'

/** The one row that is goods of the mall. */
const souvenir = {
  PoiID: 1,
  type: 2,
  PoiName: '英德红茶礼盒 250g',
  Image: picture('goods-1'),
  newprice: 168,
  oldprice: 227,
}

/**
 * An empty city means no filter and gives the attractions of all cities.
 */
const inCity = (city: string) => attractions.filter(one => !city || one.city === plainCity(city))
const attractionOf = (id: Id) => attractions.find(one => one.id === +id) ?? refuse('景点不存在或已下架')

/**
 * The last digit is the kind, the rest the attraction: 52 is attraction 5 as a group ticket, 20
 * cheaper and for at least 3 people, and 53 is its weekday ticket, 30 cheaper. Other digits give
 * the plain adult ticket at full price.
 */
function productOf(id: Id) {
  const attraction = attractionOf(Math.floor(+id / 10))
  const kind = +id % 10
  const group = kind === 2
  return {
    attraction,
    group,
    name: { 2: '三人同行实名套票', 3: '成人票（平日）' }[kind] ?? '成人票',
    least: group ? 3 : 1,
    price: attraction.price - ({ 2: 20, 3: 30 }[kind] ?? 0),
    weekdaysOnly: kind === 3,
  }
}

type Attraction = (typeof attractions)[number]
/**
 * The inverse of the split in `productOf`: attraction 12 has products 121 and 122, and a theme
 * park also 123, the weekday ticket.
 */
const productsOf = ({ id, tag }: Attraction) => (tag === THEME_PARK ? [1, 2, 3] : [1, 2]).map(kind => id * 10 + kind)
/**
 * Comes to the price less 30 for a theme park and less 20 elsewhere, before any weekend extra.
 */
const lowestPrice = (one: Attraction) => Math.min(...productsOf(one).map(id => productOf(id).price))

/**
 * The weekend extra is added after the discount: a group ticket for an attraction of 200 costs 180
 * on a weekday and 200 at the weekend.
 */
const priceOn = (id: string, day: Date) => productOf(id).price + (isWeekend(day) ? 20 : 0)
/**
 * Compares day texts rather than times, so today still counts as bookable late in the evening.
 */
const hasPassed = (world: World, day: Date) => dayText(day) < dayText(world.now())
/**
 * `ProductMoneyDay` looks at six days for this reason: with at most two weekend days among them,
 * four can still be shown for a weekday ticket.
 */
const isSoldFor = (id: string, day: Date) => !(productOf(id).weekdaysOnly && isWeekend(day))

/**
 * The price here has no weekend extra, as no day has been chosen yet.
 */
function packageOf(ProductId: number): TravelPackage {
  const { attraction, name, price } = productOf(ProductId)
  const block = {
    RoomDetail: [
      { Lable: '入园方式', Text: '凭短信验证码或身份证入园' },
      { Lable: '开放时间', Text: '09:00-21:30' },
    ],
    productDescription: '<p>含首道门票一张，不含园内自费项目。</p>',
    Refund: [{ Lable: '随时退', Text: REFUND }],
    RoomFacList: [{ Title: '园内设施', Text: ['停车场', '行李寄存', '母婴室'].map(RoomFac => ({ RoomFac })) }],
  }
  return {
    ProductId,
    type: 1,
    RoomID: ProductId,
    ProductName: name,
    BookAheadMin: NOTICE,
    VNPrice: price,
    imgs: [{ ImageUrl: attraction.image }],
    RoomDetailList: [block],
  }
}

/**
 * The form numbers its fields by position, so the second person arrives as `CName1`, `Mobile1` and
 * so on. The index must therefore be that of the sent array; filtering before the map would break
 * the names.
 */
function peopleOf(json: string): TravellingPerson[] {
  return JSON.parse(json || '[]').map((one: Record<string, string>, at: number) => ({
    CName: one[`CName${at}`],
    Mobile: one[`Mobile${at}`],
    Certificate_number: one[`Certificate_number${at}`],
  }))
}

export const travelCatalogue: Handlers = {
  'ZIV_Exhibition/HotProductPois': ({ Key }) => ({
    VipHomeCarouselList: inCity(Key)
      .slice(0, 3)
      .map(({ id, image }) => ({ PoiID: id, type: 1, img: image })),
  }),

  'ZIV_Exhibition/NewGitTour': ({ Page, PageSize }) => {
    const pushed = attractions.slice(0, 14).map(({ id, shop, image, price }) => ({
      PoiID: id,
      type: 1,
      PoiName: shop.name,
      Image: image,
      newprice: price,
      oldprice: price + 40,
    }))
    // `toSpliced` works on a copy and puts the souvenir fourth. It goes in before paging, so it
    // counts as a row and appears on one page instead of on all.
    return pageOf(pushed.toSpliced(3, 0, souvenir), Page, PageSize)
  },

  'ZIV_Exhibition/FindNeighPosition': ({
    city,
    City,
    PoiName,
    Tags,
    ProductType,
    longitude,
    latitude,
    Page,
    PageSize,
  }) => {
    // The city may come under either spelling. An empty `Tags` accepts any tag, and any
    // `ProductType` at all leaves out the city sights.
    const found = inCity(city || City).filter(
      ({ shop, tag }) =>
        shop.name.includes(PoiName.trim()) && (!Tags || tag === Tags) && (!ProductType || tag !== '城市观光'),
    )
    // Paging comes first, so distances and lowest prices are worked out just for the rows shown.
    // Nothing here sorts by distance.
    return pageOf(found, Page, PageSize).map(one => ({
      PoiID: one.id,
      type: 1,
      PoiName: one.shop.name,
      ImageUrl: one.image,
      Rate: one.id % 3 ? '4.5' : '5.0',
      distance: `${kmFrom(longitude, latitude, one)}km`,
      City: one.city,
      SettlementPrice: lowestPrice(one),
      Price: lowestPrice(one),
      ProductName: `${one.shop.name}门票`,
    }))
  },

  'ZIV_Exhibition/PerimeterPoiName': ({ PoiName, PageSize }) =>
    attractions
      .filter(({ shop }) => shop.name.includes(PoiName))
      .slice(0, +PageSize)
      .map(({ id, shop }) => ({ PoiID: id, type: 1, PoiName: shop.name })),

  'ZIV_Exhibition/PerimeterLabel': ({ City }) => {
    // An unknown city has no pinyin and gets an empty list instead of a refusal.
    const CityPinYin = cityNamed(City)?.pinyin
    return CityPinYin
      ? [{ CityImage: picture('banner-1'), CityPinYin, List: attractionTags.map(Label => ({ Label })) }]
      : []
  },

  'ZIV_Exhibition/PoiImage': ({ poiid }) => ({
    list: [{ Image: attractionOf(poiid).image }, { Image: picture('banner-2') }],
  }),

  'ZIV_Exhibition/NewPeripheralTourDetail': ({ poiid }) => {
    const attraction = attractionOf(poiid)
    const { id, shop, address, lat, lng, tag, image } = attraction
    // `Rate` follows the same rule as in the search list, so an attraction keeps its rating
    // between the two; a change belongs in both.
    return {
      PoiName: shop.name,
      Rate: id % 3 ? '4.5' : '5.0',
      CommentCount: id * 3,
      Address: address,
      Latitude: String(lat),
      Longitude: String(lng),
      Description: `<p>${shop.name}是当地最受欢迎的${tag}景点之一，建议游玩半天。</p><p><img src="${image}" alt=""></p>`,
      List: productsOf(attraction).map(packageOf),
    }
  },

  'ZIV_Exhibition/ProductMoneyDay': ({ ProductID, date }) =>
    daysFrom(parseDay(date), 6)
      .filter(day => isSoldFor(ProductID, day))
      .slice(0, 4)
      .map(day => ({
        year: day.getFullYear(),
        month: day.getMonth() + 1,
        day: day.getDate(),
        week: `周${'日一二三四五六'[day.getDay()]}`,
        price: priceOn(ProductID, day),
      })),

  'ZIV_Exhibition/ProductMoneyMonth': ({ ProductID }, { world }) =>
    [0, 1].map(ahead => {
      // Month 12 rolls over to January of the next year, so December needs no case of its own.
      const first = new Date(world.now().getFullYear(), world.now().getMonth() + ahead, 1)
      // Takes 31 days and drops those that ran into the next month, which leaves 30 for a month of
      // 30 days.
      const days = daysFrom(first, 31).filter(day => day.getMonth() === first.getMonth())
      // `week` is the weekday of the 1st, with 0 for Sunday. `past` is true for a day that can
      // still be booked and false for one that is over or not sold.
      return {
        year: first.getFullYear(),
        month: first.getMonth() + 1,
        week: first.getDay(),
        arr: days.map((day, key) => ({
          key,
          day: key + 1,
          past: !hasPassed(world, day) && isSoldFor(ProductID, day),
          price: priceOn(ProductID, day),
        })),
      }
    }),

  'ZIV_Exhibition/productDetails': ({ ProductID, CheckInDate }) => {
    const { attraction, group, name, least } = productOf(ProductID)
    // The flags go out as the texts 'true' and 'false', not as booleans. Group tickets need names
    // and papers because they are issued to named people.
    const asked = String(group)
    return {
      PoiName: attraction.shop.name,
      ProductName: name,
      RefundType: '随时退',
      RefundNote: REFUND,
      BookAheadMin: NOTICE,
      ProductDescription: '<p>门票仅限所选日期使用一次。</p><p>1.2 米以下儿童免票，须由成人陪同。</p>',
      MinNum: least,
      MaxNum: 9,
      PriceType: isWeekend(parseDay(CheckInDate)) ? 2 : 1,
      PeopleNum: group ? '-1' : '0',
      BoolCName: asked,
      BoolMobile: 'false',
      BoolCredential: asked,
      BoolEmail: asked,
      CredentialdyList: group
        ? [
            { item: '0', name: '身份证' },
            { item: '1', name: '护照' },
          ]
        : [],
    }
  },

  'ZIV_Exhibition/CreateProduct': (
    { ProductID, UseDate, Qunatity, CName, Mobile, email, Remark, Travelling_PeopleListString },
    call,
  ) => {
    const { attraction, name, least } = productOf(ProductID)
    const day = parseDay(UseDate)
    // Checked again here because the date comes from the request, whatever the calendars offered.
    if (hasPassed(call.world, day)) refuse('使用日期已过，请重新选择')
    if (!isSoldFor(ProductID, day)) refuse('该日期不可订')
    // The arguments are worked out before `placeOrder` runs, so a count outside `least` to 9 is
    // refused before there is an order. The price is fixed for the chosen day, weekend extra
    // included.
    const order = placeOrder(call, travelOrder, {
      shop: attraction.shop,
      product: name,
      image: attraction.image,
      price: priceOn(ProductID, day),
      count: countWithin(Qunatity, least, 9),
      contact: { name: CName, mobile: Mobile },
      remark: Remark,
      day,
      refundable: true,
      email,
      people: peopleOf(Travelling_PeopleListString),
    })
    // Gives the number rather than the id, since the travel order calls look orders up by number.
    return { PartnerOrderId: order.number }
  },
}
