/*
 * Lists hotels, venues, the rooms of a hotel and the goods of a venue as rows for the app. Hotel
 * and venue rows carry each other's ids, with 0 where there is no counterpart. Sales are counted
 * afresh from the orders at each call that sorts by them, and they affect only the order of the
 * rows.
 */
import type { Id } from '../../../src/services/envelope'
import type { SalesHotel, SalesMerchant } from '../../../src/services/sales'
import { plainCity } from '../../data/cities'
import { Sale, type Hotel } from '../../data/hotels'
import { isSold, presales, venueById, venueProducts, venues, type Venue } from '../../data/venues'
import { pageOf, type Handlers } from '../../endpoint'
import { ordersOf } from '../../orders'
import type { World } from '../../world'
import { standingBookings } from '../hotel/roomOrder'
import { roomsOf, rowsOf } from '../hotel/rooms'
import { hotelsIn } from '../hotel/search'
import { hotelById, stayFrom } from '../hotel/stay'
import { presellOrder } from '../recreation/presellOrders'
import { venueOrder } from '../recreation/venueOrders'

export const merchantRow = ({ id, name, hotelId = 0 }: Venue): SalesMerchant => ({
  PoiID: id,
  PoiName: name,
  iHotelId: hotelId,
})

/**
 * When several venues share a hotel, the first one in the table is given.
 */
export const hotelRow = (world: World, { id, name }: Hotel): SalesHotel => ({
  pk_id: id,
  name,
  iFunId: venues(world).find(venue => venue.hotelId === id)?.id ?? 0,
})

/**
 * Counts how often each row's id occurs in soldIds, so an order counts once whatever its quantity.
 * With sold ids 5, 7, 5 the rows 7, 9, 5 come out as 5, 7, 9. The sort is stable, so rows with
 * equal sales keep their order, and the array passed in is not changed.
 */
const bestSoldFirst = <Row extends { pk_id: Id }>(rows: Row[], soldIds: number[]) => {
  const sold = (row: Row) => soldIds.filter(id => id === +row.pk_id).length
  return rows.toSorted((a, b) => sold(b) - sold(a))
}

/**
 * For hotels and venues alike, a given id takes the place of the city and name filters. An empty
 * search text matches every name, since any string includes the empty one.
 */
export const promotable: Handlers = {
  'HotelCommunityTheme/Select': ({ City, keywords, HotelId, PageSize }, { world }) =>
    (HotelId ? [hotelById(HotelId, world)] : hotelsIn(world, City).filter(one => one.name.includes(keywords.trim())))
      .slice(0, +PageSize)
      .map(one => hotelRow(world, one)),

  'HotelCommunityTheme/FindNeighFun': ({ City, PoiName, iFunId, PageSize }, { world }) =>
    (iFunId
      ? [venueById(world, iFunId)]
      : venues(world).filter(one => one.city === plainCity(City) && one.name.includes(PoiName.trim()))
    )
      .slice(0, +PageSize)
      .map(merchantRow),

  'HotelCommunityTheme/GetHotelRoomsAsync': ({ HotelId, name, OrderType, PageNumber, PageSize }, { world }) => {
    const rooms = roomsOf(hotelById(HotelId, world), Sale.regular)
      .filter(room => room.name.includes(name.trim()))
      .map(room => {
        // The price and reward shown are those of the first row for a stay from now; the assertion
        // relies on rowsOf giving at least one row per room.
        const { RoomId, Name, Price, callamount } = rowsOf(world, room, stayFrom(world.now()))[0]!
        return { pk_id: RoomId, HotelId, Name, ImageUrl: room.pictures[0], Price, UserReward: callamount }
      })
    // Sorting comes before paging, or each page would be ranked only within itself.
    return pageOf(
      +OrderType
        ? bestSoldFirst(
            rooms,
            standingBookings(world).map(one => one.product.id),
          )
        : rooms,
      PageNumber,
      PageSize,
    )
  },

  'HotelCommunityTheme/GetProducts': ({ iFunId: FunId, vSearchValue, SortType, PageNumber }, { world }) => {
    // Presales come first, as type 0, and only while their Status is unset; venue products follow
    // as type 1. The two carry their reward in different fields, first_ratio and UserReward. The
    // text filter runs after the join, so it covers both.
    const rows = [
      ...presales(world)
        .filter(one => +one.MID === +FunId && !one.Status)
        .map(({ pk_id, Product, HeadImg, Price, FirstPrice }) => ({
          pk_id,
          FunId,
          Product,
          HeadImg,
          Price,
          first_ratio: FirstPrice,
          ProductType: 0,
        })),
      ...venueProducts(world)
        .filter(one => one.venueId === +FunId && isSold(one))
        .map(one => ({
          pk_id: one.id,
          FunId,
          Product: one.name,
          HeadImg: one.pictures[0] ?? '',
          Price: one.price,
          UserReward: one.reward,
          ProductType: 1,
        })),
    ].filter(one => one.Product.includes(vSearchValue.trim()))
    const sold = [
      ...ordersOf(world, presellOrder).map(order => order.details.presaleId),
      ...ordersOf(world, venueOrder).map(order => order.details.productId),
    ]
    // The page size is fixed at 8 here and not read from the request.
    return pageOf(+SortType ? bestSoldFirst(rows, sold) : rows, PageNumber, '8')
  },
}
