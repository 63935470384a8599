/*
 * Sells hotel-and-ticket packages: search, product details, a price calendar and booking. A
 * product id carries its package and its place in that package, and `productOf` takes it apart for
 * the calendar and for orders alike. `calendarOf` is the one source of prices and stock, so a
 * booking is checked against the same nights the guest was shown. Booked rooms are counted per
 * world in `taken`, which the calendar subtracts and an order fills or gives back.
 */
import type { Id } from '../../../src/services/envelope'
import type { PackageCalendar, PackageCalendarDay, PackageProduct } from '../../../src/services/ticketPackage'
import { plainCity } from '../../data/cities'
import { PACKAGE_REFUND, packages, productsOf } from '../../data/packages'
import { pageOf, picture, refuse, total, type Handlers } from '../../endpoint'
import { countWithin, placeOrder } from '../../purchase'
import { daysFrom, dayText, parseDay } from '../../time'
import { table, World } from '../../world'
import { ticketPackageOrder } from './orders'

/**
 * `+id` lets text and numbers both match; text that is no number becomes NaN, equals no id and is
 * refused.
 */
const packageOf = (id: Id) => packages.find(one => one.id === +id) ?? refuse('套票不存在或已下架')

/**
 * The last digit is the index in `productsOf`, the rest is the package id: 73 is package 7, index
 * 3. Index 0 is the product that needs an identity number.
 */
function productOf(id: string) {
  const offer = packageOf(Math.floor(+id / 10))
  return { offer, product: productsOf(offer)[+id % 10] ?? refuse('产品不存在'), needsCard: +id % 10 === 0 }
}

/** Rooms that are taken, by product and night. */
const taken = table(() => new Map<string, number>())

/**
 * From today to the end of next month. The fourth night is sold out, and the fifth has one room. The last product of each
 * package leaves out the 1st.
 */
function calendarOf(world: World, id: string): PackageCalendarDay[] {
  const { Price } = productOf(id).product
  const now = world.now()
  // An exclusive end: the first day of the month after next. Date rolls the year over by itself,
  // so December leads to the 1st of February.
  const end = new Date(now.getFullYear(), now.getMonth() + 2, 1)
  // 62 days cover two months of 31 days; the filter cuts off whatever lies beyond `end`.
  return daysFrom(now, 62)
    .filter(day => day < end && !(+id % 10 === 4 && day.getDate() === 1))
    .map((day, index) => {
      const StockDate = `${dayText(day)}T00:00:00`
      // `index` counts from 0 after the filter, so 3 is the fourth night. `??` matters: with `||`
      // the sold-out 0 would turn into 6. An ordinary night with 2 rooms taken shows 6 - 2 = 4.
      // The key must be built just as in `PlaceOrder`, or bookings would not lower the stock.
      const Stock = ({ 3: 0, 4: 1 }[index] ?? 6) - (taken(world).get(id + StockDate) ?? 0)
      // Sunday's 0 becomes 7 in `WeekNum`. Friday and Saturday nights cost 100.1 more, the 1st of
      // a month 30 more, and both can add up: a base of 500 on a Saturday the 1st gives 630.1.
      return {
        StockDate,
        DayNum: day.getDate(),
        WeekNum: day.getDay() || 7,
        Stock,
        Price: Price + (day.getDay() >= 5 ? 100.1 : 0) + (day.getDate() === 1 ? 30 : 0),
        ProductId: +id,
        MinNum: 1,
        MaxNum: 5,
        MinNight: 1,
        MaxNight: 4,
      }
    })
}

