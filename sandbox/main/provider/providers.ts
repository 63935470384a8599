// Who the service providers are, and which hotels each looks after.
import { hotels, type Hotel } from '../../data/hotels'
import { picture, type Call } from '../../endpoint'
import { manager } from '../../offices'
import { DAY } from '../../time'
import { table, World } from '../../world'
import { SAMPLE_ID_PHOTOS } from '../office/shared'

/**
 * Records live in the world's provider table and are changed in place, by their owner's requests
 * and by the desk.
 */
export interface Provider {
  id: number
  name: string
  mobile: string
  avatar: string
  idNumber: string
  idPhotos: [front: string, back: string]
  area: string
  address: string
  position: string
  /** The provider who recruited this one. */
  inviter?: number
  /** A newcomer has no WeChat wallet with us yet. */
  hasWallet: boolean
  /** "province,city" or "province,city,district". */
  regions: string[]
  /** The region that it has applied for. */
  wanted?: string
  /**
   * What the business card shows. It begins with the provider's mobile and is edited separately
   * from it.
   */
  card: Record<'Mobile' | 'Wx' | 'Email' | 'Telephone' | 'Address', string>
}

/**
 * The least that must be given; newProvider fills in the rest.
 */
type Known = Pick<Provider, 'id' | 'name' | 'mobile'> & Partial<Provider>

/**
 * Given values are spread last and so replace the defaults, even when given as undefined. The
 * default avatar follows the id: 103 % 6 is 1, which gives avatar-2.
 */
export const newProvider = (known: Known): Provider => ({
  avatar: picture(`avatar-${(known.id % 6) + 1}`),
  idNumber: `44010619880${(known.id % 9) + 1}120011`,
  idPhotos: SAMPLE_ID_PHOTOS,
  area: '广东省,广州市,天河区',
  address: '',
  position: '',
  hasWallet: false,
  regions: [],
  card: { Mobile: known.mobile, Wx: '', Email: '', Telephone: '', Address: '' },
  ...known,
})

/** The platform's own, who takes the applicants that nobody has invited. */
const PLATFORM = 31
/**
 * An id, used both as an inviter among the samples and as the provider of some hotels.
 */
const CITY_AGENT = 2
/**
 * Order matters: a name's position sets its id, mobile and inviter.
 */
const RECRUITS = '黄嘉怡 李文博 吴晓彤 郑凯 何思远 罗敏 谢雨欣 梁子轩 唐悦 宋立新 邓佳 苏晴 冯露 许志强'.split(' ')

export const providers = table(() => {
  const address = '广州市天河区珠江东路 28 号 1602 室'
  const card = {
    Mobile: '13700000001',
    Wx: 'zhou_mingyuan',
    Email: 'zhou@example.com',
    Telephone: '020-55550101',
    Address: address,
  }
  const samples: Known[] = [
    {
      id: 1,
      name: '周明远',
      avatar: picture('avatar-1'),
      mobile: card.Mobile,
      position: '高级客户经理',
      address,
      card,
      inviter: CITY_AGENT,
      hasWallet: true,
    },
    {
      id: CITY_AGENT,
      name: '林雅琴',
      mobile: '13700000005',
      avatar: picture('avatar-4'),
      position: '广州区域总监',
      regions: ['广东省,广州市'],
      hasWallet: true,
    },
    { id: PLATFORM, name: '平台直营', mobile: '13700000031' },
    // Eleven directly, the others each through the one before.
    ...RECRUITS.map((name, index) => ({
      id: 101 + index,
      name,
      mobile: `137000001${10 + index}`,
      inviter: index < 11 ? 1 : 100 + index,
    })),
  ]
  return samples.map(newProvider)
})

/**
 * Compares as text, so an id from a form, '101', finds provider 101. A missing id finds nobody.
 */
export const providerById = (world: World, id: unknown) => providers(world).find(one => String(one.id) === String(id))

/**
 * Relies on the login's owns naming an existing provider. onPaid keeps this by adding both at
 * once.
 */
