/*
 * Answers the shop pages' requests: sharing details, a supplier's name and banners, and two hotel
 * lists. Both lists go through nearest, which hands a ready-made set of hotels to the general
 * hotel search, sorted by distance from the caller's coordinates, and turns the result into
 * summaries. Nothing here keeps state; suppliers, supplies and hotels are looked up through the
 * world on each request.
 */
import { Sale, type Hotel } from '../../data/hotels'
import { shops } from '../../data/shops'
import { picture, refuse, type Area, type Handlers } from '../../endpoint'
import { World } from '../../world'
import { summaries } from '../hotel/catalogue'
import { searchHotels } from '../hotel/search'
import { hotelById } from '../hotel/stay'
import { suppliedHotels, suppliers, supplies } from '../supplier/accounts'

const BY_DISTANCE = '1'

const supplierById = (world: World, id: string) => suppliers(world).find(one => one.id === +id) ?? refuse('店铺不存在')

const nearest = (world: World, among: Hotel[], { lat, lng }: Record<'lat' | 'lng', string>, page: number) =>
  summaries(searchHotels(world, Sale.regular, { city: '', lat, lng, SortValue: BY_DISTANCE }, page, among))

const handlers: Handlers = {
  'Base/Share': () => ({ AppId: 'wx_vennora' }),

  'Supplier/GetInfo': ({ supplierId }, { world }) => {
    const { id, name } = supplierById(world, supplierId)
    return { Name: `${name}酒店联盟`, styleType: id === shops.living.id ? 2 : 1 }
  },

  'Supplier/hotelHeadImgList': ({ iSupplierId }, { world }) =>
    [0, 1].map(step => ({
      vHottelHeadImgurl: picture(`banner-${1 + ((supplierById(world, iSupplierId).id + step) % 3)}`),
    })),

  'Hotel/NearUserBySupplierId': (fields, { world }) =>
    nearest(world, suppliedHotels(world, +fields.pk_id), fields, +fields.page),

  // Hotels are tied to one another by their supplier.
  'Hotel/NearUser': (fields, { world }) => {
    const hotel = hotelById(fields.pk_id, world)
    const supply = supplies(world).find(one => one.hotelId === hotel.id && one.state === 'passed')
    // A hotel without a passed supply has no companions, so the search runs among that hotel
    // alone. The page is fixed at 0.
    return nearest(world, supply ? suppliedHotels(world, supply.supplierId) : [hotel], fields, 0)
  },
}

export const storefront: Area = { handlers: [handlers] }
