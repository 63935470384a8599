// Every setting of the build. Give one in the environment or in .env.local; the defaults run with the sandbox.
import { version, versionCode } from '../package.json'

/** One that is given empty counts as not given. */
export const env: Record<string, string | undefined> = Object.fromEntries(
  Object.entries(import.meta.env).filter(([, value]) => value !== ''),
)

/** Root of the main service, ending in "/". */
export const $baseUrl = env.VITE_MAIN_SERVICE ?? '/'
export const $api = `${$baseUrl}api/`

/** Root of the payment-code service, ending in "/". */
export const $baseUrl1 = env.VITE_PROCEEDS_SERVICE ?? '/proceeds/'
export const proceedsApiBase = `${$baseUrl1}api/`

/** A picture below the main service's root. */
export const servicePicture = (path: string) => `${$baseUrl}h5/static/images/${path}`

/** Without a real main service, the sandbox also plays what only a phone has. */
const sandbox = !env.VITE_MAIN_SERVICE

/** A default that is made up, and must not reach real travellers. */
const sample = (value: string) => (sandbox ? value : '')

/** Our own mini-program on the messaging platform: the id of shared cards. */
export const $weChatId = env.VITE_WECHAT_ID ?? sample('gh_vennora')

export const settings = {
  sandbox,
  appName: 'Vennora',
  versionName: version,
  versionCode,
  networkTimeout: 60_000,

  grant: { username: env.VITE_GRANT_USER ?? 'vennora', password: env.VITE_GRANT_PASSWORD ?? '000000' },

  /** The folder of the home tab's tiles and banners. */
  homePictures: env.VITE_HOME_PICTURES ?? 'static/images/home/',
  /** The photos on the sample room pages. */
  sampleRoomPicture: env.VITE_SAMPLE_ROOM_PICTURE ?? sample('/sandbox/pictures/room-3.jpg'),
  sampleMeetingPicture: env.VITE_SAMPLE_MEETING_PICTURE ?? sample('/sandbox/pictures/meeting-2.jpg'),
  /** The photo of the sample orders. */
  sampleGoodsPicture: env.VITE_SAMPLE_GOODS_PICTURE ?? sample('/sandbox/pictures/goods-1.jpg'),
  /** The four photos on the sample tour pages, joined by ",". */
  sampleTourPictures:
    env.VITE_SAMPLE_TOUR_PICTURES ?? sample([2, 1, 3, 4].map(n => `/sandbox/pictures/sight-${n}.jpg`).join()),
  /** The shop behind the home tab's goods banner. */
  bannerShopId: env.VITE_BANNER_SHOP_ID ?? sample('701'),
  /** "12:34": the back-office login of hotel 12 shows the logo of hotel 34. */
  logoAlias: env.VITE_LOGO_ALIAS ?? '',

  /** Our own customer service, as the booking forms dial it. */
  customerService: {
    mobile: env.VITE_SERVICE_MOBILE ?? sample('13700000000'),
    hotline: env.VITE_SERVICE_HOTLINE ?? sample('400-555-0100'),
  },

  travelPartner: {
    account: env.VITE_TRAVEL_PARTNER_ACCOUNT ?? sample('gh_travel'),
    allianceId: env.VITE_TRAVEL_PARTNER_ALLIANCE_ID ?? '0',
    sid: env.VITE_TRAVEL_PARTNER_SID ?? '0',
    ouid: env.VITE_TRAVEL_PARTNER_OUID ?? 'vennora',
  },
  groupBuyPartner: {
    account: env.VITE_GROUP_BUY_ACCOUNT ?? sample('gh_groupbuy'),
    appId: env.VITE_GROUP_BUY_APP_ID ?? sample('wx_groupbuy'),
  },
  /** One mini-program for food delivery and hotels. */
  deliveryPartnerAppId: env.VITE_DELIVERY_PARTNER_APP_ID ?? sample('wx_delivery'),

  /** The travel partner's gourmet list, with our affiliate ids. */
  gourmetList: env.VITE_GOURMET_LIST ?? sample('/sandbox/partner?name=美食林'),
  /** The shop's short web address, which posters name. */
  shortShopAddress: env.VITE_SHORT_SHOP_ADDRESS ?? sample('vennora.example/s'),

  /** The pictures of the mall's fixed introductions. */
  dealerPicture: env.VITE_DEALER_PICTURE ?? `${$baseUrl}h5/static/images/mall/dealer.png`,
  settleInPicture: env.VITE_SETTLE_IN_PICTURE ?? `${$baseUrl}h5/static/images/mall/settle-in.png`,

  /** The provider who counts as the inviter of an applicant whom nobody has invited. */
  defaultServiceId: env.VITE_DEFAULT_SERVICE_ID ?? '31',
  /** The tutorial on a service provider's home. */
  providerTutorial: {
    video: env.VITE_PROVIDER_VIDEO ?? sample('/sandbox/pictures/tutorial.webm'),
    poster: env.VITE_PROVIDER_VIDEO_POSTER ?? sample('/sandbox/pictures/meeting-1.jpg'),
  },

  /** The field in which the income ranking's password travels. */
  rankingPasswordField: env.VITE_RANKING_PASSWORD_FIELD ?? 'Password',

  deals: {
    /** The deal partner's user agreement. */
    agreement: env.VITE_DEAL_AGREEMENT ?? sample('/sandbox/partner?name=用户协议'),
    /** A web page that shows the document given as `file`, for Android's web view, which shows no PDF. */
    viewer: env.VITE_DOCUMENT_VIEWER ?? '',
    /** Our customer service's account in the messaging app. */
    serviceAccount: env.VITE_SERVICE_ACCOUNT ?? sample('vennora_service'),
  },

  proceeds: {
    /** The supplier whose storefront the payment-code tab offers. */
    storefrontId: env.VITE_PROCEEDS_STOREFRONT_ID ?? (sandbox ? '701' : '88'),
    /** The template of the letter by which a company settles to a private account. */
    letterTemplate: env.VITE_SETTLEMENT_LETTER ?? `${$baseUrl1}static/汇付数据授权结算委托书-.docx`,
  },

  /** The demo merchant of the hotel-supply interface. Its key of 24 characters can order rooms and declare them paid. */
  supplyDemo: {
    key: env.VITE_SUPPLY_DEMO_KEY ?? sample('VENNORADEMO2027SUPPLYKEY'),
    contact: {
      Name: env.VITE_SUPPLY_DEMO_NAME ?? sample('林晓'),
      Mobile: env.VITE_SUPPLY_DEMO_MOBILE ?? sample('13500000070'),
    },
  },

  /** A web map that marks {lng}, {lat} (GCJ-02) with {name}. */
  mapAddress:
    env.VITE_MAP_ADDRESS ??
    (sandbox ? '/sandbox/partner?name={name}' : 'https://uri.amap.com/marker?position={lng},{lat}&name={name}'),

  /** Of the map on which a place is chosen. The sandbox plays that map without one. */
  mapKey: env.VITE_MAP_KEY ?? '',

  /** Who the legal texts name. */
  operator: {
    name: env.VITE_OPERATOR_NAME ?? 'Vennora 平台运营方',
    registrationCode: env.VITE_OPERATOR_CODE ?? '',
    /** The website's filing number. */
    filing: env.VITE_OPERATOR_FILING ?? sample('粤ICP备00000000号'),
  },
}
