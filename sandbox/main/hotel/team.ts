/*
 * Answers the list and detail calls for last-minute, special, team and meeting rooms. Lists go
 * through searchHotels and details through rowsOf, each with the kind of sale fixed by the
 * handler's name. Team and meeting calls differ only in that kind, so groupHotels and groupRooms
 * build the handlers for both.
 */
import { Sale } from '../../data/hotels'
import { picture, type Call, type Fields, type Handlers } from '../../endpoint'
import { roomsOf, rowsOf } from './rooms'
import { searchHotels } from './search'
import { hotelById, stayFrom, stayOf } from './stay'

const listed = (hits: ReturnType<typeof searchHotels>) =>
  hits.map(({ hotel, card }) => ({ ...card, facilities: hotel.facilities.slice(-3) }))

const groupHotels =
  (sale: Sale) =>
  (fields: Fields<'Team/TeamHotel'>, { world }: Call) => {
    const { city, lng, lat, keywords, SortValue, StartDate, EndDate } = fields
    // These fields arrive under other names than searchHotels reads, so each is mapped by hand;
    // one left out here would simply not narrow the search.
    const search = {
      ...{ city, lng, lat, keywords, SortValue, StartDate, EndDate },
      CityArea: fields.area,
      minPrice: fields.minprice,
      maxPrice: fields.maxprice,
      HotelLevel: fields.hotellevel,
      HotelTheme: fields.hoteltheme,
    }
    // Pages arrive counted from 1, while searchHotels counts from 0.
    return listed(searchHotels(world, sale, search, +fields.Page - 1))
  }

const groupRooms =
  (sale: Sale) =>
  ({ HotelId, StartDate, EndDate }: Fields<'Team/TeamDetail'>, { world }: Call) => {
    const stay = stayOf(world, StartDate, EndDate)
    return roomsOf(hotelById(HotelId, world), sale).flatMap(room =>
      rowsOf(world, room, stay).map(row => ({
        ...row,
        Acreage: room.area,
        HasWindow: room.casement ?? '有窗',
        Cancel: row.SetMeal[0]?.Cancel,
      })),
    )
  }

export const team: Handlers = {
  'Base/JoinCarousel': () => ['meeting-3', 'meeting-2', 'meeting-1'].map(picture),

  'Team/LastRoom': (fields, { world }) => listed(searchHotels(world, Sale.lastMinute, fields, +fields.page - 1)),

  'Team/SpecialRoom': (fields, { world }) => listed(searchHotels(world, Sale.special, fields, +fields.page - 1)),

  'Team/TeamHotel': groupHotels(Sale.team),

  'Team/MeetingHotel': groupHotels(Sale.meeting),

  'Team/LastDetail': ({ HotelId }, { world }) =>
    roomsOf(hotelById(HotelId, world), Sale.lastMinute).flatMap(room => {
      // The hours on sale depend on the current hour. Each last-minute room must have a window
      // function, or this call throws.
      const [LastStartTime, LastEndTime] = room.window!(world.now().getHours())
      // Last-minute rooms take no dates: the stay is one night from today.
      return rowsOf(world, room, stayFrom(world.now())).map(row => ({ ...row, LastStartTime, LastEndTime }))
    }),

  'Team/SpecialDetail': ({ HotelId, StartDate, EndDate }, { world }) => {
    const stay = stayOf(world, StartDate, EndDate)
    return roomsOf(hotelById(HotelId, world), Sale.special).flatMap(room => rowsOf(world, room, stay))
  },

  'Team/TeamDetail': groupRooms(Sale.team),

  'Team/MeetingDetail': groupRooms(Sale.meeting),
}
