/** Sample goods, vouchers and people with a fixed id have one up to here; `nextId` gives higher ones. */
const SAMPLE_IDS = 10_000
export const isSample = (id: number) => id <= SAMPLE_IDS

/** Everything that the two services remember. People share one world; each test gets its own. */
export class World {
  private offset = 0
  private lastId = SAMPLE_IDS

  /** `start` sets the world's clock, which then runs on by itself. */
  constructor(start?: number) {
    if (start) this.offset = start - Date.now()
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
}

/** Declares something that each world remembers: `const addresses = table<Address[]>(() => [])`, `addresses(world)`. */
export function table<T>(create: (world: World) => T): (world: World) => T {
  const tables = new WeakMap<World, T>()
  return world => {
    if (!tables.has(world)) tables.set(world, create(world))
    return tables.get(world)!
  }
}

const seeds: ((world: World) => void)[] = []

/** Adds sample rows to a table of another file, in every new world. */
export function seed(sow: (world: World) => void) {
  seeds.push(sow)
}
