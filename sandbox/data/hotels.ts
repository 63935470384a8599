/*
 * The hotel catalogue. Hotel 1, 广州云栖江畔酒店, is the showcase and has every special case. By `RoomId`:
 *   1010 雅致大床房      299.9 a night, 40 more on Fridays and Saturdays; 1011 is a second row of the same name
 *   1020 高级双床房      two packages in one row (1021)
 *   1030 豪华江景大床房  two specs; spec 1 must be booked a day ahead, for two nights
 *   1040 亲子家庭房      two nights at least (`MinDay`)
 *   1050 行政江景套房    a single room left
 *   1060 云顶复式套房    full, so `ManageUser/GetRoomDetail` refuses it
 *   1070 商务双床房      the seventh room, so behind the page's 查看更多; its spec 1 needs two rooms
 *   1080, 1090           last-minute: on sale at every hour; never on sale just now
 *   1100 (1101), 1110    special-price, the first with two packages
 *   1120, 1130           team rooms, from 5 and from 3 rooms
 *   1140, 1150, 1160     meeting rooms
 *   1170 星空影音房      three specs: the lists show spec 3, not the plain rate; no member price on Fridays and Saturdays
 *   1180 屋顶露台房      two specs, none of them plain
 *   1190 特惠影音房      special-price, shown at its spec 2, with a second package (1191) of three specs
 *   1200 今夜直降大床房  last-minute, without a plain rate
 * It sells three VIP cards and seven points offers (membership.ts). Hotel 2 sells cards too; hotel 3 has no cards,
 * points or reviews, and comes through an agent.
 */
import type { HotelScreenConditions } from '../../src/services/hotel/catalogue'
import { picture, yuan } from '../endpoint'
import { sampleCities, type Point, type SampleCity } from './cities'

/** How a room is sold, in the codes of an order's `Hoteltype`. */
export const Sale = { regular: 1, special: 2, team: 4, lastMinute: 5, meeting: 6 } as const
export type Sale = (typeof Sale)[keyof typeof Sale]

/** A price variant of a rate plan. */
export interface Variant {
  id: number
  name: string
  /** Added to the price of each night. */
  extra: number
  cancel: string
  minRooms?: number
  daysAhead?: number
  minNights?: number
}

/** What is sold: a room under one rate plan. Pages know it as `RoomId`. */
export interface Product {
  id: number
  ratePlanId: number
  hotel: Hotel
  room: Room
  breakfast: string
  /** Of a weekday night, or of a meeting's time slot. */
  price: number
  /** The first is the one at which the lists show it. The plain rate, if there is one, has id 0. */
  variants: [Variant, ...Variant[]]
}

/** The products of a room share its stock. */
export interface Room {
  sale: Sale
  name: string
  bed: string
  area: number
  /** With a window, when left out. */
  casement?: string
  pictures: [string, ...string[]]
  stock: number
  minRooms: number
  maxRooms: number
  minNights?: number
  /** Added on Fridays and Saturdays. */
  weekend: number
  /** Card holders pay the regular price on Fridays and Saturdays. */
  memberWeekdays?: boolean
  /** Listed once per product, not once with all of them as packages. */
  rowPerProduct?: boolean
  /** When a last-minute room is on sale, given the present hour. */
  window?: (hour: number) => [string, string]
  products: Product[]
  /** What the hotel has set: the first and last day on sale, and single days. */
  period?: [string, string]
  closed?: boolean
  days?: Record<string, { price?: number; stock?: number; closed?: boolean }>
}

export interface Hotel extends Point {
  id: number
  name: string
  city: SampleCity
  district: string
  street: string
  streetNum: string
  address: string
  landmark: string
  stars: number
  themes: string[]
  facilities: string[]
  pictures: [string, ...string[]]
  description: string
  telephone: string
  manager: { name: string; mobile: string }
  /** 0 is self-operated. */
  source: number
  guests: number
  /** What the holder of any of its cards pays, in percent; none when it sells no cards. */
  memberRate?: number
  /** What a referrer earns, in percent, once the hotel has a scheme of its own. */
  rewardRate?: number
  rooms: Room[]
}

