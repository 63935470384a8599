// Goods and vouchers as their publishers push them to travellers.
import type { Id } from '../../../src/services/envelope'
import type { PushComment, PushedProduct } from '../../../src/services/promotion'
import { friends } from '../../data/earnings'
import { articles, goodsClasses } from '../../data/goods'
import { shopOf } from '../../data/shops'
import { presaleById, presales, saleDates, venueById } from '../../data/venues'
import { addDeskJobs } from '../../desk'
import { done, escapeHtml, pageOf, picture, refuse, yuan, type Call, type Handlers } from '../../endpoint'
import { officeCaller } from '../../offices'
import { addDays, dayText, timeText } from '../../time'
import { traveller, visitor } from '../../users'
import { isSample, seed, table, World } from '../../world'
import { aboveZero } from '../office/shared'
import { callingSupplier } from '../supplier/accounts'

/**
 * Goods and vouchers are numbered separately, so an id means something only together with its
 * type.
 */
const GOODS = 1
export const VOUCHER = 2

/**
 * What travellers and publishers add to a product; the product itself stays in its own table.
 */
interface PushRecord {
  likers: Set<number>
  comments: PushComment[]
  pushed?: boolean
  /** The traveller on whose phone it was sent in, since another office may be entered there by now. */
  sender?: number
}

const pushRecords = table(() => new Map<string, PushRecord>())
/**
 * Holds those who have switched pushes off, so a traveller who never chose still gets them.
 */
const noPushesFor = table(() => new Set<number>())

/**
 * Creates the record on first use, so callers needn't check for it. The type is part of the key
 * because goods 31 and voucher 31 both exist; as the key is text, 31 and '31' reach the same
 * record.
 */
function pushRecordOf(world: World, type: Id, id: Id) {
  const key = `${type} ${id}`
  if (!pushRecords(world).has(key)) pushRecords(world).set(key, { likers: new Set(), comments: [] })
  return pushRecords(world).get(key)!
}

/**
 * Overwrites an earlier sender, and clears it when nobody is signed in.
 */
export const noteSender = (call: Call, type: Id, id: Id) =>
  void (pushRecordOf(call.world, type, id).sender = visitor(call)?.id)

// Some that are not on sale, and a product that people have talked about.
seed(world => {
  const article = articles(world)[0]!
  const about = (name: string) => `<p>${name}，新品上架。</p>`
  // Copies the first article, so shop, class, pictures and price stay those of a complete product.
  const goods = (id: number, name: string) => ({ ...article, id, name, remark: about(name) })
  articles(world).push(
    { ...goods(31, '明前绿茶礼盒'), state: 'review' },
    { ...goods(32, '陈年六堡茶'), state: 'refused' },
  )
  const Product = '双人牛杂煲套餐'
  const voucher = { ...presaleById(world, 7), pk_id: 31, Product, Describe: about(Product), Prices: [], Status: 2 }
  presales(world).push(world.keepFresh(voucher, saleDates))

  const { likers, comments } = pushRecordOf(world, GOODS, article.id)
  for (const [index, msg] of ['茶汤很亮，回甘明显。', '包装体面，送长辈正合适。'].entries()) {
    const { id, nickname } = friends[index]!
    // 9,000,000 ms are two and a half hours, so the comments are 2.5 and 5 hours old, newest first
    // like those added later.
    const time = timeText(new Date(+world.now() - (index + 1) * 9_000_000))
    likers.add(id)
    comments.push({ headimgurl: picture(`avatar-${3 + index}`), nickname, usertype: '会员', msg, time })
  }
})

/**
 * True for the office that owns the product, or for the traveller who sent it in. The role is
 * compared too, since a supplier and a venue may have the same id.
 */
function isPublisher(call: Call, { type, uid, pk_id }: Pick<PushedProduct, 'type' | 'uid' | 'pk_id'>) {
  const account = officeCaller(call)
  const { sender } = pushRecordOf(call.world, type, pk_id)
  // The sender must be set before it is compared; otherwise a missing sender would equal a missing
  // visitor.
  return (
    (account?.role === (+type === GOODS ? 'supplier' : 'recreation') && account.owns === +uid) ||
    (!!sender && sender === visitor(call)?.id)
  )
}

/** What is not on sale shows to its publisher alone. What was sent in since the start comes first, as the newest. */
export function everyPush(call: Call): PushedProduct[] {
  const { world } = call
  // Articles without a class are left out. The state becomes its position in the list, so onSale
  // is 0, review 1 and refused 2, and zero means on sale as it does for vouchers.
  const goods = articles(world)
    .filter(one => one.classId)
    .map(({ id, shop, name, pictures, price, remark, state }) => ({
      pk_id: id,
      type: GOODS,
      status: ['onSale', 'review', 'refused'].indexOf(state),
      uid: shop.id,
      nickname: shop.name,
      usertype: '供应商',
      name,
      remark,
      Describe: '',
      imglist: pictures,
      price,
    }))
  // Vouchers with status 1 are dropped here, even for their publisher.
  const vouchers = presales(world)
    .filter(one => one.Status !== 1)
    .map(one => ({
      pk_id: one.pk_id,
      type: VOUCHER,
      status: one.Status,
      uid: one.MID,
      nickname: venueById(world, one.MID).name,
      usertype: '娱乐商家',
      name: one.Product,
      remark: '',
      Describe: one.Describe,
      imglist: one.ImgList.split(','),
      price: one.Price,
    }))
  // Any status but 0 hides a product from everyone except its publisher. Within the new and the
  // sample products the ids rise.
  return [...goods, ...vouchers]
    .filter(one => !one.status || isPublisher(call, one))
    .sort((a, b) => +isSample(a.pk_id) - +isSample(b.pk_id) || a.pk_id - b.pk_id)
    .map(one => {
      const { likers, comments, pushed } = pushRecordOf(world, one.type, one.pk_id)
      // A sample is dated as many days back as its id, so number 31 appeared 31 days ago, while
      // later products carry today's date. A visitor who isn't signed in is looked up as 0 among
      // the likers. bSendMsg is 1 only for the publisher of a product that is on sale and not yet
      // pushed.
      return {
        ...one,
        iProductType: one.type,
        img: one.imglist[0] ?? '',
        headimgurl: picture(`avatar-${1 + (+one.uid % 6)}`),
        date_creation: dayText(addDays(world.now(), isSample(one.pk_id) ? -one.pk_id : 0)),
        comment_num: comments.length,
        good: likers.size,
        mygood: likers.has(visitor(call)?.id ?? 0) ? '1' : '0',
        bSendMsg: Number(!pushed && !one.status && isPublisher(call, one)),
      }
    })
}

