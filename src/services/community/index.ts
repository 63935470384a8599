import type { Acknowledged, Id } from '../envelope'
import type { SalesHotel, SalesMerchant } from '../sales'

export interface CommunityReply {
  Id: Id
  UserId: Id
  NickName: string
  Content: string
  /** 1 a comment, 2 a reply to one. */
  ReplyType: number
}

export interface CommunityPost {
  Id: Id
  UserId: Id
  NickName: string
  Headimgurl: string
  BGImage: string
  Content: string
  /** Addresses joined by ",". */
  Images: string
  /** 0 none, 1 a room, 2 a voucher, 3 a venue's product. */
  ProductType: number
  ProductId: Id
  /** The product's hotel or venue. */
  HotelId: Id
  ProductName: string
  Image: string
  CreateTime: string
  IsLike: boolean
  /** `Id` is the liker's. */
  HotelCommunityThemeLikes: { Id: Id; NickName: string }[]
  HotelCommunityThemeReplies: CommunityReply[]
}

/** What tells a new post from an edited one, and links its product. */
export type PostKeys = Partial<Pick<CommunityPost, 'Id' | 'ProductId' | 'ProductType' | 'HotelId'>>

/** The reward is `first_ratio`, in yuan and not a share, or else `UserReward`. */
interface Promotable {
  pk_id: Id
  Price: number
  first_ratio?: number
  UserReward?: number
}
export interface PromotableRoom extends Promotable {
  HotelId: Id
  Name: string
  ImageUrl: string
}
export interface PromotableProduct extends Promotable {
  FunId: Id
  Product: string
  HeadImg: string
  /** 0 is a voucher. */
  ProductType: number
}

export interface CommunityEndpoints {
  'HotelCommunityTheme/GetHotelCommunityThemesAsync': {
    form: { PageNumber: number; PageSize: number; loginUserId: Id; UserId?: Id }
    reply: CommunityPost[]
  }
  /** `OptType`: 1 likes, 2 takes the like back, 3 deletes. */
  'HotelCommunityTheme/UpdateCommunityThemeAsync': { form: { Id: Id; OptType: 1 | 2 | 3 }; reply: Acknowledged }
  'HotelCommunityTheme/AddHotelCommunityThemeReplyAsync': {
    form: { ForumTopicId: Id; ReplyType: 1 | 2; ForumTopicReplyId?: Id; Content: string; ClientType: 3 }
    reply: Acknowledged
  }
  'HotelCommunityTheme/UpdateCommunityThemeReplyAsync': { form: { Id: Id; OptType: 3 }; reply: Acknowledged }
  'HotelCommunityTheme/SetUserImage': { form: { BackgroundImage: string }; reply: Acknowledged }
  /** With an `Id` it edits that post, whose `HotelId` stays: `Images` is all that it has from now on. */
  'HotelCommunityTheme/AddHotelCommunityThemeAsync': {
    form: PostKeys & { Content: string; Images: string; DelImages?: string; ClientType: 3 }
    reply: Acknowledged
  }
  'HotelCommunityTheme/Select': {
    form: { City: string; PageSize: number } & ({ keywords: string; Class: 0 } | { HotelId: Id })
    reply: SalesHotel[]
  }
  'HotelCommunityTheme/FindNeighFun': {
    form: { City: string; PageSize: number } & ({ PoiName: string; Class: 0; Page: 1 } | { iFunId: Id })
    reply: SalesMerchant[]
  }
  /** `OrderType`: 0 the newest first, 1 the best sold. */
  'HotelCommunityTheme/GetHotelRoomsAsync': {
    form: { HotelId: Id; PageNumber: number; PageSize: number; name: string; OrderType: number }
    reply: PromotableRoom[]
  }
  /** `SortType`: 0 the newest first, 2 the best sold. */
  'HotelCommunityTheme/GetProducts': {
    form: { iFunId: Id; PageNumber: number; SortType: number; vSearchValue: string }
    reply: PromotableProduct[]
  }
}