const options = (names: string, first = 1) => names.split(' ').map((name, index) => ({ pk_id: first + index, name }))

export const screenConditions: HotelScreenConditions = {
  Sort: options('智能排序 距离优先 低价优先 高价优先 人气优先', 0),
  Star: options('二星/经济 三星/舒适 四星/高档 五星/豪华', 2),
  Theme: options('商务出行 亲子酒店 休闲度假 精品设计 特色民宿 江景海景 温泉酒店'),
  Facilities: options('免费WiFi 行李寄存 免费停车 餐厅 健身房 游泳池 会议室 洗衣房 接送机 儿童乐园'),
  Bed: options('大床 双床 大床+单人床 特大床'),
  Casement: options('有窗 部分有窗 无窗'),
  Breakfast: options('不含 含单早 含双早'),
}

// name, district, street, number, longitude, latitude, landmark, stars, price, picture, themes by their first character
const rowsByCity: Record<string, string> = {
  广州: `
    广州云栖江畔酒店 天河区 临江大道 68 113.3268 23.1152 珠江新城 5 299.9 1 江商亲
    广州榕荫里精品酒店 越秀区 北京路 182 113.2695 23.1221 北京路步行街 4 328 5 精休
    广州星桥商务酒店 天河区 体育西路 57 113.3213 23.1337 体育西路地铁站 3 219 15 商
    西关听雨小院 荔湾区 恩宁路 126 113.2392 23.1146 永庆坊 3 268 7 特精
    广州澜庭国际酒店 海珠区 阅江西路 218 113.3279 23.1061 广州塔 5 688 2 江商
    广州琶洲汇景酒店 海珠区 新港东路 630 113.3668 23.0982 广交会展馆 4 458 3 商
    白云山松间度假酒店 白云区 白云大道南 788 113.2846 23.1893 白云山 4 498 12 休亲
    从化溪谷温泉山庄 从化区 温泉东路 96 113.6491 23.6352 从化温泉 5 788 14 温休亲
    广州小象乐园亲子酒店 番禺区 汉溪大道东 366 113.3312 22.9936 汉溪长隆地铁站 4 528 4 亲休
    沙面榕光公馆 荔湾区 沙面南街 28 113.2446 23.1064 沙面岛 4 568 6 精江
    广州东站朗悦酒店 天河区 林和中路 136 113.3266 23.1472 广州东站 3 259.9 16 商
    东山红砖别院 越秀区 恤孤院路 19 113.2963 23.1193 东山口 3 358 8 特精
    广州云港翼栖酒店 花都区 迎宾大道 163 113.2655 23.4052 白云机场 4 318 15 商
    广州南站轻舟酒店 番禺区 石山大道南 21 113.2724 22.9897 广州南站 2 159 16 商
    广州越秀木棉湾酒店 越秀区 环市东路 352 113.2866 23.1378 淘金商圈 5 618 3 商亲
    南沙听潮海岸酒店 南沙区 海滨路 9 113.6098 22.7551 南沙天后宫 5 658 9 江休亲
    广州科学城知行酒店 黄埔区 科学大道 111 113.4502 23.1658 科学城 4 368 4 商
    江南西青柠旅居 海珠区 江南西路 83 113.2712 23.0957 江南西商圈 2 139.9 5 精
    上下九骑楼客栈 荔湾区 第十甫路 102 113.2451 23.1142 上下九步行街 2 168 7 特
    增城白水云舍 增城区 白水寨大道 36 113.7655 23.5878 白水寨 3 398 13 特休温
    广州天河北铂岸酒店 天河区 天河北路 468 113.3348 23.1415 天河体育中心 4 428 2 商精
    大学城拾光酒店 番禺区 大学城中环东路 208 113.4012 23.0571 广州大学城 3 199 6 精
    海珠湖畔芦汀酒店 海珠区 新滘中路 168 113.3236 23.0781 海珠湿地 4 388 13 休亲
    广州白云新城和颂酒店 白云区 云城东路 509 113.2738 23.1862 白云国际会议中心 4 348 1 商`,
  深圳: `
    深圳湾望潮酒店 南山区 后海滨路 3168 113.9412 22.5175 深圳湾公园 5 858 2 江商
    深圳福田云阶酒店 福田区 福华三路 116 114.0601 22.5338 会展中心 4 488 3 商
    大梅沙逐浪度假酒店 盐田区 盐梅路 96 114.3072 22.5953 大梅沙海滨公园 4 598 10 江休亲
    深圳罗湖栖木酒店 罗湖区 人民南路 2088 114.1188 22.5392 东门老街 3 269.9 15 商精`,
  北京: `
    北京槐序四合院 东城区 南锣鼓巷 87 116.4032 39.9371 南锣鼓巷 4 768 7 特精
    北京国贸晟庭酒店 朝阳区 建国路 91 116.4685 39.9088 国贸 5 988 1 商
    北京前门砚池酒店 西城区 煤市街 63 116.3951 39.8942 前门大街 3 398 5 精亲
    北京中关村学知酒店 海淀区 中关村大街 39 116.3172 39.9771 中关村 4 528 16 商`,
  上海: `
    上海外滩汀澜酒店 黄浦区 中山东二路 518 121.4985 31.2262 外滩 5 1088 4 江商
    上海梧桐里公馆 徐汇区 武康路 216 121.4402 31.2092 武康大楼 4 788 6 精
    上海虹桥远航酒店 闵行区 申虹路 666 121.3162 31.1985 虹桥火车站 4 429.9 15 商
    朱家角枕水人家 青浦区 北大街 158 121.0552 31.1108 朱家角古镇 3 338 8 特休`,
  杭州: `
    杭州西湖烟柳山房 西湖区 杨公堤 29 120.1342 30.2431 西湖 5 928 13 休精
    杭州运河橹声客栈 拱墅区 桥弄街 36 120.1385 30.3192 拱宸桥 3 318 8 特
    杭州钱江观澜酒店 上城区 富春路 298 120.2118 30.2472 钱江新城 4 498 2 江商
    龙井问茶山居 西湖区 满觉陇路 77 120.1295 30.2198 龙井村 4 658 12 特休亲`,
  成都: `
    成都宽巷竹影别院 青羊区 长顺上街 116 104.0562 30.6648 宽窄巷子 4 468 7 特精
    成都锦江蓉映酒店 锦江区 东大街 168 104.0838 30.6502 春熙路 5 698 3 商亲
    成都天府云杉酒店 武侯区 天府大道北段 1288 104.0688 30.5788 环球中心 3 249.9 16 商
    青城山雾隐温泉酒店 都江堰市 青城山路 268 103.5925 30.8968 青城山 5 828 14 温休`,
  三亚: `
    三亚亚龙湾椰语度假酒店 吉阳区 龙塘路 12 109.6412 18.2315 亚龙湾 5 1188 9 江休亲
    三亚海棠湾晴屿酒店 海棠区 海棠北路 88 109.7428 18.3452 海棠湾 5 1388 10 江休亲
    三亚湾落日海景酒店 天涯区 三亚湾路 196 109.4562 18.2798 椰梦长廊 4 458 11 江休
    大东海浪屿民宿 吉阳区 榆亚路 139 109.5248 18.2235 大东海 3 239.9 6 特江`,
  桂林: `
    桂林漓江叠翠酒店 秀峰区 滨江路 26 110.3005 25.2772 象鼻山 4 388 13 江休商
    阳朔遇龙河稻香山居 阳朔县 遇龙河路 58 110.4335 24.7762 遇龙河 4 568 12 特休亲
    阳朔西街月桂客栈 阳朔县 西街 73 110.4948 24.7748 阳朔西街 2 149 8 特`,
}

