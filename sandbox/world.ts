import { isDeepStrictEqual } from 'node:util'

/** Sample goods, vouchers and people with a fixed id have one up to here; `nextId` gives higher ones. */
const SAMPLE_IDS = 10_000
export const isSample = (id: number) => id <= SAMPLE_IDS

/** Everything that the two services remember. People share one world; each test gets its own. */
export class World {
  readonly firstDay: Date
  private offset = 0
  private lastId = SAMPLE_IDS
  private midnight = new Date(0)
  private samples = new Map<object, { sow(today: Date): object; at: Date }>()

  /** `start` sets the world's clock, which then runs on by itself. */
  constructor(start?: number) {
    if (start) this.offset = start - Date.now()
    this.firstDay = this.now()
    for (const sow of seeds) sow(this)
  }

  now() {
    return new Date(Date.now() + this.offset)
  }

  advance(ms: number) {
    this.offset += ms
  }

  nextId() {
    return ++this.lastId
  }

  /**
   * Keeps a sample from growing old: `sow` gives whatever of it hangs on the day, in new records at each call. It does so
   * anew each day, until somebody has changed any of that.
   */
  keepFresh<Row extends object, Dated extends object>(row: Row, sow: (today: Date) => Dated) {
    const at = this.now()
    this.samples.set(row, { sow, at })
    return Object.assign(row, sow(at))
  }

  /** Comes before anything is read. */
  turnDay() {
    const now = this.now()
    if (now < this.midnight) return
    this.midnight = new Date(now)
    this.midnight.setHours(24, 0, 0, 0)
    for (const [row, { sow, at }] of this.samples)
      if (isDeepStrictEqual({ ...row, ...sow(at) }, { ...row })) this.keepFresh(row, sow)
      else this.samples.delete(row)
  }
}

/** Declares something that each world remembers: `const addresses = table<Address[]>(() => [])`, `addresses(world)`. */
export function table<T>(create: (world: World) => T): (world: World) => T {
  const tables = new WeakMap<World, T>()
  return world => {
    world.turnDay()
    if (!tables.has(world)) tables.set(world, create(world))
    return tables.get(world)!
  }
}

const seeds: ((world: World) => void)[] = []

/** Adds sample rows to a table of another file, in every new world. */
export function seed(sow: (world: World) => void) {
  seeds.push(sow)
}
