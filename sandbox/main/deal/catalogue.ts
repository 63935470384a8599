/*
 * Builds a set of deals for each site and answers the calls that browse them, describe one, price
 * its packages and order it. The deals sit in one table per world whose stock falls with an order
 * and rises again through that order's release. Ids carry the structure: deal 203 is the third of
 * site 2, and its packages are 2030 and 2031. An order has to name a package of the deal it is
 * for.
 */
import { cityNamed, kmFrom, spotIn } from '../../data/cities'
import { shops } from '../../data/shops'
import { pageCount, pageOf, picture, refuse, yuan, type Handlers } from '../../endpoint'
import { countWithin, placeOrder, type Shop } from '../../purchase'
import { addDays, dayText } from '../../time'
import { table, World } from '../../world'
import { dealOrder } from './orders'

/**
 * The ids must run from 1 without gaps, because they choose each site's slice of the offers.
 * Written after the spread, the id wins over one the city may bring.
 */
const sites = ['广州', '深圳', '成都'].map((name, index) => ({ ...cityNamed(name)!, id: index + 1 }))
/**
 * Ids 11 to 14 belong to no deal, so the goods lists of these cities are empty.
 */
const emptySites = ['重庆 ', '厦门', '长沙', '北京'].map((city, index) => ({ id: index + 11, city, is_hot: 0 }))

/**
 * Order matters. Site 1 takes all twelve, as deals 101 to 112; site 2 takes the fifth to eighth,
 * as 201 to 204, and site 3 the last four. An entry put in the middle would renumber the deals
 * after it and move the special cases tied to 103, 104 and 202 to other offers.
 */
const offers: [Shop, string, image: string, price: number][] = [
  [shops.dimSum, '招牌点心三件套', 'food-1', 19.9],
  [shops.hotPot, '双人鲜切套餐', 'food-2', 128],
  [shops.lounge, '英式下午茶', 'food-3', 158],
  [shops.oldTown, '游船 + 水乡午餐', 'sight-4', 88],
  [shops.tea, '酥饼礼盒（包邮）', 'goods-4', 69],
  [shops.spa, '单人温泉票', 'venue-1', 79],
  [shops.karaoke, '欢唱 3 小时', 'venue-3', 39.9],
  [shops.gym, '7 天体验卡', 'venue-2', 9.9],
  [shops.resort, '自助晚餐', 'dining-1', 99],
  [shops.park, '夜场双人票', 'sight-3', 199],
  [shops.tower, '观景咖啡套餐', 'sight-1', 68],
  [shops.seaside, '无边泳池畅游', 'pool-1', 58],
]

/** Where a shop's name would not suit another site, what it is called there. */
const namesElsewhere: Record<string, string> = {
  [shops.gym.name]: '跃动健身（南山店）',
  [shops.resort.name]: '青城溪谷温泉度假村',
  [shops.tower.name]: '锦江观景塔',
  [shops.seaside.name]: '湖畔听风度假酒店',
}

/** In the first site, deal 102 ends today, 103 is sold out, and 104 asks who comes and when, and has nine stores. */
const deals = table(() =>
  sites.flatMap(site =>
    offers.slice(site.id * 4 - 4, site.id > 1 ? site.id * 4 : undefined).map(([listed, name, look, price], index) => {
      // The id also yields the sales figure, so it is the same on every run: 101 × 7919 is 799819,
      // and the remainder by 3000 is 1819.
      const id = site.id * 100 + index + 1
      const nameHere = site.id > 1 && namesElsewhere[listed.name]
      // A renamed shop is a copy, which leaves the shared record with its own name. Other shops
      // stay the same object, and the comparison with shops.tea in the product info depends on
      // that.
      const shop = nameHere ? { ...listed, name: nameHere } : listed
      return {
        ...spotIn(site, id),
        id,
        site,
        shop,
        name: `${shop.name} ${name}`,
        image: picture(look),
        price,
        stock: id === 103 ? 0 : 50,
        sold: (id * 7919) % 3000,
      }
    }),
  ),
)

const dealOf = (world: World, id: string) => deals(world).find(one => one.id === +id) ?? refuse('商品不存在或已下架')

/** Deal 202 is sold in any number, which 0 says. */
const mostOf = (id: number) => (id === 202 ? 0 : 5)

/** Deal 202 has two of one name. */
const packagesOf = ({ id, price }: { id: number; price: number }) =>
  [
    { sub_title: '平日套餐', sale_price: price },
    { sub_title: '周末及节假日通用套餐', sale_price: yuan(price + 10) },
    ...(id === 202 ? [{ sub_title: '周末及节假日通用套餐', sale_price: yuan(price + 30) }] : []),
  ].map((one, index) => ({ ...one, sku_id: id * 10 + index, skukey: `sku-${id}-${index}` }))

/**
 * The last page is worked out from all the rows, so callers must pass the full list and not one
 * page of it.
 */
const paged = <Row>(rows: Row[], page: string, size: string) => ({
  data: { data: pageOf(rows, page, size), last_page: pageCount(rows, size) },
})