export const cycle = <T>(list: readonly T[], index: number) => list[index % list.length]!

const FREE_CANCEL = '入住当天18:00前可免费取消'

export const plainRate = (breakfast: string, cancel: string): Variant => ({
  id: 0,
  name: breakfast === '不含' ? '无早' : breakfast,
  extra: 0,
  cancel,
})

interface RoomPlan extends Partial<Omit<Room, 'name' | 'pictures' | 'products'>> {
  name: string
  look: string
  /** Over the hotel's lowest regular price. */
  extra: number
  /** Breakfast text and surcharge of each rate plan. */
  rates?: Record<string, number>
  cancel?: string
  /** Beside the plain rate. */
  variants?: Omit<Variant, 'id'>[]
  /** All of them, with the one that the lists show first. */
  allVariants?: Product['variants']
}

function regularRooms({ id, stars }: Hotel, step: number): RoomPlan[] {
  const view = id === 1 ? '江景' : cycle(['景观', '观景', '阳台'], id)
  const breakfast = { 含双早: 0 }
  const earlyBird = { name: '早订连住·含双早', extra: -40, cancel: '不可取消', daysAhead: 1, minNights: 2 }
  const pair = { name: '两间同行价', extra: -20, cancel: '', minRooms: 2 }
  const rooms: RoomPlan[] = [
    { name: '雅致大床房', look: `room-${1 + (id % 2)}`, extra: 0, rates: { 不含: 0, 含双早: 48 }, rowPerProduct: true },
    { name: '高级双床房', look: `room-${5 + (id % 2)}`, extra: step, bed: '双床', rates: { 含单早: 0, 含双早: 28 } },
    {
      name: `豪华${view}大床房`,
      look: `room-${3 + (id % 2)}`,
      extra: 3 * step,
      rates: breakfast,
      variants: [earlyBird],
    },
    { name: '亲子家庭房', look: 'room-8', extra: 5 * step, bed: '大床+单人床', area: 46, rates: breakfast, stock: 5 },
    { name: `行政${view}套房`, look: 'room-9', extra: 12 * step, bed: '特大床', area: 68, rates: breakfast, stock: 3 },
  ]
  if (id !== 1) return rooms.slice(0, Math.max(3, stars))
  rooms[3]!.minNights = 2
  rooms[4]!.stock = 1
  return [
    ...rooms,
    { name: '云顶复式套房', look: 'room-10', extra: 980, bed: '特大床', area: 110, rates: breakfast, stock: 0 },
    { name: '商务双床房', look: 'room-7', extra: 60, bed: '双床', variants: [pair] },
  ]
}

