/*
 * Shows the articles on sale: the VIP packs, the classes, each shop's goods and the page of one
 * article. Lists start from `onSale`, are filtered and sometimes sorted, and then pass through
 * `listed`, which cuts out the page and makes the cards. Nothing here changes an article; buying
 * is left to the cart.
 */
import type { MallGoodsCard } from '../../../src/services/goods/mall'
import { articleById, goodsClasses, goodsReward, onSale, type Article } from '../../data/goods'
import { pageOf, picture, type Call, type Handlers } from '../../endpoint'
import { posterPicture } from '../../qr'

/**
 * The comment count and the rating are derived from the id, so they stay the same at each call: id
 * 15 gives 555 % 200 = 155 comments and 99 - 3 = 96%.
 */
const card = ({ id, pictures, name, price, was, stock, shop }: Article): MallGoodsCard => ({
  pk_id: id,
  img: pictures[0] ?? '',
  name,
  CommentNum: (id * 37) % 200,
  FavorableRate: `${99 - (id % 4)}%`,
  newprice: price,
  oldprice: was,
  stockNum: stock,
  supplierId: shop.id,
})

const listed = (rows: Article[], { Page, PageSize }: { Page: string; PageSize: string }) => ({
  RecommendHotelList: pageOf(rows, Page, PageSize).map(card),
})

/**
 * `pk_id` is the shop's id here, not an article's. A `Class` that is missing, 0 or no number does
 * not filter, nor does a missing or empty `Key`.
 */
function shopGoods(
  fields: { pk_id: string; Page: string; PageSize: string; Class?: string; Key?: string },
  { world }: Call,
) {
  const own = onSale(world).filter(one => one.shop.id === +fields.pk_id)
  const found = own.filter(
    one => (!Number(fields.Class) || one.classId === Number(fields.Class)) && one.name.includes(fields.Key ?? ''),
  )
  // The name comes from the shop's whole range, so it is still given when the search finds
  // nothing. It is empty only if the shop has nothing on sale.
  return { ...listed(found, fields), suppliername: own[0]?.shop.name ?? '' }
}

/**
 * Returns a handler, not a page, so `picture` is called at each request.
 */
const introduction = (title: string, text: string) => () => ({
  strhtml: `<p><img src="${picture('banner-3')}" alt=""></p><h3>${title}</h3><p>${text}</p>`,
})

export const mall: Handlers = {
  'ManageUser/HotelVip': (fields, { world }) => ({
    HotelVipList: listed(
      onSale(world).filter(one => !one.classId),
      fields,
    ).RecommendHotelList!,
    VipHomeCarouselList: [
      { img: picture('banner-2'), affiliatedId: 1, productId: 0 },
      { img: picture('sight-4'), affiliatedId: 4, productId: 15 },
    ],
  }),
  'ManageUser/VipClass': () => goodsClasses,

  'ManageUser/SelectProductByClass': (fields, { world }) => {
    // Type "0" asks for the VIP packs, whose class is 0, whatever `pk_id` says. `filter` returns a
    // new array, so the sorting below does not disturb the list from `onSale`.
    const rows = onSale(world).filter(one => one.classId === (fields.type === '0' ? 0 : +fields.pk_id))
    // Sort 2 puts the widest margin first: 100 at a cost of 60 comes before 120 at a cost of 90.
    // Sort 3 puts the cheapest first. Sorting must precede paging.
    if (fields.sort === '2') rows.sort((a, b) => b.price - b.cost - (a.price - a.cost))
    if (fields.sort === '3') rows.sort((a, b) => a.price - b.price)
    return listed(rows, fields)
  },
  'ManageUser/SupplierMall': shopGoods,
  'Supplier/SupplierKey': shopGoods,
  'Supplier/SupplierRecommend': shopGoods,
  'ManageUser/illustration': () => ({ img: picture('banner-2') }),

  'ManageUser/VipDetail': ({ pk_id }, { world }) => {
    // An article is looked up by id here, without passing through `onSale`.
    const { id, name, pictures, price, was, stock, remark, notice, shop } = articleById(world, pk_id)
    return {
      pk_id: id,
      Name: name,
      Img: pictures[0] ?? '',
      Price: price,
      oldprice: was,
      cash: goodsReward(price),
      Stock: stock,
      Remark: remark,
      Notice: notice,
      imglist: pictures,
      Mobile: shop.phone,
      supplierId: shop.id,
    }
  },

  'Porder/ShareQrCode': ({ pk_id, imgurl }, { world }) => {
    const { name, price } = articleById(world, pk_id)
    return { imgurl: posterPicture(name, `￥${price}`, imgurl) }
  },

  'ManageUser/Distributor': introduction('成为经销商', '购买任一 VIP 大礼包即可升级，自购返现，分享得佣金。'),
  'ManageUser/ServiceProvider': introduction('成为服务商', '帮助身边的酒店入驻平台，长期获得其订单的服务收益。'),
  'ManageUser/Agent': introduction('成为代理商', '负责一个城市或区县，获得区域内全部酒店的管理收益。'),
  'ManageUser/CompanyProfile': introduction('关于我们', 'Vennor 连接旅行者与酒店、景区和商家，让预订更简单。'),
}
