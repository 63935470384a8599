/*
 * Lists gifts that hotels give for points and turns an exchange into an order. An exchange checks
 * the count against what is left, takes the points, lowers the stock and then places an order with
 * no money due. The gifts table is shared by listing and exchange, so the next listing shows the
 * lower stock, while balances are kept by the points code.
 */
import type { PointProduct } from '../../../src/services/exchange'
import { done, pageOf, picture, refuse, total, type Call, type Handlers } from '../../endpoint'
import { mine } from '../../orders'
import { countWithin, placeOrder } from '../../purchase'
import { traveller, visitor } from '../../users'
import { table, World } from '../../world'
import { addPoints, balancesOf, pointsAt } from '../hotel/points'
import { hotelById } from '../hotel/stay'
import { exchangeOrder } from './orders'

/** What hotels 1 and 2 give for points. */
const gifts = table(() =>
  [1, 2].flatMap(hotelId =>
    (
      [
        ['广式早茶券', 'food-1', 50, 20],
        ['迎宾茶礼盒', 'goods-1', 120, 2],
        ['双人下午茶', 'food-3', 180, 0],
        ['江景套房一晚', 'room-9', 9800, 5],
        ['广式早茶券（双人）', 'dining-2', 90, 8],
      ] as const
    ).map(([name, look, price, left], index) => ({
      id: hotelId * 100 + index,
      hotelId,
      name,
      image: picture(look),
      price,
      left: Number(left),
      taken: 12 + index * 9,
    })),
  ),
)

type Gift = ReturnType<typeof gifts>[number]

const giftById = (world: World, id: string) => gifts(world).find(one => one.id === +id) ?? refuse('商品不存在')

/**
 * Number and Stock both carry what is left. With no visitor, the balance is asked for user id 0,
 * so gifts can be viewed without one; the exchange uses traveller instead, since it changes a
 * balance.
 */
const product = ({ id, hotelId, name, image, price, left, taken }: Gift, call: Call): PointProduct => ({
  ProductId: id,
  ShopId: hotelId,
  ProductName: name,
  ImageUrl: image,
  Price: price,
  Number: left,
  SaledNumber: taken,
  Stock: left,
  ProductNote: `<p>${name}，兑换后 90 天内到店使用，请提前一天电话预约。</p>`,
  PointAmount: pointsAt(call.world, visitor(call)?.id ?? 0, hotelById(hotelId)),
})

export const pointsGifts: Handlers = {
  'MembershipPointOrder/GetMerchantPointProductsAsync': ({ shopid, PageNumber, PageSize }, call) => ({
    Data: pageOf(
      gifts(call.world).filter(one => one.hotelId === +shopid),
      PageNumber,
      PageSize,
    ).map(one => product(one, call)),
  }),

  'MembershipPointOrder/GetPointProductInfoAsync': ({ ProductId }, call) =>
    product(giftById(call.world, ProductId), call),

  'MembershipPointOrder/ProductExchangeAsync': (fields, call) => {
    // Ids are the hotel times 100 plus an index from 0, so 201 is the second gift of hotel 2.
    const gift = giftById(call.world, fields.ProductId)
    const hotel = hotelById(gift.hotelId)
    // A gift with none left gives the range 1 to 0, which no count fits.
    const count = countWithin(fields.Number, 1, gift.left)
    // Comes before the stock changes, so a refusal here leaves the gift as it was. Two vouchers at
    // 50 points post -100.
    addPoints(call.world, traveller(call).id, hotel, -gift.price * count)
    gift.left -= count
    gift.taken++
    // The price in the details counts points, which have been taken by now, so the amount is set
    // to 0 to leave nothing to pay.
    placeOrder(
      call,
      exchangeOrder,
      {
        shop: { id: hotel.id, name: hotel.name, phone: hotel.telephone },
        product: gift.name,
        image: gift.image,
        price: gift.price,
        count,
        contact: { name: fields.UserName, mobile: fields.LinkTel },
      },
      { amount: 0 },
    )
    return done('兑换成功')
  },

  'Integral/GetMemberPointForHotels': (_, call) => {
    // UsedPoints is reported as a negative number: one exchange of 3 pieces at 200 points adds
    // -600.
    const held = balancesOf(call.world, traveller(call).id)
    return {
      PointsAmount: total(held, one => one.points),
      UsedPoints: -total(mine(call, exchangeOrder), ({ details }) => details.price * details.count),
      Data: held.map(({ hotel, points }) => ({ HotelId: hotel.id, HotelName: hotel.name, PointAmount: points })),
    }
  },
}