function otherRooms({ id, stars }: Hotel, step: number): RoomPlan[] {
  const twin = { look: 'room-7', bed: '双床' }
  const last = { sale: Sale.lastMinute, stock: 3, cancel: '' }
  const special = { sale: Sale.special, stock: 6, cancel: '' }
  const team = { sale: Sale.team, stock: 40, maxRooms: 30, rates: { 含双早: 0 }, cancel: '入住前3天可免费取消' }
  const meeting = { sale: Sale.meeting, bed: '', stock: 2, maxRooms: 1, cancel: '会议前2天可免费取消' }
  const notNow: Room['window'] = hour => (hour < 20 ? ['20:00', '23:00'] : ['12:00', '18:00'])
  const lastMinute: RoomPlan[] = [
    { ...last, name: '今夜特惠大床房', look: 'room-2', extra: -3 * step, window: () => ['00:00', '23:59'] },
    { ...last, ...twin, name: '限时甩卖双床房', extra: -2 * step, window: notNow },
  ]
  const specials: RoomPlan[] = [
    { ...special, name: '特惠大床房', look: 'room-1', extra: -2 * step, rates: { 不含: 0, 含双早: 40 } },
    { ...special, ...twin, name: '特惠双床房', extra: -step },
  ]
  const teams: RoomPlan[] = [
    { ...team, ...twin, name: '团队标准双床房', extra: -2 * step, minRooms: 5 },
    { ...team, name: '团队大床房', look: 'room-4', extra: -step, minRooms: 3 },
  ]
  const meetings: RoomPlan[] = [
    { ...meeting, name: '董事会议室', look: 'meeting-1', extra: 10 * step, area: 48 },
    { ...meeting, name: '多功能厅', look: 'meeting-2', extra: 40 * step, area: 160 },
    { ...meeting, name: '大宴会厅', look: 'meeting-3', extra: 120 * step, area: 420, stock: 1 },
  ]
  return [...(id % 2 ? lastMinute : []), ...(id % 3 ? specials : []), ...(stars >= 4 ? [...teams, ...meetings] : [])]
}

