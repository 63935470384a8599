/*
 * Serves the venue pages: lists and banners, venue and product details, reviews, posters,
 * membership cards and the placing of orders. Reading calls narrow the venues by city and kind,
 * then shape them with the products currently sold, so an unsold product drops out of lists and
 * prices together. Placing an order starts from a price id alone, finds the product and day behind
 * it, checks date, count and stock, and only then takes the stock. Adding a review updates both
 * the order and the review table that the comment list reads.
 */
import type { Id } from '../../../src/services/envelope'
import type { RecreationProduct, VenueReview } from '../../../src/services/recreation/venues'
import { kmFrom, plainCity } from '../../data/cities'
import { shops } from '../../data/shops'
import {
  bookingNotice,
  isSold,
  periodCards,
  presaleById,
  venueById,
  venueProductById,
  venueProducts,
  venues,
  type Venue,
  type VenueProduct,
} from '../../data/venues'
import { done, pageOf, picture, refuse, type Call, type Handlers } from '../../endpoint'
import { myOrder } from '../../orders'
import { countWithin, placeOrder, reviewCheck } from '../../purchase'
import { pageLink, posterPicture, qrPicture } from '../../qr'
import { addDays, dayText, timeText } from '../../time'
import { traveller, visitor } from '../../users'
import { table, World } from '../../world'
import { homeOf } from '../hotel/catalogue'
import { addresses } from '../profile'
import { venueOrder } from './venueOrders'

const PLATFORM_PHONE = '400-800-1234'

/**
 * Kept per world with the newest first: the samples are 3, 8 and 13 days old, and new reviews are
 * put in front to hold that order.
 */
export const venueReviews = table<(VenueReview & { id: number; venueId: number; product: string })[]>(world =>
  ['环境干净，师傅手法很好。', '周末人有点多，建议提前预约。', '带家人来的，都很满意，下次还来。'].map(
    (comment, index) => ({
      id: index + 1,
      product: '温泉门票 + 60 分钟精油按摩',
      venueId: shops.spa.id,
      headimgurl: picture(`avatar-${index + 1}`),
      realname: ['阿杰', '小满', '苏苏'][index]!,
      Rate: index === 1 ? '4.5' : '5.0',
      comment,
      Image: index ? [] : [picture('venue-1'), picture('pool-2')],
      createTime: timeText(addDays(world.now(), -3 - index * 5)),
      Reply: index === 1 ? '感谢建议，我们已增加周末场次。' : '',
    }),
  ),
)

const productsOf = (world: World, venue: Venue) =>
  venueProducts(world).filter(one => one.venueId === venue.id && isSold(one))
/**
 * Sorting in place is harmless to the product table because the filter has already made a new
 * array. A venue with nothing on sale gives undefined, which callers have to allow for.
 */
const cheapest = (world: World, venue: Venue) => productsOf(world, venue).sort((a, b) => a.price - b.price)[0]
/**
 * Follows from the venue's id, odd or even, and not from its reviews, so a new review leaves it
 * unchanged.
 */
const rateOf = (venue: Venue) => (venue.id % 2 ? '4.5' : '5.0')

/**
 * An empty city, or a kind that is empty or '0', means no filter, as both turn into a falsy value.
 * The asked city goes through plainCity before it is compared.
 */
const listed = (world: World, city: string, kind: string) =>
  venues(world).filter(one => (!city || one.city === plainCity(city)) && (!+kind || one.kind === +kind))

/**
 * Facilities and the refund label are the same for any product; a reward of 0 turns the reward
 * mark off.
 */
const productRow = (one: VenueProduct): RecreationProduct => ({
  ProductId: one.id,
  ProductName: one.name,
  HeadImg: one.pictures[0] ?? '',
  VNPrice: one.price,
  MarketPrice: one.marketPrice,
  bShowReward: one.reward ? 1 : 0,
  first_cash: one.reward,
  imgs: one.pictures.map(ImageUrl => ({ ImageUrl })),
  ProductDetailList: [
    {
      productDescription: one.description,
      Refund: [{ Lable: '随时退', Text: '未使用可申请退款' }],
      RoomFacList: [{ Title: '店内设施', Text: ['停车场', '储物柜', '休息区'].map(RoomFac => ({ RoomFac })) }],
    },
  ],
})

/** Whoever asks for a code is credited with what it sells. */
export const saleLink = (call: Call, page: string, query: Record<string, Id>) =>
  pageLink(call, `pages/recreation/${page}/index`, { ...query, fk_scan_user_id: visitor(call)?.id ?? 0 })

