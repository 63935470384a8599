// Every picture of the sample data, by the name that the data refers to it with.
import { hotels } from './exteriors'
import { bathrooms, diningRooms, lobbies, meetingRooms, pools, venues } from './facilities'
import { banners, sights } from './landscapes'
import { avatars } from './portraits'
import { rooms } from './rooms'
import { foods, goods } from './stills'
import { picture, put, type Art } from './svg'

const photo = (art: Art) => picture(900, 600, art)
// Banners are composed on the same 900-unit width as the rest, then enlarged.
const banner = (art: Art) => picture(1125, 660, put(0, 0, 125, art))

/** The sample data names pictures by their number, so new ones go to the end of their list. */
const series = (name: string, drawings: (() => Art)[], frame = photo) =>
  drawings.map((draw, i) => [`${name}-${i + 1}`, () => frame(draw())] as const)

export const scenes: Record<string, () => string> = Object.fromEntries([
  ...series('hotel', hotels),
  ...series('room', rooms),
  ...series('banner', banners, banner),
  ...series('sight', sights),
  ...series('lobby', lobbies),
  ...series('pool', pools),
  ...series('dining', diningRooms),
  ...series('bath', bathrooms),
  ...series('meeting', meetingRooms),
  ...series('venue', venues),
  ...series('food', foods),
  ...series('goods', goods, art => picture(600, 600, art)),
  ...series('avatar', avatars, art => picture(240, 240, art)),
])
