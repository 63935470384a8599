/*
 * Keeps the community posts of a world in one table, newest first, and answers the calls that
 * list, publish, edit, like, answer and delete them. Posts hold people by id alone, so names and
 * avatars are looked up at each listing, while a linked product's name and picture are copied
 * once, when the post is made. Changes are made on the shared post objects or on the array itself,
 * which is how the next listing comes to show them.
 */
import type { CommunityPost } from '../../../src/services/community'
import type { Id } from '../../../src/services/envelope'
import { presaleById, venueProductById } from '../../data/venues'
import { done, pageOf, picture, refuse, type Call, type Handlers } from '../../endpoint'
import { timeText } from '../../time'
import { traveller, travellers, users } from '../../users'
import { table, World } from '../../world'
import { productById } from '../hotel/stay'

interface Post {
  id: number
  author: number
  text: string
  images: string
  at: Date
  /**
   * User ids, each at most once, because the like handler takes an id out before it adds it again.
   */
  likers: number[]
  product: Pick<CommunityPost, 'ProductType' | 'ProductId' | 'HotelId' | 'ProductName' | 'Image'>
  replies: { id: number; author: number; text: string; type: number }[]
}

/**
 * ProductType picks the lookup by position: 0 is no product, 1 a room, 2 a presale, 3 a venue
 * product. Any other number finds no entry and is refused. The lookups are wrapped in functions so
 * that only the chosen one runs; running them all would look up one id in every catalogue.
 */
function linked(world: World, ProductType: number, ProductId: Id, HotelId: Id): Post['product'] {
  const faces = [
    () => ['', ''],
    ({ hotel, room } = productById(ProductId, world)) => [`${hotel.name} ${room.name}`, room.pictures[0]],
    ({ Product, HeadImg } = presaleById(world, ProductId)) => [Product, HeadImg],
    ({ name, pictures } = venueProductById(world, ProductId)) => [name, pictures[0]],
  ]
  // The call passes no argument, which makes the default parameter do the lookup. A product
  // without pictures gets an empty Image.
  const [ProductName = '', Image = ''] = (faces[ProductType] ?? refuse('产品类型不正确'))()
  return { ProductType, ProductId, HotelId, ProductName, Image }
}

const { regular, vip } = travellers
/**
 * Looks are picture names parted by spaces, and the product triple is type, product id and hotel
 * id, in the order linked takes them: [2, 1, 721] is presale 1 of hotel 721. Position sets the
 * age, 7.3 hours a step, so new samples belong where their age fits.
 */
const samples: [author: number, text: string, looks: string, product?: [number, number, number]][] = [
  [vip.id, '江景房的日落太美了，下次还住这里。', 'room-9 hotel-1 pool-1', [1, 1030, 1]],
  [regular.id, '周末爬山，山顶的风特别舒服。', 'sight-2'],
  [1101, '这家的自助晚餐性价比很高，预售价更划算。', 'dining-1 food-1', [2, 1, 721]],
  [1102, '有没有适合带小朋友的温泉推荐？', ''],
  [regular.id, '泡完温泉再做个按摩，一周的累都没了。', 'venue-1 pool-2 bath-1 lobby-1', [3, 7211, 721]],
  [1103, '早茶打卡，虾饺必点。', 'food-1'],
  [vip.id, '出差第三天，酒店的健身房不错。', 'venue-2'],
  [1104, '古镇的清晨，人少景美。', 'sight-4 sight-1'],
  [1105, '第一次在这里订房，入住很顺利。', ''],
  [1101, '夜游珠江，值得一去。', 'sight-1'],
]

/** The newest first. */
const posts = table<Post[]>(world =>
  samples.map(([author, text, looks, product = [0, 0, 0]], index) => ({
    id: index + 1,
    author,
    text,
    images: looks.split(' ').filter(Boolean).map(picture).join(),
    at: new Date(+world.now() - (index + 1) * 7.3 * 3_600_000),
    product: linked(world, ...product),
    likers: index % 2 ? [] : [1102, 1103],
    replies:
      index % 3
        ? []
        : [
            { id: 100 + index, author: 1103, text: '看起来不错！', type: 1 },
            { id: 200 + index, author, text: '回复梁子轩：很值得去', type: 2 },
          ],
  })),
)

/**
 * The id must belong to a user of this world: the assertion checks nothing at run time, and the
 * listing reads fields straight off the result.
 */
