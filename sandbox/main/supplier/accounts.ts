// Who supplies, and which hotels have joined whom.
import { hotels } from '../../data/hotels'
import { shops } from '../../data/shops'
import { picture, refuse, type Call } from '../../endpoint'
import { manager } from '../../offices'
import { addDays } from '../../time'
import { table, World } from '../../world'
import { hotelById } from '../hotel/stay'

interface Supplier {
  /** Also that of its shop in the mall. */
  id: number
  name: string
  avatar: string
  /** Settled before the sandbox's books begin. */
  carriedOver: number
  /** Whether a WeChat wallet is bound, which happens outside the app. */
  wallet: boolean
}

export const suppliers = table<Supplier[]>(() => [
  { id: shops.tea.id, name: shops.tea.name, avatar: picture('goods-1'), carriedOver: 32_680.5, wallet: true },
  { id: shops.living.id, name: shops.living.name, avatar: picture('goods-2'), carriedOver: 860, wallet: false },
])

/** The supplier that calls, with its login. */
export function callingSupplier(call: Call) {
  const account = manager(call, 'supplier')
  return { account, supplier: suppliers(call.world).find(one => one.id === account.owns) ?? refuse('供应商不存在') }
}

export interface Supply {
  hotelId: number
  supplierId: number
  state: 'waiting' | 'passed' | 'rejected'
  joined: Date
  /** How many months of room orders it has behind it. */
  months: number
}

export const supplies = table<Supply[]>(world =>
  hotels.slice(0, 20).map(({ id }, index) => {
    const waiting = index >= 12 && index < 15
    return {
      hotelId: id,
      supplierId: index < 15 ? shops.tea.id : shops.living.id,
      state: waiting ? 'waiting' : 'passed',
      joined: new Date(+addDays(world.now(), waiting ? 11 - index : -150 - index * 9) - index * 1_037_000),
      months: waiting ? 0 : 4 - (index % 3),
    }
  }),
)

export const suppliesOf = (world: World, supplierId: number, state: Supply['state']) =>
  supplies(world).filter(one => one.supplierId === supplierId && one.state === state)

export const suppliedHotels = (world: World, supplierId: number) =>
  suppliesOf(world, supplierId, 'passed').map(({ hotelId }) => hotelById(hotelId, world))
