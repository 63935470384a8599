/*
 * Serves the pages on which a traveller promotes hotels, venue products and vouchers through
 * posters and QR codes. `offers` brings products and vouchers into one shape, told apart by
 * ProductType 1 and 0, and the product requests work on that list. offerAsked leads from a request
 * to one offer and its link, so a poster, a code or a favourite needs an offer that is still
 * listed. Signing in is passed on to the account handlers, and the favourites are the one thing
 * this module stores itself.
 */
import type { Id } from '../../../src/services/envelope'
import { QrCodeClassify, SalesSort, type SalesProduct } from '../../../src/services/sales'
import { plainCity } from '../../data/cities'
import { isSold, presaleReward, presales, venueById, venueProducts, venues } from '../../data/venues'
import { done, refuse, type Area, type Call, type Fields, type Handlers } from '../../endpoint'
import { pageLink, posterPicture, qrPicture } from '../../qr'
import { traveller } from '../../users'
import { table, World } from '../../world'
import { account } from '../account'
import { hotelRow, merchantRow } from '../community/promotable'
import { hotelsIn } from '../hotel/search'
import { hotelById, hotelsOf } from '../hotel/stay'
import { saleLink } from '../recreation/venues'
import { productsSold, vouchersSold } from '../recreationOffice/products'
import { moneyOf } from '../wallet'

const favourites = table(() => new Set<string>())
/**
 * One set holds the favourites of all travellers, so the traveller is part of the key. So is the
 * type, because products and vouchers are found by id and type together: for traveller 5, voucher
 * 1 is '5 0 1' and product 1 is '5 1 1'.
 */
const favouriteKey = (call: Call, type: Id, id: Id) => `${traveller(call).id} ${type} ${id}`

/** Vouchers and the venues' own products, the newest first. */
const offers = (world: World) =>
  [
    ...venueProducts(world)
      .filter(isSold)
      .map(({ id, venueId, name, pictures, price, reward }) => ({
        pk_id: id,
        FunId: venueId,
        ProductType: 1,
        HeadImg: pictures[0] ?? '',
        Product: name,
        Price: price,
        UserReward: reward,
        SaldNum: productsSold(world, id),
      })),
    ...presales(world)
      .filter(one => !one.Status)
      .map(one => ({
        pk_id: one.pk_id,
        FunId: +one.MID,
        ProductType: 0,
        HeadImg: one.HeadImg,
        Product: one.Product,
        Price: one.Price,
        UserReward: presaleReward(one),
        SaldNum: vouchersSold(world, one.pk_id),
      })),
  ].toReversed()

/**
 * Looks for id and type together, as an id alone does not say which sort is meant. A voucher with
 * a Status other than 0 is missing from offers and is therefore refused.
 */
function offerAsked(call: Call, { iProductId, iProductType }: Fields<'HotelSalesManage/PromotionPoster'>) {
  traveller(call)
  const offer =
    offers(call.world).find(one => one.pk_id === +iProductId && one.ProductType === +iProductType) ??
    refuse('产品不存在或已下架')
  // A product's page needs the venue's id besides its own; a voucher's page takes the voucher's id
  // alone.
  const link = offer.ProductType
    ? saleLink(call, 'details', { id: offer.FunId, productId: offer.pk_id })
    : saleLink(call, 'presell-details', { id: offer.pk_id })
  return { ...offer, link }
}

const ranks: Record<string, (row: SalesProduct) => number> = {
  [SalesSort.reward]: row => row.UserReward,
  [SalesSort.sold]: row => row.SaldNum,
}

