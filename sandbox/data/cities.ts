/*
 * Holds the sandbox's cities and the geometry around them. `sampleCities` gives centres in
 * degrees, from which `spotIn` derives repeatable places nearby, and `kmFrom` measures how far
 * such a place lies from a position sent as text. The longer list by letter serves only for names
 * and ids, so a city in it need not have a centre.
 */
import type { CityEntry } from '../../src/services/place'

export interface Point {
  lng: number
  lat: number
}

/** The cities that have hotels, each with its centre. */
export const sampleCities = [
  { name: '广州', pinyin: 'Guangzhou', province: '广东', dialCode: '020', lng: 113.2644, lat: 23.1291 },
  { name: '深圳', pinyin: 'Shenzhen', province: '广东', dialCode: '0755', lng: 114.0579, lat: 22.5431 },
  { name: '北京', pinyin: 'Beijing', province: '北京', dialCode: '010', lng: 116.4074, lat: 39.9042 },
  { name: '上海', pinyin: 'Shanghai', province: '上海', dialCode: '021', lng: 121.4737, lat: 31.2304 },
  { name: '杭州', pinyin: 'Hangzhou', province: '浙江', dialCode: '0571', lng: 120.1551, lat: 30.2741 },
  { name: '成都', pinyin: 'Chengdu', province: '四川', dialCode: '028', lng: 104.0665, lat: 30.5723 },
  { name: '三亚', pinyin: 'Sanya', province: '海南', dialCode: '0898', lng: 109.5119, lat: 18.2528 },
  { name: '桂林', pinyin: 'Guilin', province: '广西', dialCode: '0773', lng: 110.29, lat: 25.2736 },
]

export type SampleCity = (typeof sampleCities)[number]

const namesByLetter = {
  A: '安庆 安阳 鞍山',
  B: '北京 保定 包头 北海 宝鸡',
  C: '成都 重庆 长沙 长春 常州 潮州 承德',
  D: '大连 大理 东莞 大同 敦煌',
  E: '鄂尔多斯 恩施',
  F: '福州 佛山 抚州',
  G: '广州 桂林 贵阳 赣州',
  H: '杭州 哈尔滨 海口 合肥 呼和浩特 惠州 黄山 湖州',
  J: '济南 嘉兴 江门 金华 景德镇 九江',
  K: '昆明 开封 喀什',
  L: '拉萨 兰州 丽江 洛阳 柳州 乐山',
  M: '绵阳 梅州 茂名',
  N: '南京 南昌 南宁 宁波 南通',
  P: '莆田 普洱',
  Q: '青岛 泉州 秦皇岛 清远',
  R: '日照 日喀则',
  S: '上海 深圳 三亚 苏州 沈阳 石家庄 汕头 绍兴 韶关',
  T: '天津 太原 台州 泰安',
  W: '武汉 无锡 温州 威海 乌鲁木齐',
  X: '西安 厦门 西宁 徐州 西双版纳',
  Y: '扬州 烟台 银川 宜昌 岳阳',
  Z: '郑州 珠海 中山 张家界 湛江 肇庆 舟山',
}

/**
 * An id comes from the place of the letter and of the name within its row: 安庆 gets 100, and 广州,
 * first in the seventh row, 700. A new letter in between shifts the ids of all rows after it, and
 * a row must stay under 100 names to keep ids apart.
 */
export const citiesByLetter: Record<string, CityEntry[]> = Object.fromEntries(
  Object.entries(namesByLetter).map(([letter, names], row) => [
    letter,
    names.split(' ').map((cityName, place) => ({ id: (row + 1) * 100 + place, cityName })),
  ]),
)

/** "广州" and "广州市" are the same city. */
export const plainCity = (name: string) => name.trim().replace(/市$/, '')

/** As the crow flies, in kilometres. */
export function distance(a: Point, b: Point) {
  // Degrees of longitude shrink towards the poles, so their difference is scaled by the cosine of
  // the mean latitude, about 0.92 between 广州 and 深圳.
  const narrowing = Math.cos((((a.lat + b.lat) / 2) * Math.PI) / 180)
  // A degree of latitude is about 111.2 km. 广州 to 深圳 comes to roughly 104 km. Treating the surface
  // as flat does for distances within a region.
  return 111.2 * Math.hypot(a.lat - b.lat, (a.lng - b.lng) * narrowing)
}

/**
 * Finds 广州市 as well as 广州, but gives undefined for a name that only `namesByLetter` has, such as
 * 南京.
 */
export const cityNamed = (name: string) => sampleCities.find(city => city.name === plainCity(name))

/** A made-up spot near a city's centre, the same for the same `id`. */
export const spotIn = ({ lng, lat }: Point, id: number): Point => ({
  lng: +(lng + ((id * 37) % 23) / 100 - 0.11).toFixed(4),
  lat: +(lat + ((id * 17) % 13) / 100 - 0.06).toFixed(4),
})

/** From the position that a form sends, to one decimal. */
export const kmFrom = (lng: string, lat: string, to: Point) => +distance({ lng: +lng, lat: +lat }, to).toFixed(1)