/**
 * Query values arrive as text, hence the many unary pluses: '0' is a truthy string, but +'0' is
 * false in a test.
 */
export const venueCatalogue: Handlers = {
  'Tour/SetHome': ({ HotelId }, { world }) => homeOf(world, HotelId),

  'Fun/FunImage': ({ Key, type, Class, Page, PageSize }, { world }) => {
    const shown = listed(world, Key, Class)
    // Repeats are fine here, since indexOf finds a city's first place. For venues A1, B1, A2 the
    // reversed list is A2, B1, A1, and the stable sort makes it A2, A1, B1. toReversed copies, so
    // shown keeps its order.
    const cities = shown.map(one => one.city)
    // City by city, each from its end, since the banners show its beginning.
    const picks = shown.toReversed().sort((a, b) => cities.indexOf(a.city) - cities.indexOf(b.city))
    // Type 0 pages through the first three venues only; another number pages through the whole
    // regrouped list.
    return {
      VipHomeCarouselList: pageOf(+type ? picks : shown.slice(0, 3), Page, PageSize).map(one => ({
        PoiID: one.id,
        PoiName: one.name,
        img: one.pictures[0]!,
        Price: cheapest(world, one)?.price,
      })),
    }
  },

  'Fun/FindNeighFun': ({ PoiName, City, Class, longitude, latitude, Page, PageSize }, { world }) =>
    pageOf(
      listed(world, City, Class).filter(one => one.name.includes(PoiName.trim())),
      Page,
      PageSize,
    ).map(one => ({
      PoiID: one.id,
      type: 2,
      PoiName: one.name,
      ImageUrl: one.pictures[0] ?? '',
      Rate: rateOf(one),
      distance: `${kmFrom(longitude, latitude, one)}km`,
      Price: cheapest(world, one)?.price ?? 0,
      ProductName: cheapest(world, one)?.name ?? '',
    })),

  'Fun/PerimeterPoiName': ({ PoiName, PageSize }, { world }) =>
    venues(world)
      .filter(one => one.name.includes(PoiName))
      .slice(0, +PageSize)
      .map(one => ({ PoiID: one.id, PoiName: one.name, type: 2 })),

  'Fun/NewPeripheralFunDetail': ({ poiid }, { world }) => {
    // The group codes below depend on the venue having a hotel; without one the array is empty.
    const venue = venueById(world, poiid)
    return {
      PoiID: venue.id,
      PoiName: venue.name,
      Address: venue.address,
      Latitude: String(venue.lat),
      Longitude: String(venue.lng),
      Rate: rateOf(venue),
      Description: venue.description,
      HotelId: venue.hotelId,
      qrCodeImdArray: venue.hotelId ? [1, 2].map(group => qrPicture(`${venue.name} 粉丝${group}群`)) : [],
      List: productsOf(world, venue).map(productRow),
    }
  },

  'Fun/PoiImage': ({ poiid }, { world }) => venueById(world, poiid).pictures.map(Image => ({ Image })),

  'Fun/SelectProductComment': ({ poiid, NotImage, Page, PageSize }, { world }) =>
    pageOf(
      venueReviews(world).filter(one => one.venueId === +poiid && (NotImage !== '1' || one.Image.length)),
      Page,
      PageSize,
    ),

  'Fun/AddComment': ({ order_on, StartGrade, comment, imageurl }, call) => {
    const order = myOrder(call, venueOrder, { number: order_on })
    // 3 is the used state of venue orders. The check comes before any write, so a refused review
    // leaves neither a mark on the order nor an entry in the table.
    const { success, Message } = reviewCheck(order, 3)
    if (!success) refuse(Message!)
    order.details.reviewed = true
    const { nickname, avatar } = traveller(call)
    // Splitting an empty image text gives one empty string; filtering it out keeps Image empty,
    // which the pictures-only filter of the comment list relies on. A grade of '5' is stored as
    // '5.0', like the samples.
    venueReviews(call.world).unshift({
      id: call.world.nextId(),
      product: order.details.product,
      venueId: order.details.shop.id,
      headimgurl: avatar,
      realname: nickname,
      Rate: (+StartGrade).toFixed(1),
      comment,
      Image: imageurl.split(',').filter(Boolean),
      createTime: timeText(call.world.now()),
    })
    return done('评价成功')
  },

  'Fun/GetFunProduct': ({ fun_product_id, bIncludePrice }, call) => {
    // An unsold product still opens, but with no prices to choose from. Its booking notice is the
    // same text that AddFunOrderAsync refuses with when the order comes too late.
    const product = venueProductById(call.world, fun_product_id)
    const venue = venueById(call.world, product.venueId)
    return {
      PoiName: venue.name,
      ProductName: product.name,
      ProductPrices: bIncludePrice === 'false' || !isSold(product) ? [] : product.prices,
      MinNum: product.least,
      MaxNum: product.most,
      IsSend: product.sendable,
      AddressId: addresses(call.world).find(one => one.owner === visitor(call)?.id)?.pk_id,
      BookAheadMin: bookingNotice(product),
      ServiceTel: venue.phone,
      PlatformTel: PLATFORM_PHONE,
      ProductDescription: product.description,
      RefundNote: product.refundNote,
    }
  },

  'Fun/AddFunOrderAsync': ({ PriceId, contact_name, contact_mobile, num, remark, address, iShareUserId }, call) => {
    // Looks through all price types of a product for the item. Ids are compared as numbers, so
    // text and number forms match.
    const itemOf = ({ prices }: VenueProduct) =>
      prices.flatMap(type => type.ProductPriceItems).find(item => +item.Id === +PriceId)
    // Products not on sale are skipped, so an old price id of theirs is refused as well.
    const product = venueProducts(call.world).find(one => isSold(one) && itemOf(one)) ?? refuse('所选日期未销售')
    // The item cannot be missing here, as the product was picked by having it.
    const { SaleDate, Price } = itemOf(product)!
    const now = call.world.now()
    if (SaleDate.slice(0, 10) < dayText(now)) refuse('所选日期已过')
    // The lead time is in minutes and the comparison is by day. With 120 minutes at 23:00 the
    // earliest moment is 01:00 tomorrow, so today is refused; at 21:00 it would still pass.
    if (SaleDate.slice(0, 10) < dayText(new Date(+now + product.ahead * 60_000))) refuse(bookingNotice(product))
    // A most of 0 means no upper limit, which Infinity expresses.
    const count = countWithin(num, product.least, product.most || Infinity)
    if (count > product.stock) refuse('库存不足')
    // Taken after the checks above, so a refusal there leaves the stock as it was. Ordering
    // exactly what is left passes and brings it to 0.
    product.stock -= count
    // Name, picture and price are written into the order, so later changes to those product fields
    // do not alter what was bought.
    const details = {
      shop: venueById(call.world, product.venueId),
      productId: product.id,
      product: product.name,
      image: product.pictures[0] ?? '',
      price: Price,
      count,
      contact: { name: contact_name, mobile: contact_mobile },
      remark,
      address,
      day: SaleDate.slice(0, 10),
    }
    // The reward is per piece: 10 for each of 3 pieces makes 30.
    const order = placeOrder(call, venueOrder, details, { sharer: +iShareUserId, reward: product.reward * count })
    // The undo for the stock taken above. It has to add the same count to the same product, both
    // of which it holds on to from this call.
    order.release = () => void (product.stock += count)
    return order.id
  },

  'Fun/PromotionPoster': ({ iProductId, iProductType }, call) => {
    // Type 0 or empty means a presale product; any other number means a venue product. The ids
    // come from separate tables, so the type decides which one is searched.
    if (!+iProductType) {
      const { Product, Price } = presaleById(call.world, iProductId)
      return {
        PromotionPosterImgUrl: posterPicture(
          Product,
          `￥${Price}`,
          saleLink(call, 'presell-details', { id: iProductId }),
        ),
      }
    }
    // The details page is opened by venue, so the link carries the venue's id along with the
    // product's.
    const { name, price, venueId } = venueProductById(call.world, iProductId)
    return {
      PromotionPosterImgUrl: posterPicture(
        name,
        `￥${price}起`,
        saleLink(call, 'details', { id: venueId, productId: iProductId }),
      ),
    }
  },

  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardsAsync': ({ iFunId, vCardName }, { world }) => {
    // The venue's name and phone are added to copies of its cards, leaving the card table
    // unchanged. An empty card name matches all cards of the venue.
    const { name, phone } = venueById(world, iFunId)
    return periodCards(world)
      .filter(one => +one.iFunId === +iFunId && one.vCardName.includes(vCardName))
      .map(one => ({ ...one, vFunName: name, Phone: phone, ServiceTel: PLATFORM_PHONE }))
  },

  'LimitedTimeMembershipCard/GetLimitedTimeMembershipCardQrCode': ({ iFunId, Id }, call) =>
    qrPicture(
      pageLink(call, 'pages/recreation/card-generate/index', { id: Id, iFunId, fk_user_id: visitor(call)?.id ?? 0 }),
    ),
}