/** Rooms that the lists show at another price than the plain one. */
function variantRooms(step: number): RoomPlan[] {
  const plain = { ...plainRate('不含', FREE_CANCEL), extra: 100 }
  const noRefund = { id: 3, name: '限时直降', extra: 0, cancel: '不可取消' }
  const withTea = { id: 1, name: '含下午茶', extra: 60, cancel: FREE_CANCEL }
  const forTwo = { id: 2, name: '提前订', extra: 0, cancel: '不可取消' }
  const room = { look: 'room-4', stock: 6 }
  return [
    { ...room, name: '星空影音房', extra: 2 * step, memberWeekdays: true, allVariants: [noRefund, plain, withTea] },
    { ...room, name: '屋顶露台房', extra: 4 * step, allVariants: [noRefund, { ...withTea, id: 2 }] },
    {
      ...room,
      sale: Sale.special,
      name: '特惠影音房',
      extra: 0,
      rates: { 不含: 0, 含双早: 40 },
      allVariants: [forTwo, plain, withTea],
    },
    {
      ...room,
      sale: Sale.lastMinute,
      name: '今夜直降大床房',
      extra: -step,
      window: () => ['00:00', '23:59'],
      allVariants: [noRefund, withTea],
    },
  ]
}

function addRooms(hotel: Hotel, lowest: number) {
  const step = Math.max(1, Math.round(lowest / 100)) * 10
  const plans = [
    ...regularRooms(hotel, step),
    ...otherRooms(hotel, step),
    ...(hotel.id === 1 ? variantRooms(step) : []),
  ]
  for (const plan of plans) {
    const { look, extra, rates = { 不含: 0 }, cancel = FREE_CANCEL, variants = [], allVariants, ...own } = plan
    const sale = plan.sale ?? Sale.regular
    // A team or last-minute room has one price for any night: only level prices add up to what the forms then show.
    // Rooms with specs are level too, so that their specs compare at a glance.
    const level = variants.length > 0 || !!allVariants || (sale !== Sale.regular && sale !== Sale.special)
    const second = sale === Sale.meeting ? 'lobby' : 'bath'
    const room: Room = {
      sale,
      bed: '大床',
      area: 16 + 3 * hotel.stars + 2 * (hotel.rooms.length % 4),
      pictures: [picture(look), picture(`${second}-${1 + (hotel.rooms.length % 2)}`)],
      stock: 12,
      minRooms: 1,
      maxRooms: 8,
      weekend: level ? 0 : step + 10,
      products: [],
      ...own,
    }
    hotel.rooms.push(room)
    room.products = Object.entries(rates).map(([breakfast, surcharge], index) => {
      const id = hotel.id * 1000 + hotel.rooms.length * 10 + index
      return {
        id,
        ratePlanId: 500_000 + id,
        hotel,
        room,
        breakfast,
        price: yuan(lowest + extra + surcharge),
        variants: allVariants ?? [
          plainRate(breakfast, cancel),
          ...variants.map((variant, place) => ({ ...variant, id: place + 1 })),
        ],
      }
    })
  }
}

