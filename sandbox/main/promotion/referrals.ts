/*
 * Shows travellers the members they have brought in, ranks all users by members or income, and
 * makes the codes that bring in new ones. Membership is derived from each user's referrer on every
 * call, through downlineOf, and nothing is stored besides. The codes link to pages of the app and
 * carry the traveller's id, so that the visit can be traced to whoever shared it.
 */
import { pageOf, picture, refuse, yuan, type Handlers } from '../../endpoint'
import { SAMPLE_PASSWORD } from '../../offices'
import { orders } from '../../orders'
import { pageLink, posterPicture, qrPicture } from '../../qr'
import { addDays, dayText } from '../../time'
import { addUser, traveller, users, type User } from '../../users'
import { isSample, seed, World } from '../../world'
import { boughtVipPack } from '../goods/orders'
import { hotelById } from '../hotel/stay'
import { cardsOf } from '../hotel/vip'
import { inPeriod, moneyOf, pastRewards, referredBy } from '../wallet'

/**
 * Gives two levels: those the user referred, and those whom these referred in turn. Anyone deeper
 * is left out.
 */
const downlineOf = (world: World, id: number) => {
  const direct = referredBy(world, id)
  return [direct, direct.flatMap(one => referredBy(world, one.id))] as const
}

// More than a page of direct members, under one of the regular traveller's friends' friends.
seed(world => {
  for (let index = 0; index < 12; index++)
    addUser(world, {
      id: 1200 + index,
      mobile: `1352000${1200 + index}`,
      nickname: `旅行者${1200 + index}`,
      referrer: 1105,
    })
})

export const referrals: Handlers = {
  'ManageUser/MyUserCustomer': ({ Page, PageSize }, call) => {
    const { world } = call
    const [direct, indirect] = downlineOf(world, traveller(call).id)
    // Samples get a joining date from their id: 1205 % 40 is 5, so that member joined 65 days ago.
    // Users added later show today. Without a referrer the superior's name stays undefined.
    const row = ({ id, avatar, nickname, mobile, referrer }: User) => ({
      pk_id: id,
      img: avatar,
      nickname,
      mobile,
      child_count: referredBy(world, id).length,
      date_creation: dayText(addDays(world.now(), isSample(id) ? -60 - (id % 40) : 0)),
      SuperiorNickName: users(world).find(one => one.id === referrer)?.nickname,
    })
    // The counts cover everyone, while rows are built just for the requested page, since each row
    // searches the users again.
    return {
      LowerMemberCount: direct.length,
      PromotionMemberCount: indirect.length,
      LowerMemberList: pageOf(direct, Page, PageSize).map(row),
      PromotionMemberList: pageOf(indirect, Page, PageSize).map(row),
    }
  },

  'Meituan/MemberCustomerCount': ({ queryDate }, call) => {
    const me = traveller(call).id
    const downline = downlineOf(call.world, me)
    // The sample rewards name no guest, so the members take turns.
    const everyone = downline.flat()
    // Steps of three spread the rewards over both levels: five members come up in the order 0, 3,
    // 1, 4, 2. With no members the index is NaN and the owner stays undefined, so the reward
    // counts for nobody.
    const pastStays = pastRewards(call.world)
      .filter(reward => reward.owner === me)
      .map(({ created }, index) => ({ owner: everyone[(index * 3) % everyone.length]?.id, created }))
    // Past rewards and paid orders are brought together because both have an owner and a creation
    // time, which is all that the count needs.
    const everything = [...pastStays, ...orders(call.world).filter(order => order.paid)]
    const bought = everything.filter(inPeriod(call.world, +queryDate))
    // Counts members, not purchases: someone with three orders in the period counts once.
    const [Level1Count = 0, Level2Count = 0] = downline.map(
      members => members.filter(({ id }) => bought.some(order => order.owner === id)).length,
    )
    return { Level1Count, Level2Count, AllCustomerCount: Level1Count + Level2Count }
  },

  'ManageUser/RankPopular': ({ Page, PageSize, type, Password }, call) => {
    const { world } = call
    // Called only to require a sign-in; the ranking is the same for everyone.
    traveller(call)
    // Only the income ranking asks for the password.
    if (type === '2' && Password !== SAMPLE_PASSWORD) refuse('密码错误')
    // Income is worked out only for its own ranking and is 0 otherwise. It adds settled and
    // unsettled amounts. The type is '2' for anyone who holds a card or has bought a VIP pack.
    const entries = users(world).map(({ id, avatar, nickname }) => ({
      img: avatar,
      nickname,
      user_count: downlineOf(world, id).flat().length,
      user_amount: type === '2' ? yuan(moneyOf(world, id).SettledAmount + moneyOf(world, id).UnsettledAmount) : 0,
      type: cardsOf(world, id).length || boughtVipPack(world, id) ? '2' : '1',
    }))
    // Sorts a copy, highest first; users with equal figures keep their order in the table.
    const by = (figure: 'user_count' | 'user_amount') =>
      pageOf(
        entries.toSorted((a, b) => b[figure] - a[figure]),
        Page,
        PageSize,
      )
    // The ranking that wasn't asked for comes back as an empty list, so both fields are present
    // either way.
    return {
      RankByPopularity: type === '2' ? [] : by('user_count'),
      RankByIncome: type === '2' ? by('user_amount') : [],
    }
  },

  'ManageUser/UserPromoteQrCode': (_, call) => {
    const { id, nickname } = traveller(call)
    return {
      UserId: id,
      BackUrl: picture('sight-2'),
      PromotionPosterImgUrl: posterPicture(
        `${nickname}邀请你加入`,
        '自住省钱，分享挣钱',
        pageLink(call, 'pages/tabBar/home/index', { fk_user_id: id }),
      ),
    }
  },

  'ManageUser/HotelQRCode': ({ HotelId }, call) => ({
    HotelImgUrl: qrPicture(
      pageLink(call, 'pages/main/hotel/details', {
        id: hotelById(HotelId, call.world).id,
        fk_share_id: traveller(call).id,
      }),
    ),
  }),
}
