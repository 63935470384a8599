// What the regular sample traveller has earned so far.

/** People she has brought in; the last two came through the first of them. Their numbers sign in like any other. */
export const friends = [
  { id: 1101, mobile: '13512340001', nickname: '周思远' },
  { id: 1102, mobile: '13512340002', nickname: '何嘉欣' },
  { id: 1103, mobile: '13512340003', nickname: '梁子轩' },
  { id: 1104, mobile: '13512340004', nickname: '苏婉婷', referrer: 1101 },
  { id: 1105, mobile: '13512340005', nickname: '郑海峰', referrer: 1101 },
]

/** Days since the order, hotel product, nights, whether the stay is over. */
export const referredStays = [
  [1, 1020, 2, false],
  [3, 37030, 3, false],
  [6, 2010, 1, false],
  [9, 1010, 2, true],
  [13, 25010, 3, true],
  [17, 1020, 4, true],
  [22, 2010, 2, true],
  [26, 37030, 2, true],
  [31, 1010, 3, true],
  [38, 1020, 1, true],
  [44, 25010, 2, true],
  [52, 2010, 5, true],
  [60, 37030, 4, true],
  [71, 1010, 2, true],
  [83, 1020, 3, true],
] as const

/** Days since the order, platform, what was bought, its price, the rebate, the level of the buyer, a picture. */
export const partnerOrders: [number, string, string, number, number, 0 | 1 | 2, string?][] = [
  [0, '美团外卖', '荔湾春茶楼（体育西店）', 68, 2.04, 0, 'food-1'],
  [0, '饿了么外卖', '潮牛记牛肉粿条', 42.5, 1.7, 1],
  [1, '京东商城', '20 英寸轻便登机箱', 399, 15.96, 1],
  [1, '电影票', '星湾影城 电影票 2 张', 79.8, 3.19, 0],
  [2, '美食林', '潮牛记火锅 双人套餐', 198, 5.94, 2, 'food-2'],
  [2, '拼多多', '旅行收纳袋六件套', 29.9, 2.39, 1],
  [5, '淘宝', '便携折叠烧水壶', 89, 6.23, 0],
  [7, '美团酒店', '珠海情侣路海景公寓 1 晚', 328, 13.12, 1, 'room-3'],
  [8, '唯品会', '轻薄防晒外套', 159, 7.95, 2],
  [12, '美团外卖', '岭南茶舍 下午茶', 56, 1.68, 0, 'food-3'],
  [19, '京东商城', '降噪蓝牙耳机', 599, 17.97, 1],
  [27, '饿了么外卖', '西关肠粉（天河店）', 31, 1.24, 0],
  [34, '美团酒店', '清远云溪山民宿 2 晚', 736, 29.44, 1, 'room-6'],
  [48, '淘宝', '记忆棉护颈枕', 69, 4.83, 2],
]