export const packageCatalogue: Handlers = {
  'ZIV_TouristTicket/HomePage': ({ City, KeyWords, PageIndex, PageSize }) => {
    const local = packages.filter(one => one.city === plainCity(City))
    // The images ignore the search words, while the list is filtered by them; blank words match
    // every name. `SalesVolume` comes from the id so that it stays the same between calls: id 3
    // gives 2931 % 1600 = 1331.
    return {
      ImageList: local.slice(0, 3).map(({ id, image }) => ({ PoiPkId: id, ImageUrl: image })),
      PoiList: pageOf(
        local.filter(({ shop }) => shop.name.includes(KeyWords.trim())),
        PageIndex,
        PageSize,
      ).map(({ id, shop, image, price }) => ({
        PoiPkId: id,
        HeadImgUrl: image,
        PoiName: shop.name,
        AppMain: '住宿 + 早餐 + 景区门票，一价全含',
        SalePrice: price,
        OriginalPrice: price * 2,
        RecommendRatio: 15,
        SalesVolume: (id * 977) % 1600,
      })),
    }
  },

  'ZIV_TouristTicket/GetHotelProducts': ({ PoiPkId }) => {
    const offer = packageOf(PoiPkId)
    const { shop, image, address, lat, lng } = offer
    const products = productsOf(offer)
    // The set's price is that of its first product, so the list must not be empty. The second set
    // starts at index 4, hence a package needs at least five products.
    const meal = (SetMealName: string, ProductList: PackageProduct[]) => ({
      SetMealName,
      MealPrice: ProductList[0]!.Price,
      ProductList,
    })
    return {
      PoiName: shop.name,
      HotelName: shop.name,
      Description: '依山傍水的周末好去处，住宿与游玩一次订齐。',
      Images: [image, picture('pool-1')],
      Address: address,
      Phone: shop.phone,
      Latitude: lat,
      Longitude: lng,
      MinProduct: products[0],
      Meal: [meal('周末度假套票', products.slice(0, 4)), meal('尊享套票', products.slice(4))],
      RoomFacInt: [0, 1, 3, 4, 5, 6, 7, 10],
      Purchase: '<p>14:00 后入住，12:00 前退房；请携带入住人身份证件。</p>',
      Traffic: '<p>距市中心约 1 小时车程，酒店提供免费停车。</p>',
      Graphic: `<p><img src="${picture('lobby-1')}" alt="大堂"></p>`,
    }
  },

  'ZIV_TouristTicket/GetProductCalendarPrice': ({ ProductPkId }, { world }) => {
    const { offer, product, needsCard } = productOf(ProductPkId)
    const Data: PackageCalendar['Data'] = {}
    // Groups the days under a year-and-month label, made when its first day comes up. The unary
    // plus drops the leading zero, so month `03` is labelled 3.
    for (const day of calendarOf(world, ProductPkId))
      (Data[`${day.StockDate.slice(0, 4)}年${+day.StockDate.slice(5, 7)}月`] ??= []).push(day)
    return {
      Data,
      PoiName: offer.shop.name,
      RefundNote: PACKAGE_REFUND,
      RoomDetail: { ...product, RoomId: product.ProductPkId, NeedCredential: needsCard, CredentialType: 1 },
    }
  },

  'ZIV_TouristTicket/PlaceOrder': (
    { ProductId, CheckInTime, Quantity, NightQuantity, Name, Phone, Remarks, Certificate_Number, SaleUserId },
    call,
  ) => {
    const { offer, product, needsCard } = productOf(ProductId)
    // The same limits as `MaxNum` and `MaxNight` in the calendar; change them together.
    const [count, nights] = [countWithin(Quantity, 1, 5, '间'), countWithin(NightQuantity, 1, 4, '晚')]
    // The nights slept, without the day of leaving: two nights from the 5th are the 5th and the
    // 6th.
    const wanted = daysFrom(parseDay(CheckInTime), nights).map(dayText)
    const stay = calendarOf(call.world, ProductId).filter(day => wanted.includes(day.StockDate.slice(0, 10)))
    // Nights in the past, after next month or left out of the calendar are missing from `stay`, so
    // a shorter list means the stay cannot be sold. Otherwise one night with too few rooms is
    // enough to refuse.
    if (stay.length < nights || stay.some(night => night.Stock < count)) refuse('库存不足')
    if (needsCard && !Certificate_Number) refuse('请填写身份证号')
    // One room for the whole stay; the number of rooms is kept apart in `count`.
    const price = total(stay, night => night.Price)
    const details = {
      shop: offer.shop,
      product: '周末度假套票',
      room: product.ProductName,
      image: offer.image,
      price,
      count,
      nights,
      checkIn: parseDay(CheckInTime),
      contact: { name: Name, mobile: Phone },
      remark: Remarks,
    }
    const promise = { sharer: +SaleUserId, reward: product.RecommendRatio * count }
    const order = placeOrder(call, ticketPackageOrder, details, promise)
    // Reads the current number again on each run, so bookings made in between are kept when rooms
    // are given back with a negative `rooms`.
    const take = (rooms: number) => {
      for (const { StockDate } of stay)
        taken(call.world).set(ProductId + StockDate, (taken(call.world).get(ProductId + StockDate) ?? 0) + rooms)
    }
    // Comes after `placeOrder`, so an order that is refused there takes no rooms.
    take(count)
    // Remembers this order's nights and count. It must run once at most, as a second run would
    // give the rooms back twice.
    order.release = () => take(-count)
    return { OrderId: order.id }
  },
}