export const dealCatalogue: Handlers = {
  'Jutk/GetCitys': () => ({ data: [...sites.map(({ id, name }) => ({ id, city: name, is_hot: 1 })), ...emptySites] }),

  'Jutk/getCityId': ({ lon, lat }) => {
    // Sorts a copy by distance and takes the nearest. Sorting sites itself would change the order
    // in which cities are listed.
    const { id, name } = sites.toSorted((a, b) => kmFrom(lon, lat, a) - kmFrom(lon, lat, b))[0]!
    return { data: { id, city: name } }
  },

  'Jutk/GetLocalGoods': ({ lid, lon, lat, sort, page, pageSize }, { world }) => {
    const rows = deals(world)
      .filter(deal => deal.site.id === +lid)
      .map(deal => ({
        product_id: deal.id,
        face_img: deal.image,
        distance: kmFrom(lon, lat, deal),
        title: deal.name,
        sale_price: deal.price,
        origin_price: Math.round(deal.price * 2.2),
        sale_amount: deal.sold,
      }))
    // The rows were newly made by map, so sorting them in place leaves the table alone. Any other
    // sort value keeps the order of the offers.
    if (sort === 'location') rows.sort((a, b) => a.distance - b.distance)
    if (sort === 'sale') rows.sort((a, b) => b.sale_amount - a.sale_amount)
    return paged(rows, page, pageSize)
  },

  'Jutk/GetProductInfo': ({ pid }, { world }) => {
    const { id, shop, name, image, price, stock, sold } = dealOf(world, pid)
    const asks = Number(id === 104)
    return {
      data: {
        product_title: name,
        title: '限时特惠，到店出示短信即可使用。',
        loop_img: [{ url: image }, { url: picture('dining-2') }],
        face_img: image,
        booking_type: id % 3,
        channel_stock: stock,
        sale_amount: sold,
        end_time: `${dayText(addDays(world.now(), id === 102 ? 0 : 20))} 23:59:59`,
        origin_price: Math.round(price * 2.2),
        productkey: `deal-${id}`,
        single_min: 1,
        single_max: mostOf(id),
        order_show_id_card: asks,
        order_show_date: asks,
        // Only its gift box is mailed.
        booking_show_address: Number(shop === shops.tea),
      },
    }
  },

  'Jutk/GetProductPriceList': ({ pid }, { world }) => ({ data: packagesOf(dealOf(world, pid)) }),

  'Jutk/GetProductDetails': ({ pid }, { world }) => {
    const { name, image } = dealOf(world, pid)
    return {
      data: {
        content: `<h3>套餐详情</h3><p>${name}</p><p><img src="${image}" alt=""></p><h3>购买须知</h3><p>购买后 60 天内有效，不与店内其他优惠同享。</p>`,
      },
    }
  },

  'Jutk/GetStoreList': ({ pid, lon, lat, page, pageSize }, { world }) => {
    const { id, site, shop } = dealOf(world, pid)
    // Each character numbers one store, nine for deal 104 and two for the rest. The index also
    // spaces the street numbers, 18, 58, 98, and gives each store a different id for spotIn.
    const stores = [...'一二三四五六七八九'].slice(0, id === 104 ? 9 : 2).map((number, index) => {
      const spot = spotIn(site, id + index)
      return {
        name: `${shop.name}（${number}号店）`,
        address: `${site.name}市中山路${18 + index * 40}号`,
        distance: kmFrom(lon, lat, spot),
        latitude: spot.lat,
        longitude: spot.lng,
        phone_number: shop.phone,
      }
    })
    return paged(stores, page, pageSize)
  },

  'Jutk/CreateLLYOrder': (
    { product_id, sku_id, quantity, customerName, customerTel, idCard, address, travelDate },
    call,
  ) => {
    const deal = dealOf(call.world, product_id)
    // The price comes from the deal's own packages and not from the request. A sku_id of another
    // deal is not found among them and is refused.
    const { sale_price: price } = packagesOf(deal).find(one => one.sku_id === +sku_id) ?? refuse('套餐不存在')
    // A most of 0 means no limit, so it becomes Infinity and stock alone decides: deal 202 allows
    // 50 at first, deal 101 the smaller of 5 and 50. Deal 103 has no stock, and no count fits
    // between 1 and 0.
    const count = countWithin(quantity, 1, Math.min(mostOf(deal.id) || Infinity, deal.stock))
    const order = placeOrder(call, dealOrder, {
      shop: deal.shop,
      product: deal.name,
      image: deal.image,
      price,
      count,
      contact: { name: customerName, mobile: customerTel },
      idCard,
      address,
      day: travelDate,
    })
    // Stock is taken only once placeOrder has returned, so an order that fails there takes none.
    deal.stock -= count
    // The closure keeps this order's count, so a release gives back exactly what was taken.
    order.release = () => (deal.stock += count)
    return { OrderId: order.id, OrderNo: order.number }
  },
}
