/*
 * Lets a venue's manager list, add, edit and shelve two sorts of offer: the venue's own products
 * and presale vouchers. A submitted form waits for approval, marked by review 0 on a product and
 * by Status 2 on a voucher, until a desk job accepts or rejects it. An edit takes the same path,
 * so it puts an approved offer back into the queue. Handlers find rows through myProducts and
 * myVouchers, which hold the caller's venue alone. The numbers sold are counted from the orders
 * and are exported for use elsewhere.
 */
import { presales, soldOn, venueProducts, type VenueProduct } from '../../data/venues'
import { addDeskJobs } from '../../desk'
import { done, pageOf, refuse, total, type Call, type Handlers } from '../../endpoint'
import { ordersOf, type Order } from '../../orders'
import type { Purchase } from '../../purchase'
import { daysBetween, daysFrom, dayText, parseDay } from '../../time'
import type { World } from '../../world'
import { aboveZero } from '../office/shared'
import { noteSender, VOUCHER } from '../promotion/pushes'
import { presellOrder } from '../recreation/presellOrders'
import { venueOrder } from '../recreation/venueOrders'
import { myVenue } from './profile'

const SUBMITTED = '提交成功，请等待审核'

const myProducts = (call: Call, { id } = myVenue(call)) => venueProducts(call.world).filter(one => one.venueId === id)
/**
 * MID is turned into a number before it is compared, since the venue's id is one.
 */
const myVouchers = (call: Call, { id } = myVenue(call)) => presales(call.world).filter(one => +one.MID === id)
/**
 * Searches the venue's own rows, so the id of another venue's product is refused just like one
 * that does not exist.
 */
const myProduct = (call: Call, id: string) => myProducts(call).find(one => one.id === +id) ?? refuse('产品不存在')
const myVoucher = (call: Call, id: string) => myVouchers(call).find(one => one.pk_id === +id) ?? refuse('产品不存在')

/**
 * Reads the first price list, and gives no days if there is none. A SaleDate of
 * 2027-03-10T00:00:00 is cut to 2027-03-10, the form in which Fun/FunProuctList compares days.
 */
const daysOf = (product: VenueProduct) =>
  (product.prices[0]?.ProductPriceItems ?? []).map(item => ({ day: item.SaleDate.slice(0, 10), price: item.Price }))

/**
 * Counts pieces instead of orders and leaves out unpaid ones: paid orders of 3 and 1 and an unpaid
 * one of 2 give 4.
 */
const soldOf = (bought: Order<Purchase>[]) => total(bought, order => (order.paid ? order.details.count : 0))
export const productsSold = (world: World, id: number) =>
  soldOf(ordersOf(world, venueOrder).filter(order => order.details.productId === id))
export const vouchersSold = (world: World, id: number) =>
  soldOf(ordersOf(world, presellOrder).filter(order => order.details.presaleId === id))

/** Changes the row, or puts a new one first. */
const store = <Row extends object>(rows: Row[], old: Row | undefined, fresh: Row) =>
  void (old ? Object.assign(old, fresh) : rows.unshift(fresh))

// Jobs are derived from the rows as they stand, so a step that changes review or Status also ends
// the condition that listed its job. Approval clears a product's review, but gives a voucher the
// state its manager wanted, or 0 if none was noted. Removing an option is offered while a voucher
// has more than one, so that it is not left without any.
addDeskJobs(world => [
  ...venueProducts(world)
    .filter(one => one.review === 0)
    .map(one => ({
      group: '产品审核',
      number: `CP${one.id}`,
      title: one.name,
      steps: { 通过: () => void (one.review = undefined), 拒绝: () => void (one.review = 2) },
    })),
  ...presales(world)
    .filter(one => one.Status === 2)
    .map(one => ({
      group: '产品审核',
      number: `YP${one.pk_id}`,
      title: one.Product,
      steps: { 通过: () => void (one.Status = one.wanted ?? 0), 拒绝: () => void (one.Status = 3) },
    })),
  ...presales(world).flatMap(one =>
    one.Prices.length > 1
      ? one.Prices.map(option => ({
          group: '预售选项',
          number: `XX${option.Id}`,
          title: `${one.Product}（${option.vTitle}）`,
          steps: { 下架: () => void (one.Prices = one.Prices.filter(other => other !== option)) },
        }))
      : [],
  ),
])