/**
 * Searches the list as the caller sees it, so a product hidden from them counts as missing. Both
 * sides become numbers because ids may arrive as text.
 */
const pushOf = (call: Call, type: Id, id: Id) =>
  everyPush(call).find(one => +one.type === +type && +one.pk_id === +id) ?? refuse('商品不存在或已下架')

// Either step changes the state, so the product leaves the desk after one decision.
addDeskJobs(world =>
  articles(world)
    .filter(one => one.state === 'review')
    .map(one => ({
      group: '产品审核',
      number: `SP${one.id}`,
      title: one.name,
      steps: { 通过: () => void (one.state = 'onSale'), 拒绝: () => void (one.state = 'refused') },
    })),
)

export const pushes: Handlers = {
  'ManageUser/MallRecommended': ({ Page }, call) => pageOf(everyPush(call), Page),

  'ManageUser/MallRecommenU': ({ Page, pk_id }, call) =>
    pageOf(
      everyPush(call).filter(one => +one.uid === +pk_id),
      Page,
    ),

  'Presell/ShowPresell': ({ pid, type }, call) => [pushOf(call, type, pid)],

  'ManageUser/UserSendState': (_, call) => [{ state: noPushesFor(call.world).has(traveller(call).id) ? 1 : 0 }],

  'ManageUser/UpdateSendState': ({ type }, call) => {
    // Any type other than 0 adds the traveller to those who get no pushes, and 0 takes them out;
    // UserSendState then answers 1 or 0.
    noPushesFor(call.world)[+type ? 'add' : 'delete'](traveller(call).id)
    return done('修改成功')
  },

  'ManageUser/PromotingProducts': ({ pk_id, iProductType }, call) => {
    traveller(call)
    const product = pushOf(call, iProductType, pk_id)
    // Checked before bSendMsg, which is 0 for strangers too and would give them the wrong reason.
    if (!isPublisher(call, product)) refuse('只能推送自己发布的商品')
    if (!product.bSendMsg) refuse('该商品已推送过')
    // Sets bSendMsg to 0 from now on, so a product is pushed once.
    pushRecordOf(call.world, iProductType, pk_id).pushed = true
    return done('推送成功')
  },

  'ManageUser/CommnetsList': ({ pid, type, Page }, { world }) => pageOf(pushRecordOf(world, type, pid).comments, Page),

  'ManageUser/GiveLike': ({ pid, type }, call) => {
    // The likers are a set, so liking twice counts once.
    pushRecordOf(call.world, type, pid).likers.add(traveller(call).id)
    return done('点赞成功')
  },

  'ManageUser/GiveNoLike': ({ pid, type }, call) => {
    pushRecordOf(call.world, type, pid).likers.delete(traveller(call).id)
    return done('已取消')
  },

  'ManageUser/UserCommnets': ({ pid, type, msg }, call) => {
    const { avatar, nickname } = traveller(call)
    const comment = { headimgurl: avatar, nickname, usertype: '会员', msg, time: timeText(call.world.now()) }
    // Added at the front, so the first page of CommnetsList opens with the newest.
    pushRecordOf(call.world, type, pid).comments.unshift(comment)
    return comment
  },

  'Supplier/MallClass': () => goodsClasses.map(({ pk_id, name }) => ({ id: pk_id, name })),

  'Supplier/AddMall': (form, call) => {
    const { supplier } = callingSupplier(call)
    // A price of zero or less is refused before an id is taken or anything is stored.
    const price = aboveZero(form.price)
    const id = call.world.nextId()
    // Lets the traveller who sent the product in still see it when another office is later entered
    // on the phone.
    noteSender(call, GOODS, id)
    // Starts in review, which puts it on the desk as a job and hides it from other travellers
    // until it is approved. A price of 100 gives a cost of 70.
    articles(call.world).push({
      id,
      shop: shopOf(supplier.id, supplier.name),
      classId: +form.pk_mall_class_id,
      name: form.name,
      pictures: [form.img, ...form.imglist.split(',')],
      price,
      was: +form.OldPrice,
      cost: yuan(price * 0.7),
      stock: Math.floor(+form.num),
      remark: form.remark,
      notice: escapeHtml(form.Notice),
      state: 'review',
    })
    return done('提交成功，请等待审核')
  },
}
