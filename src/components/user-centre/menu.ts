// Where the entries of the user centre lead.
import { navigateTo, pageUrl, switchTab, type PageUrl } from '@/host'
import { LOGIN_PAGE } from '@/routes'

/** `balance` opens the points, and `integral` the balance that was topped up. */
const userMenu = {
  newProfitDetail: '/pages/user/my/new-profit-detail',
  newBalanceDetail: '/pages/user/my/balance',
  integral: '/pages/main/hotel-integral/balance',
  balance: '/pages/mall/integral/integralList',
  presellOrder: '/pages/recreation/order/presell-list',
  coupon: pageUrl('/pages/member/coupon/select', { type: 'present' }),
  hotelOrder: '/pages/user/order/hotel-order-list',
  storeOrder: '/pages/user/order/store-order-list',
  travelOrder: '/pages/travel/order/list',
  airTicketOrder: '/pages/airTicket/order/list',
  recreationOrder: '/pages/recreation/order/list',
  cardOrder: '/pages/recreation/cardorder/list',
  integralOrder: '/pages/mall/integral/orderlist',
  myCustomer: '/pages/user/my/customer',
  myMember: '/pages/user/my/myMember',
  indirectMember: '/pages/user/my/indirectMember',
  community: '/pages/tabBar/community/index',
  myPromotionCode: '/pages/user/my/promotion-code',
  myRanking: '/pages/user/my/ranking',
  extendDetail: '/pages/user/my/extendDetail',
  earningStatistics: '/pages/user/my/earning-statistics',
  earningDetails: '/pages/user/my/earning-details',
  withdrawalsRecord: '/pages/user/my/withdrawals-record',
  withdrawals: '/pages/user/withdrawals/list',
  mySet: '/pages/user/my/set',
  myAddress: '/pages/user/my/address',
  mallVip: '/pages/mall/vip-list/index',
  agreement: '/pages/login/agreement',
  policy: '/pages/login/policy',
  allOrder: '/pages/user/my/allOrder',
  allOrder2: pageUrl('/pages/user/my/allOrder', { type: 2 }),
  allOrder3: pageUrl('/pages/user/my/allOrder', { type: 3 }),
  allOrder4: pageUrl('/pages/user/my/allOrder', { type: 4 }),
  teamMeeting: '/pages/tabBar/team-meeting/index',
  enterPage: '/pages/tabBar/enter/index',
} satisfies Record<string, PageUrl>

export interface MenuTarget {
  key: keyof typeof userMenu
  /** Goes into the query. */
  type?: number
  /** Opens for a visitor too. */
  forAll?: boolean
}

export interface MenuEntry extends MenuTarget {
  label: string
  /** An icon class, with its colour if it has one. */
  icon?: string
  /** A count or an amount that it shows. */
  figure?: number
}

/** Whoever is not signed in gets the sign-in page, which leads to `returnTo` afterwards. */
export function useUserMenu(signedIn: () => boolean, returnTo: PageUrl) {
  const signIn = () => navigateTo(LOGIN_PAGE, { url: returnTo.slice(1) })

  function open({ key, type, forAll }: MenuTarget) {
    if (!forAll && !signedIn()) signIn()
    else if (!navigateTo(userMenu[key], { type })) switchTab(userMenu[key])
  }

  return { open, signIn }
}
