/*
 * Answers the calls that show hotels, their rooms, reviews and shareable codes, without changing
 * an order. Lists come from `searchHotels` and are shaped by `summaries`; single hotels and
 * products are looked up in `stay` and refused there or here when they do not fit. Reviews are
 * generated for a world from fixed texts, with dates relative to its clock. Links behind the codes
 * carry the visitor's id, or 0 when there is none.
 */
import type { HotelReview, HotelSummary } from '../../../src/services/hotel/catalogue'
import { cycle, hotels, Sale, screenConditions } from '../../data/hotels'
import { reviewers, reviewTexts } from '../../data/reviews'
import { venues } from '../../data/venues'
import { picture, refuse, slice, type Handlers } from '../../endpoint'
import { pageLink, posterPicture, qrPicture } from '../../qr'
import { DAY, timeText } from '../../time'
import { visitor } from '../../users'
import { table, World } from '../../world'
import { rewardOf, roomsOf, rowsOf } from './rooms'
import { searchHotels } from './search'
import { hotelById, hotelsOf, productById, stayOf, variantOf } from './stay'

export type Review = Omit<HotelReview, 'acount'> & { id: number; hotelId: number }

/**
 * Everything is derived from the hotel's id and the index, so apart from the dates the same
 * reviews come out for each world.
 */
export const reviews = table<Review[]>(world =>
  hotels.flatMap(hotel => {
    // Two hotels have fixed counts, and `??` rather than `||` lets the 0 of hotel 3 stand. Others
    // get 3 to 11: hotel 10 has 3 + 10 % 9 = 4.
    const count = { 1: 23, 3: 0 }[hotel.id] ?? 3 + (hotel.id % 9)
    return Array.from({ length: count }, (_, index) => {
      // Each hotel starts five texts after the one before it, so neighbours do not open with the
      // same review: hotel 2 starts at position 5.
      const [comment_level, content, looks, reply_content = ''] = cycle(reviewTexts, (hotel.id - 1) * 5 + index)
      // Ids stay unique while a hotel has at most 100 reviews: hotel 1 uses 100 to 122. The first
      // review is 2 days old, and the fraction in the step shifts the time of day for each later
      // one.
      return {
        id: hotel.id * 100 + index,
        hotelId: hotel.id,
        headimgurl: picture(`avatar-${3 + ((hotel.id + index) % 4)}`),
        basenickname: cycle(reviewers, hotel.id + index),
        title: cycle(roomsOf(hotel, Sale.regular), index).name,
        comment_level,
        content,
        imglist: looks?.split(' ').map(picture) ?? [],
        create: timeText(new Date(+world.now() - (2 + index * 5.0137) * DAY)),
        reply_content,
      }
    })
  }),
)

/** Newest first. */
export const reviewsOf = (world: World, hotelId: number) =>
  reviews(world)
    .filter(one => one.hotelId === hotelId)
    .sort((a, b) => b.create.localeCompare(a.create))

/**
 * Merges the search's card with fields of the hotel itself. The reward is worked out from the
 * price on the card, so it follows the price being shown.
 */
export const summaries = (hits: ReturnType<typeof searchHotels>) =>
  hits.map(({ hotel, card }): HotelSummary => ({
    ...card,
    source: hotel.source,
    theme: hotel.themes,
    bShowReward: Number(hotel.source === 0),
    callamount: rewardOf(card.price, hotel),
  }))

/** What each area's `SetHome` answers. */
export function homeOf(world: World, HotelId: string) {
  // An unknown or non-numeric id gives an empty object instead of a refusal.
  const home = hotelsOf(world).find(one => one.id === +HotelId)
  return home ? { SID: home.id, Message: home.name } : {}
}

