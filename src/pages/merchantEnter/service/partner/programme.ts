// The fixed texts of the partner programme.

export interface Explanation {
  title: string
  note?: string
  lead?: string
  /** What to reach, and what it brings. */
  lines?: string[][]
}

const note = '（ 每家60间订单为有效酒店 ）'

/** Hotels, and yuan. */
const cashRewards = [
  [5, 3500],
  [10, 8000],
  [20, 20000],
  [30, 40000],
  [40, 100000],
]

/** Hotels, the level, and its equity in ten thousands. */
const levels = [
  [5, 'Vennor', 1],
  [25, '星伙', 50],
  [125, '先锋', 200],
  [625, '精英', 500],
  [3125, '阳光', 1500],
  [15625, '传奇', 3000],
]

export const explanations = {
  rules: {
    title: '合伙人说明',
    lead: 'Vennor合伙人只需要旗下酒店达到一定数量，就能升级，如果每家酒店的月开房总数达60间即可获取奖励金，酒店数越多奖励金额越大。具体规则如下：',
    lines: cashRewards.map(([hotels, reward]) => [`${hotels} 家`, `奖励 ${reward} 元`]),
  },
  ladder: {
    title: '团队服务酒店完成奖励',
    note,
    lines: levels.map(([hotels, level, equity]) => [`${hotels}家晋级${level}合伙人`, `奖励${equity}万股权`]),
  },
  unclaimed: {
    title: '未领取奖励',
    note,
    lines: cashRewards.map(([hotels, reward]) => [`${hotels} 家奖励 ${reward} 元`, '未达标']),
  },
  star: { title: '星伙合伙人', lead: '完成 25 家酒店，每家酒店累计 60 间订单，成为星伙合伙人：奖励股权 50 万' },
} satisfies Record<string, Explanation>

/** From the entry level up. */
export const medals = [
  'icon-[ri--award-fill]',
  'icon-[ri--medal-fill]',
  'icon-[ri--shield-star-fill]',
  'icon-[ri--medal-2-fill]',
  'icon-[ri--vip-diamond-fill]',
  'icon-[ri--sun-fill]',
  'icon-[ri--vip-crown-2-fill]',
]