/**
 * In Fun/FunProuctList a product without a review mark is sent as status 1, a waiting one as 0 and
 * a rejected one as 2. A begindate keeps the products that have a price for that day. In
 * Presell/PList a Status below zero lists all states.
 */
export const productHandlers: Handlers = {
  'Fun/FunProuctList': ({ Page, PageSize, begindate }, call) =>
    pageOf(
      myProducts(call).filter(one => !begindate || daysOf(one).some(({ day }) => day === dayText(parseDay(begindate)))),
      Page,
      PageSize,
    ).map(one => ({
      fun_product_id: one.id,
      ImageUrl: one.pictures[0] ?? '',
      ProductName: one.name,
      MarketPrice: one.marketPrice,
      Price: one.price,
      MinNum: one.least,
      MaxNum: one.most,
      status: one.review ?? 1,
      ProductStatus: one.onSale ? 1 : 0,
      iBuyCount: productsSold(call.world, one.id),
    })),

  'Presell/PList': ({ Page, Status, STime }, call) =>
    pageOf(
      myVouchers(call).filter(one => (+Status < 0 || one.Status === +Status) && (!STime || soldOn(one, STime))),
      Page,
    ).map(one => ({
      ...one,
      State: one.Status,
      iBuyCount: vouchersSold(call.world, one.pk_id),
    })),

  'Fun/OffShelfProducts': ({ fun_product_id, type }, call) => {
    // Touches onSale and not review, so switching a product on does not stand in for its approval.
    myProduct(call, fun_product_id).onSale = type === '1'
    return done(type === '1' ? '已上架' : '已下架')
  },

  'Presell/UpdatePState': ({ pk_id, Status }, call) => {
    const voucher = myVoucher(call, pk_id)
    // 0 is on the shelf and 1 off it; 2 waits for approval and 3 was rejected. Without this test a
    // manager could put a voucher on sale that nobody has approved.
    if (voucher.Status > 1) refuse('产品尚未通过审核')
    voucher.Status = +Status
    return done(+Status ? '已下架' : '已上架')
  },

  'Fun/SelectPriceById': ({ fun_product_id }, call) => daysOf(myProduct(call, fun_product_id)),

  'Fun/FunProductDetails': ({ fun_product_id }, call) => {
    const one = myProduct(call, fun_product_id)
    // The order of keys matters. Values derived from the product come first, and the form last
    // submitted overrides them. Stock, sale state and pictures follow the spread because they must
    // be current: orders lessen the stock after the form was sent. With a sent form the first
    // picture is its HeadImg, so ImageList leaves that one out.
    return {
      HeadImg: one.pictures[0] ?? '',
      ProductName: one.name,
      MarketPrice: String(one.marketPrice),
      first_cash: String(one.reward),
      second_cash: '',
      third_cash: '',
      BookAheadMin: String(one.ahead),
      UseMinute: String(one.lasts),
      MinNum: String(one.least),
      MaxNum: String(one.most),
      RefundType: '0',
      AdmissionType: '1',
      RefundNote: one.refundNote,
      ProductDescription: one.description,
      OpeningTime: '09:00',
      ClosingTime: '23:30',
      ...one.sent,
      inventory: String(one.stock),
      ProductStatus: one.onSale ? '1' : '0',
      ImageList: (one.sent ? one.pictures.slice(1) : one.pictures).join(),
    }
  },

  'Fun/AddFunProduct': (form, call) => {
    // An empty or '0' id means a new product. Any other must be one of the venue's own, or the
    // request ends here with nothing stored.
    const old = +form.fun_product_id ? myProduct(call, form.fun_product_id) : undefined
    const price = aboveZero(form.Price)
    // The difference between the dates leaves out the last day, hence the 1: from 2027-03-10 to
    // 2027-03-12 it is 2 + 1 = 3 days.
    const days = daysFrom(parseDay(form.start_date), daysBetween(form.start_date, form.end_date) + 1)
    // An edit is written into the existing object, which keeps its id and its place in the list.
    // The price items are built anew with fresh ids, so a price id from before the edit no longer
    // matches. A MaxNum of 0 or blank falls back to the whole inventory.
    store(venueProducts(call.world), old, {
      id: old?.id ?? call.world.nextId(),
      venueId: myVenue(call).id,
      name: form.ProductName,
      pictures: [form.HeadImg, ...form.ImageList.split(',')],
      price,
      marketPrice: +form.MarketPrice,
      reward: +form.first_cash,
      least: +form.MinNum,
      most: +form.MaxNum || +form.inventory,
      stock: +form.inventory,
      sendable: !!old?.sendable,
      ahead: +form.BookAheadMin,
      lasts: +form.UseMinute,
      onSale: form.ProductStatus === '1',
      review: 0,
      sent: { ...form },
      description: form.ProductDescription,
      refundNote: form.RefundNote,
      prices: [
        {
          PriceName: '标准票',
          ProductPriceItems: days.map(day => ({
            Id: 100_000_000 + call.world.nextId(),
            SaleDate: `${dayText(day)}T00:00:00`,
            Price: price,
          })),
        },
      ],
    })
    return done(SUBMITTED)
  },

  'Presell/AddPresell': (form, call) => {
    const old = +form.pk_id ? myVoucher(call, form.pk_id) : undefined
    // The id is drawn before the row is built, because noteSender and the row must get the same
    // one.
    const id = old?.pk_id ?? call.world.nextId()
    noteSender(call, VOUCHER, id)
    // Brings a bare day and a full moment to one form of 19 characters. '2027-03-11' becomes
    // '2027/03/11 00:00:00'; for '2027-03-11 08:30:00' the added midnight is cut off again.
    const moment = (sent: string) => `${sent.replaceAll('-', '/')} 00:00:00`.slice(0, 19)
    const { Product, HeadImg, ImgList, StartTime, EndTime, Describe, ProductDescription, Telephone } = form
    // Defaults come first, then the old row, then the form, each overriding the one before. That
    // keeps the Prices of an edited voucher, which the form does not set. Status 2 sends it to
    // approval, and `wanted` remembers the requested state until then: with State '1' an approved
    // voucher ends in 1, off the shelf.
    store(presales(call.world), old, {
      Prices: [],
      bShowReward: 1,
      bDoubleBuy: 'False',
      bReservation: 0,
      ...old,
      pk_id: id,
      MID: myVenue(call).id,
      Product,
      HeadImg,
      ImgList,
      StartTime,
      EndTime,
      Describe,
      ProductDescription,
      Telephone,
      Price: aboveZero(form.Price),
      OriginalPrice: +form.OriginalPrice,
      Inventory: +form.Inventory,
      Type: +form.Type,
      FirstPrice: +form.FirstPrice,
      SecondPrice: +form.SecondPrice,
      ThirdPrice: +form.ThirdPrice,
      MinBuy: +form.MinBuy || '',
      MaxBuy: +form.MaxBuy || '',
      SaleTime: moment(form.SaleTime),
      SaleEndTime: moment(form.SaleEndTime),
      ValidStartTime: moment(form.ValidStartTime),
      ValidEndTime: moment(form.ValidEndTime),
      Status: 2,
      wanted: +form.State,
    })
    return done(SUBMITTED)
  },
}