export const catalogue: Handlers = {
  'Hotel/SetHome': ({ HotelId }, { world }) => homeOf(world, HotelId),

  'HotelAdmin/HotelLogo': ({ hotelId }, { world }) => ({
    headimg: hotelsOf(world).find(one => one.id === +hotelId)?.pictures[0] ?? '',
  }),

  'Hotel/HomeCarousel': (_, { origin }) => [
    { img: picture('banner-1'), url: '1' },
    { img: picture('banner-2'), url: `${origin}/sandbox/partner?name=${encodeURIComponent('当季出游指南')}` },
    { img: picture('banner-3'), url: '8' },
  ],

  'Hotel/ScreenConditions': () => screenConditions,

  'Hotel/NearSale': (fields, { world }) => summaries(searchHotels(world, Sale.regular, fields, +fields.page)),

  'Hotel/select': (fields, { world }) => summaries(searchHotels(world, Sale.regular, fields, +fields.page)),

  'Hotel/Info': ({ HotelId }, { world }) => {
    const found = hotelById(HotelId, world)
    // Coordinates and source are sent as text. `Result` uses the source as an index, so a new
    // source number needs its own entry in that list.
    return {
      HotelId: found.id,
      HotelName: found.name,
      Address: found.address,
      Remark: found.description,
      CarouselImgList: found.pictures,
      Facilities: found.facilities,
      Coordinate_x: String(found.lng),
      Coordinate_y: String(found.lat),
      Telephone: found.telephone,
      ServiceUserName: found.manager.name,
      ServiceTelephone: found.manager.mobile,
      external_id: String(found.source),
      Result: ['', '代理酒店', '万维酒店', '代理酒店'][found.source],
      iFunId: venues(world).find(venue => venue.hotelId === found.id)?.id ?? '',
    }
  },

  'Hotel/RoomList': ({ HotelId, StartDate, EndDate }, { world }) => {
    const stay = stayOf(world, StartDate, EndDate)
    return roomsOf(hotelById(HotelId, world), Sale.regular).flatMap(room => rowsOf(world, room, stay))
  },

  'Hotel/CommentList': ({ HotelId, HasImage, Page, Item }, { world }) => {
    // Kept apart from the filtered list because `acount` reports all of the hotel's reviews, even
    // when only those with pictures are asked for.
    const all = reviewsOf(world, +HotelId)
    const asked = all.filter(review => HasImage !== '1' || review.imglist?.length)
    // The internal `id` and `hotelId` are taken off before the rest is sent.
    return slice(asked, Page, Item).map(({ id, hotelId, ...review }) => ({
      ...review,
      acount: all.length,
    }))
  },

  'ManageUser/HotelPosterQRCode': ({ HotelId }, call) => {
    const { id, name, landmark } = hotelById(HotelId, call.world)
    const link = pageLink(call, 'pages/main/hotel/details', { id, fk_share_id: visitor(call)?.id ?? 0 })
    return { HotelImgUrl: posterPicture(name, `邻近${landmark}，好房等你来住`, link) }
  },

  'HotelAdmin/GetRoomQRCode': ({ fk_room_id, StartTime, EndTime, SpecsId }, call) => {
    const product = productById(fk_room_id, call.world)
    // A meeting room needs a time slot, which the guest chooses on the hotel's page.
    if (product.room.sale === Sale.meeting) {
      // Leads to the hotel's page rather than to a booking form, and needs no dates, so this
      // branch comes before the stay is read.
      const hotelPage = pageLink(call, 'pages/main/team-meeting/meeting-hotel-details', { id: product.hotel.id })
      return { ProductQRCode: qrPicture(hotelPage) }
    }
    const stay = stayOf(call.world, StartTime, EndTime)
    // The app prints the price of the asked stay above the code, so the code must not be for a longer one.
    const { minNights = 1 } = product.room
    // A one-night request for a room with a two-night minimum is refused, not stretched to two
    // nights.
    if (stay.nights.length < minNights) refuse(`该房型需连住${minNights}晚，请重新选择日期`)
    // Built from the resolved product, variant and stay instead of the raw fields, so the code
    // opens what was looked up here.
    const link = pageLink(call, 'pages/main/hotel/generate', {
      fk_room_id: product.id,
      SpecsId: variantOf(product, SpecsId).id,
      iHotelId: product.hotel.id,
      StartTime: stay.start,
      EndTime: stay.end,
      fk_scan_user_id: visitor(call)?.id ?? 0,
    })
    return { ProductQRCode: qrPicture(link) }
  },
}
