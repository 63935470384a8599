// Each attraction sells a plain ticket (its id and 1) and a pass for three or more named travellers (its id and 2). The
// theme parks have a cheaper ticket for weekdays (its id and 3).
import { picture } from '../endpoint'
import type { Shop } from '../purchase'
import { sampleCities, spotIn } from './cities'
import { shopOf, shops } from './shops'

export const THEME_PARK = '主题乐园'
export const attractionTags = ['自然风光', THEME_PARK, '人文古迹', '城市观光']

const guangzhou: [Shop | string, look: number][] = [
  [shops.tower, 1],
  [shops.mountain, 2],
  [shops.park, 3],
  [shops.oldTown, 4],
  ['珠江夜游码头', 1],
  ['莲峰森林公园', 2],
  ['海星水上乐园', 3],
  ['西关民俗博物馆', 4],
  ['云顶摩天轮', 1],
  ['流溪竹海', 2],
  ['童梦动物王国', 3],
  ['沙湾水乡', 4],
]
const elsewhere: typeof guangzhou = [
  ['城市观景台', 1],
  ['国家森林公园', 2],
  ['欢乐海岸乐园', 3],
  ['古城历史街区', 4],
]

export const attractions = sampleCities.flatMap((city, place) =>
  (place ? elsewhere : guangzhou).map(([named, look], index) => {
    const shop = typeof named === 'string' ? shopOf(800 + place * 20 + index, place ? city.name + named : named) : named
    return {
      ...spotIn(city, shop.id),
      id: shop.id,
      shop,
      city: city.name,
      address: `${city.name}市迎宾路${shop.id % 300}号`,
      image: picture(`sight-${look}`),
      tag: attractionTags[[3, 0, 1, 2][look - 1]!]!,
      price: [150, 145, 268, 60][look - 1]! - index * 2,
    }
  }),
)