const handlers: Handlers = {
  'HotelSalesManage/SendVerificationCode': account['Base/SendVerificationCode'],

  'HotelSalesManage/Login': (fields, call) => account['Person/Login']!(fields as Fields<'Person/Login'>, call),

  'HotelSalesManage/GetMember': (_, call) => moneyOf(call.world, traveller(call).id),

  'HotelSalesManage/FindNeighFun': ({ City, PoiName, PageSize }, call) => {
    traveller(call)
    return venues(call.world)
      .filter(one => (!City || one.city === plainCity(City)) && one.name.includes(PoiName.trim()))
      .slice(0, +PageSize)
      .map(merchantRow)
  },

  'HotelSalesManage/Select': ({ City, keywords, PageSize }, call) => {
    traveller(call)
    // Without a City the search covers all hotels. Names are matched before the cut, so PageSize
    // limits the hits and not the hotels looked at.
    return (City ? hotelsIn(call.world, City) : hotelsOf(call.world))
      .filter(one => one.name.includes(keywords.trim()))
      .slice(0, +PageSize)
      .map(one => hotelRow(call.world, one))
  },

  'HotelSalesManage/GetBindShop': ({ iFunId, iHotelId }, call) => {
    traveller(call)
    // A venue wins if both ids are sent. Either way the answer is a list of one row.
    return iFunId
      ? [merchantRow(venueById(call.world, iFunId))]
      : [hotelRow(call.world, hotelById(iHotelId, call.world))]
  },

  'HotelSalesManage/GetProducts': ({ iFunId, SortType, vSearchValue }, call) => {
    traveller(call)
    // A sort without a rank gives 0 for each row. The sort is stable, so such a list stays in the
    // order of offers, newest first.
    const rank = ranks[SortType] ?? (() => 0)
    // The favourites filter has to follow the map, since bFavorite is set there. Under other sorts
    // it lets each row through.
    return offers(call.world)
      .filter(one => one.FunId === +iFunId && one.Product.includes(vSearchValue.trim()))
      .map(one => ({
        ...one,
        bFavorite: Number(favourites(call.world).has(favouriteKey(call, one.ProductType, one.pk_id))),
      }))
      .filter(one => one.bFavorite || +SortType !== SalesSort.favourites)
      .sort((a, b) => rank(b) - rank(a))
  },

  'HotelSalesManage/AddFunProductFavoritesAsync': (fields, call) => {
    const { ProductType, pk_id } = offerAsked(call, fields)
    // The key is built from the offer found and not from the text sent, so '01' and '1' mean the
    // same favourite. Adding twice or deleting what is absent changes nothing.
    favourites(call.world)[+fields.iState ? 'add' : 'delete'](favouriteKey(call, ProductType, pk_id))
    return done('操作成功')
  },

  'HotelSalesManage/PromotionPoster': (fields, call) => {
    const { Product, Price, FunId, link } = offerAsked(call, fields)
    return {
      PromotionPosterImgUrl: posterPicture(Product, `￥${Price}`, link),
      ProductName: Product,
      FunId,
      FunName: venueById(call.world, FunId).name,
    }
  },

  'HotelSalesManage/GetProductQRCode': (fields, call) => ({ ProductQRCode: qrPicture(offerAsked(call, fields).link) }),

  'HotelSalesManage/GetHotelQrCode': ({ HotelId }, call) => {
    // fk_share_id carries the id of the traveller who asked, which ties the opened page to the one
    // who shared it.
    const { id, name, landmark } = hotelById(HotelId, call.world)
    const link = pageLink(call, 'pages/main/hotel/details', { id, fk_share_id: traveller(call).id })
    return { HotelImgUrl: posterPicture(name, `邻近${landmark}，好房等你来住`, link) }
  },

  'HotelSalesManage/CreateQrCode': ({ HotelId, QrCodeClassify: kind, QrCodeString }, call) => {
    const sharer = traveller(call).id
    // Link and staff codes return before the hotel is looked up, because they need no HotelId. The
    // text of a link is encoded as it was sent, and an empty one is refused.
    if (+kind === QrCodeClassify.link) return qrPicture(QrCodeString || refuse('请输入链接'))
    if (+kind === QrCodeClassify.staff)
      return qrPicture(pageLink(call, 'pages/tabBar/home/index', { fk_user_id: sharer }))
    const { id, name } = hotelById(HotelId, call.world)
    // A kind other than link, staff or deposit ends in the membership card. Its link names the
    // sharer under two keys.
    return +kind === QrCodeClassify.deposit
      ? posterPicture(
          name,
          '扫码支付押金',
          pageLink(call, 'pages/main/hotel/guarantee-money', { id, fk_user_id: sharer }),
        )
      : posterPicture(
          name,
          '扫码领取会员卡',
          pageLink(call, 'pages/main/hotel/details', { vipshow: 1, id, fk_share_id: sharer, iShareUserId: sharer }),
        )
  },
}

export const sales: Area = { handlers: [handlers] }