export const callingProvider = (call: Call) => providerById(call.world, manager(call, 'provider').owns)!

/** Those recruited by `id`, down to the third step of the chain. */
export function recruitsOf(world: World, id: number, depth = 1): { recruit: Provider; depth: number }[] {
  // Calls at depth 1, 2 and 3 collect, and depth 4 returns nothing, which also ends the recursion.
  // For sample provider 1 that is 101 to 111, then 112, then 113; 114 is a fourth step and stays
  // out. Direct recruits come first, with deeper ones after them.
  const direct = depth > 3 ? [] : providers(world).filter(one => one.inviter === id)
  return [
    ...direct.map(recruit => ({ recruit, depth })),
    ...direct.flatMap(one => recruitsOf(world, one.id, depth + 1)),
  ]
}

/**
 * A hotel as providers see it. It is a separate record from the catalogue's hotel but carries the
 * same id.
 */
export interface ProviderHotel {
  id: number
  name: string
  picture: string
  stars: number
  contact: string
  mobile: string
  telephone: string
  area: string
  address: string
  joined: Date
  orders: number
  /** None while it waits for one. */
  provider?: number
  /**
   * AuditHotel turns toAudit into passed, or back into waiting without a provider. HotelInfo turns
   * waiting into takenOver.
   */
  state: 'waiting' | 'toAudit' | 'passed' | 'takenOver'
}

function sampleCare(index: number): Pick<ProviderHotel, 'provider' | 'state'> {
  // Indexes 0, 1, 5, 9 and so on go to provider 1, of which 5, 17 and every twelfth after await
  // audit.
  if (index === 0 || index % 4 === 1) return { provider: 1, state: index % 12 === 5 ? 'toAudit' : 'passed' }
  // Indexes 2 and 18 are taken over; 6, 10 and 14 wait without a provider.
  if (index % 4 === 2) return index % 16 === 2 ? { provider: 1, state: 'takenOver' } : { state: 'waiting' }
  // Index 3 goes to the city agent. The others are spread over recruits 101 to 105: index 7 gives
  // 101 + 2, so 103.
  return { provider: index % 8 === 3 ? CITY_AGENT : 101 + (index % 5), state: 'passed' }
}

function areaOf({ city, district }: Hotel) {
  // The computed key handles a city that is its own province, which gets 市 in both places. The
  // result must have the same spelling as Provider.regions, or governedBy finds no match.
  const suffix = { [city.name]: '市', 广西: '壮族自治区' }[city.province] ?? '省'
  return `${city.province}${suffix},${city.name}市,${district}`
}

export const providerHotels = table(world =>
  hotels.map((hotel, index): ProviderHotel => {
    const care = sampleCare(index)
    // Only passed hotels have orders, and they joined at least 90 days ago: index 4 joined about
    // 102 days ago. The rest joined recently, index 6 not quite two days ago.
    const trading = care.state === 'passed'
    return {
      ...care,
      id: hotel.id,
      name: hotel.name,
      picture: hotel.pictures[0],
      stars: hotel.stars,
      contact: hotel.manager.name,
      mobile: hotel.manager.mobile,
      telephone: hotel.telephone,
      area: areaOf(hotel),
      address: hotel.address,
      joined: new Date(+world.now() - (trading ? 90 + index * 3 : 1 + index / 7) * DAY - index * 1_037_000),
      orders: trading ? Math.round(hotel.guests / 12) : 0,
    }
  }),
)

/**
 * Covers passed and taken-over hotels. Waiting ones have no provider and cannot match.
 */
export const servedBy = (world: World, id: number) =>
  providerHotels(world).filter(({ provider, state }) => provider === id && state !== 'toAudit')

/**
 * A match on the start of the area lets a city region cover all its districts, while a district
 * region covers itself alone. Waiting hotels are left out, but those under audit count.
 */
export const governedBy = (world: World, { regions }: Provider) =>
  providerHotels(world).filter(hotel => hotel.provider && regions.some(region => hotel.area.startsWith(region)))
