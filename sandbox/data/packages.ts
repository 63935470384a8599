/*
 * Builds the ticket packages of the sample cities and, on demand, the products of each. The
 * packages are made once, as the module loads, and take their shop's id as their own. `productsOf`
 * derives five room offers from that id and the price alone, so no product is stored.
 */
import type { PackageProduct } from '../../src/services/ticketPackage'
import { picture } from '../endpoint'
import { sampleCities, spotIn } from './cities'
import { shopOf, shops } from './shops'

const names =
  '云溪山森林木屋 星湾乐园主题酒店 荔水古镇临河客栈 南沙游艇会酒店 白水寨山居 花都香草庄园 莲花山望江酒店 流溪河湖景度假村 帽峰山露营小镇 长洲岛江畔民宿'.split(
    ' ',
  )

/** The ticket packages: twelve in 广州, two in each other city. */
export const packages = sampleCities.flatMap((city, place) => {
  // Place 0 is the first city, with ten names beside two known shops. Ids step by 20 per city,
  // 1100 to 1109 and then 1120 and 1121, so more than twenty names in one city would run into the
  // next.
  const own = place ? [`${city.name}湖畔度假酒店`, `${city.name}山野温泉庄园`] : names
  const sellers = [
    ...(place ? [] : [shops.resort, shops.seaside]),
    ...own.map((name, index) => shopOf(1100 + place * 20 + index, name)),
  ]
  // The picture list has one entry for each of the first city's twelve sellers; a thirteenth would
  // find none. Prices wrap at 700: the second costs 518, the seventh 388 + 80.
  return sellers.map((shop, index) => ({
    ...spotIn(city, shop.id),
    id: shop.id,
    shop,
    city: city.name,
    address: `${city.name}市度假区环湖路${index + 6}号`,
    image: picture(`hotel-${[5, 9, 12, 4, 8, 10, 13, 14, 2, 11, 7, 6][index]}`),
    price: index ? 388 + ((index * 130) % 700) : 699,
  }))
})

export const PACKAGE_REFUND = '<p>入住前一天 18:00 前可免费取消，之后不可退改。</p>'

const rooms = [
  '山景大床房 + 双早 + 温泉',
  '海景双床房 + 三早 + 出海捕鱼',
  '亲子房 + 三早 + 乐园门票',
  '独栋汤屋 + 双早 + 晚餐',
  '豪华套房 + 双早 + 下午茶',
]

/** A product's id is its package's and its position. The first of each package asks for an identity number. */
export const productsOf = ({ id, price }: { id: number; price: number }): PackageProduct[] =>
  rooms.map((ProductName, index) => ({
    ProductPkId: id * 10 + index,
    ProductName,
    Images: [picture(`room-${index * 2 + 1}`), picture('bath-1')],
    BedTypeStr: index % 2 ? '双床' : '大床',
    BedSize: index % 2 ? '1.2米' : '1.8米',
    BreakfastStr: '含早餐',
    RefundTypeStr: '限时取消',
    Area: 38 + index * 8,
    RoomFac: [0, 3, 4, 6, 10],
    RoomFacStr: '空调、窗户、电视、独立卫生间、热水',
    ProductDescription: '<p>含一晚住宿及套餐所列项目，入住时在前台领取。</p>',
    Price: price + index * 100,
    OriginalPrice: price * 2 + index * 100,
    RecommendRatio: 15,
    BookAheadMin: index % 2,
    BookAheadDay: 1,
    BookAheadMinTimeStr: '18:00',
  }))
