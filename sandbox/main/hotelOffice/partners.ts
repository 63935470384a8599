/*
 * Keeps which venues a hotel has taken on as partners and which of their vouchers its page shows.
 * A voucher reaches travellers only if its venue is a partner and its own id is in the shown set.
 * The office handlers change these two sets, and Hotel/HotelFunList reads both.
 */
import { shops } from '../../data/shops'
import { presaleById, presales, soldOn, venueById, venues, type Venue } from '../../data/venues'
import { done, pageOf, refuse, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { table, World } from '../../world'
import { myHotel } from './profile'

/** It takes no hotels as partners. */
const UNWILLING = shops.karaoke.id

/** The venues that each hotel has taken on, and those of their vouchers that it shows. */
const partnerships = table(() => new Map([[1, { venueIds: new Set([shops.spa.id]), shown: new Set([1, 2, 3, 4]) }]]))

/**
 * Makes an empty entry at the first use, even for a mere read. It returns the stored sets
 * themselves, so a handler's add or delete takes effect without writing back.
 */
function partnersOf(world: World, hotelId: number) {
  if (!partnerships(world).has(hotelId)) partnerships(world).set(hotelId, { venueIds: new Set(), shown: new Set() })
  return partnerships(world).get(hotelId)!
}

const myPartners = (call: Call) => partnersOf(call.world, myHotel(call).id)
/**
 * A voucher with a Status other than zero is left out. MID is turned into a number because the set
 * holds numeric ids.
 */
const vouchersOf = (world: World, venueIds: Set<number>) =>
  presales(world).filter(one => !one.Status && venueIds.has(+one.MID))

const row = ({ id, name, pictures, address, opens = '09:00' }: Venue) => ({
  pk_id: id,
  PoiName: name,
  headimgurl: pictures[0] ?? '',
  BusinessTime: opens,
  Address: address,
})

export const hotelPartners: Handlers = {
  'Hotel/HotelFunList': ({ HotelId, Page, EndPage }, { world }) => {
    // Travellers call this, so the hotel comes from the form and no manager is needed.
    const { venueIds, shown } = partnersOf(world, +HotelId)
    return pageOf(
      vouchersOf(world, venueIds).filter(one => shown.has(one.pk_id)),
      Page,
      EndPage,
    )
  },

  'HotelAdmin/HotelPoisList': ({ Page }, call) =>
    pageOf([...myPartners(call).venueIds], Page).map(id => row(venueById(call.world, id))),

  'HotelAdmin/HotelNotShow': ({ id }, call) =>
    myPartners(call).venueIds.delete(+id) ? done('删除成功') : refuse('该商家不是联营商家'),

  'HotelAdmin/SFun': ({ Page, KeyWord }, call) => {
    manager(call, 'hotel')
    // A blank keyword is part of each name and so lists all venues.
    return pageOf(
      venues(call.world).filter(one => one.id === +KeyWord || one.name.includes(KeyWord.trim())),
      Page,
    ).map(row)
  },

  'HotelAdmin/HotelFunBind': ({ ID }, call) => {
    if (+ID === UNWILLING) refuse('该商家暂不接受联营')
    // Adds the id of the venue found, not the sent text, so that the set stays numeric.
    myPartners(call).venueIds.add(venueById(call.world, ID).id)
    return done('绑定成功')
  },

  'HotelAdmin/HotelFunList': ({ Page, STime }, call) => {
    const { venueIds, shown } = myPartners(call)
    return pageOf(
      vouchersOf(call.world, venueIds).filter(one => soldOn(one, STime)),
      Page,
    ).map(one => ({ ...one, BindState: shown.has(one.pk_id) ? 1 : 0 }))
  },

  'HotelAdmin/HotelFunShow': ({ ID }, call) => {
    myPartners(call).shown.add(presaleById(call.world, ID).pk_id)
    return done('已开启')
  },

  'HotelAdmin/HotelFunNotShow': ({ ID }, call) => {
    // Hiding a voucher that is not shown changes nothing and still reports success.
    myPartners(call).shown.delete(+ID)
    return done('已关闭')
  },
}