const userOf = (world: World, id: number) => users(world).find(one => one.id === id)!
const postOf = (world: World, id: string) => posts(world).find(one => one.id === +id) ?? refuse('该动态已被删除')

/**
 * The post is looked up before its author is compared, so a deleted post is reported as deleted
 * and not as someone else's.
 */
function ownPost(call: Call, id: string) {
  const post = postOf(call.world, id)
  return post.author === traveller(call).id ? post : refuse('只能修改自己的动态')
}

/**
 * In the listing, an empty UserId gives everyone's posts and another value one author's. The
 * loginUserId has no part in that choice; it only decides IsLike.
 */
export const feed: Handlers = {
  'HotelCommunityTheme/GetHotelCommunityThemesAsync': ({ UserId, loginUserId, PageNumber, PageSize }, { world }) =>
    pageOf(
      posts(world).filter(one => UserId === '' || one.author === +UserId),
      PageNumber,
      PageSize,
    ).map(({ id, author, text, images, at, product, likers, replies }) => {
      const { nickname, avatar, background = '' } = userOf(world, author)
      return {
        ...product,
        Id: id,
        UserId: author,
        NickName: nickname,
        Headimgurl: avatar,
        BGImage: background,
        Content: text,
        Images: images,
        CreateTime: timeText(at, 'T'),
        IsLike: likers.includes(+loginUserId),
        HotelCommunityThemeLikes: likers.map(Id => ({ Id, NickName: userOf(world, Id).nickname })),
        HotelCommunityThemeReplies: replies.map(one => ({
          Id: one.id,
          UserId: one.author,
          NickName: userOf(world, one.author).nickname,
          Content: one.text,
          ReplyType: one.type,
        })),
      }
    }),

  'HotelCommunityTheme/UpdateCommunityThemeAsync': ({ Id, OptType }, call) => {
    const me = traveller(call).id
    const all = posts(call.world)
    // The code 3 deletes, 1 likes, and any other value takes the like back. ownPost refuses before
    // splice runs, so a refused deletion leaves the list as it was.
    if (OptType === '3') all.splice(all.indexOf(ownPost(call, Id)), 1)
    else {
      const post = postOf(call.world, Id)
      // Removing the id first makes a repeated like harmless: with likers 1102 and 7, user 7
      // liking again still gives 1102 and 7, and taking the like back gives 1102.
      post.likers = [...post.likers.filter(id => id !== me), ...(OptType === '1' ? [me] : [])]
    }
    return done('操作成功')
  },

  'HotelCommunityTheme/AddHotelCommunityThemeReplyAsync': ({ ForumTopicId, ReplyType, Content }, call) => {
    const author = traveller(call).id
    postOf(call.world, ForumTopicId).replies.push({ id: call.world.nextId(), author, text: Content, type: +ReplyType })
    return done('评论成功')
  },

  'HotelCommunityTheme/UpdateCommunityThemeReplyAsync': ({ Id }, call) => {
    const me = traveller(call).id
    // The id and the author must match on the same reply, so another person's reply is refused
    // just like one that does not exist, even for the author of the post.
    const post =
      posts(call.world).find(one => one.replies.some(reply => reply.id === +Id && reply.author === me)) ??
      refuse('只能删除自己的评论')
    post.replies = post.replies.filter(reply => reply.id !== +Id)
    return done('删除成功')
  },

  'HotelCommunityTheme/SetUserImage': ({ BackgroundImage }, call) => {
    traveller(call).background = BackgroundImage
    return done('设置成功')
  },

  'HotelCommunityTheme/AddHotelCommunityThemeAsync': (
    { Id, Content: text, Images: images, ProductType, ProductId, HotelId },
    call,
  ) => {
    const { world } = call
    const author = traveller(call).id
    // Text of spaces alone counts as empty, but a post with pictures needs no text.
    if (!text.trim() && !images) refuse('内容不能为空')
    // An edit replaces only text and pictures; time, product, likes, replies and place in the list
    // stay. A new post goes to the front, which keeps the newest first without sorting.
    if (Id) Object.assign(ownPost(call, Id), { text, images })
    else
      posts(world).unshift({
        id: world.nextId(),
        author,
        text,
        images,
        at: world.now(),
        product: linked(world, +ProductType, +ProductId, +HotelId),
        likers: [],
        replies: [],
      })
    return done('发布成功')
  },
}
