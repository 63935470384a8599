import type { Shop } from '../purchase'

/** The merchants of the sample orders. */
export const shops = {
  tea: { id: 701, name: '岭南茶舍', phone: '020-81230701' },
  living: { id: 702, name: '栖居生活馆', phone: '020-81230702' },
  tower: { id: 711, name: '珠江观景塔', phone: '020-81230711' },
  mountain: { id: 712, name: '云溪山风景区', phone: '0763-8120712' },
  park: { id: 713, name: '星湾欢乐世界', phone: '020-81230713' },
  oldTown: { id: 714, name: '荔水古镇', phone: '0757-81230714' },
  spa: { id: 721, name: '汤悦温泉水疗', phone: '020-81230721' },
  gym: { id: 722, name: '跃动健身（天河店）', phone: '020-81230722' },
  karaoke: { id: 723, name: '星聚量贩KTV', phone: '020-81230723' },
  dimSum: { id: 731, name: '荔湾春茶楼', phone: '020-81230731' },
  hotPot: { id: 732, name: '潮牛记火锅', phone: '020-81230732' },
  lounge: { id: 733, name: '云端酒廊', phone: '020-81230733' },
  resort: { id: 741, name: '从化溪谷温泉度假村', phone: '020-81230741' },
  seaside: { id: 742, name: '双月湾听海度假酒店', phone: '0752-8120742' },
} satisfies Record<string, Shop>

/** A merchant that no sample order names. */
export const shopOf = (id: number, name: string): Shop => ({
  id,
  name,
  phone: `020-8123${String(id).padStart(4, '0')}`,
})