const themeTexts: Record<string, string> = {
  商务出行: '客房配有宽大的书桌与高速网络，前台可代办打印、快递与叫车，出差办公十分省心。',
  亲子酒店: '为小住客备有儿童拖鞋、洗漱包与绘本，婴儿床可免费借用，周末还有手作课堂。',
  休闲度假: '四周绿意环绕，清晨可沿步道散步，午后在露台喝茶，适合放慢脚步住上几天。',
  精品设计: '室内以原木与暖色灯光为主调，公共区域陈列本地艺术家的作品，每间客房各有巧思。',
  特色民宿: '由老宅修缮而成，保留了青砖与木梁，管家熟悉周边街巷，乐意为您指路寻味。',
  江景海景: '多数客房面向开阔水岸，拉开窗帘便是粼粼波光，入夜后景致尤其动人。',
  温泉酒店: '引天然温泉入院，设有十余个露天汤池，住客可不限次数享用。',
}

function describe({ id, name, district, street, landmark, themes, stars }: Hotel) {
  return [
    `<p>${name}位于${district}${street}，邻近${landmark}，周边餐饮与交通便利。</p>`,
    ...themes.map(theme => `<p>${themeTexts[theme]}</p>`),
    `<p><img src="${picture(`lobby-${1 + (id % 2)}`)}" alt="大堂"></p>`,
    `<p>${2014 + (id % 9)}年开业，共有客房${stars * 30 + id}间。14:00后办理入住，12:00前退房，前台24小时服务。</p>`,
  ].join('')
}

function facilitiesOf(id: number, stars: number, themes: string[]) {
  const has: Record<string, boolean> = {
    免费停车: id % 3 !== 2,
    餐厅: stars >= 3,
    健身房: stars >= 4,
    游泳池: stars === 5,
    会议室: stars >= 4,
    洗衣房: id % 2 === 1,
    接送机: id % 4 === 1,
    儿童乐园: themes.includes('亲子酒店'),
  }
  return screenConditions.Facilities.map(({ name }) => name).filter(name => has[name] ?? true)
}

function hotelOf(row: string, city: SampleCity, id: number) {
  const [name = '', district = '', street = '', number, lng, lat, landmark = '', grade, price, look, marks = ''] = row
    .trim()
    .split(' ')
  const stars = Number(grade)
  const themes = [...marks].map(mark => screenConditions.Theme.find(theme => theme.name.startsWith(mark))!.name)
  const inside = ['lobby', 'room', ...(stars >= 3 ? ['dining'] : []), ...(stars === 5 ? ['pool'] : [])]
  const hotel: Hotel = {
    id,
    name,
    city,
    district,
    street,
    streetNum: `${number}号`,
    address: `${city.name}市${district}${street}${number}号`,
    landmark,
    lng: Number(lng),
    lat: Number(lat),
    stars,
    themes,
    facilities: facilitiesOf(id, stars, themes),
    pictures: [picture(`hotel-${look}`), ...inside.map(place => picture(`${place}-${1 + (id % 2)}`))],
    description: '',
    telephone: `${city.dialCode}-5550${String(id * 101).padStart(4, '0')}`,
    manager: { name: `${cycle([...'李周黄何梁许'], id)}经理`, mobile: `1370000${1000 + id}` },
    source: cycle([0, 0, 0, 1, 0, 2, 0, 3], id),
    guests: id === 1 ? 5286 : 120 + ((id * 977) % 3800),
    memberRate: id === 1 ? 90 : id % 4 === 2 ? 95 : undefined,
    rooms: [],
  }
  hotel.description = describe(hotel)
  addRooms(hotel, Number(price))
  return hotel
}

/** In the order in which they are recommended. */
export const hotels = sampleCities
  .flatMap(city =>
    rowsByCity[city.name]!.trim()
      .split('\n')
      .map(row => ({ row, city })),
  )
  .map(({ row, city }, index) => hotelOf(row, city, index + 1))

export const products = hotels.flatMap(hotel => hotel.rooms.flatMap(room => room.products))
