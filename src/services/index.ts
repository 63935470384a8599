/*
 * Joins the endpoint maps of the app's areas into one type keyed by path, from which a typed call
 * derives the rest: the path picks the form that goes out and the reply that comes back. All of it
 * is erased on compiling, so nothing here checks at run time that a reply has its declared shape.
 * The maps are intersected: a path declared in two of them would have to satisfy both entries at
 * once, and fields whose types conflict become `never`.
 */
import type { AccountEndpoints } from './account'
import type { AfterSaleEndpoints } from './afterSale'
import type { AgentEndpoints } from './agent'
import type { AppEndpoints } from './app'
import type { CommunityEndpoints } from './community'
import type { DealEndpoints } from './deal'
import type { ExchangeEndpoints } from './exchange'
import type { FlightEndpoints } from './flight'
import type { GoodsEndpoints } from './goods'
import type { HotelEndpoints } from './hotel'
import type { HotelOfficeEndpoints } from './hotelOffice'
import type { MemberEndpoints } from './member'
import type { OfficeEndpoints } from './office'
import type { OnboardingEndpoints } from './onboarding'
import type { PartnerGoodsEndpoints } from './partnerGoods'
import type { PaymentEndpoints } from './payment'
import type { PlaceEndpoints } from './place'
import type { ProceedsEndpoints } from './proceeds'
import type { ProfileEndpoints } from './profile'
import type { PromotionEndpoints } from './promotion'
import type { ProviderEndpoints } from './provider'
import type { RecreationEndpoints } from './recreation'
import type { RecreationOfficeEndpoints } from './recreationOffice'
import type { SalesEndpoints } from './sales'
import type { StorefrontEndpoints } from './storefront'
import type { SupplierEndpoints } from './supplier'
import type { TicketPackageEndpoints } from './ticketPackage'
import type { TravelEndpoints } from './travel'
import type { UploadEndpoints } from './upload'
import type { WalletEndpoints } from './wallet'

/** All endpoints that pages call through `common/calls`, by their path below the API base: `{ form, reply }`, and `get`. */
export type Endpoints = AccountEndpoints &
  AfterSaleEndpoints &
  AgentEndpoints &
  AppEndpoints &
  CommunityEndpoints &
  DealEndpoints &
  ExchangeEndpoints &
  FlightEndpoints &
  GoodsEndpoints &
  HotelEndpoints &
  HotelOfficeEndpoints &
  MemberEndpoints &
  OfficeEndpoints &
  OnboardingEndpoints &
  PartnerGoodsEndpoints &
  PaymentEndpoints &
  PlaceEndpoints &
  ProceedsEndpoints &
  ProfileEndpoints &
  PromotionEndpoints &
  ProviderEndpoints &
  RecreationEndpoints &
  RecreationOfficeEndpoints &
  SalesEndpoints &
  StorefrontEndpoints &
  SupplierEndpoints &
  TicketPackageEndpoints &
  TravelEndpoints &
  UploadEndpoints &
  WalletEndpoints

/**
 * Keys are exact, case included: `Hoteladmin/bank` and `HotelAdmin/Bank` are two paths, and only
 * the first replies with a `HotelPurse`.
 */
export type Path = keyof Endpoints
/** Those marked `get: true` are asked by GET, with their fields in the query. All others are posted. */
export type GetPath = { [P in Path]: Endpoints[P] extends { get: true } ? P : never }[Path]
/**
 * For `HotelAdmin/SetRoomNum` this is `{ vOrderNo: string; vRoomNum: string }`. A union of paths
 * gives the union of their forms, which no longer tells which form belongs to which path.
 */
export type FormOf<P extends Path> = Endpoints[P]['form']
/**
 * `ManageUser/GetMember` gives `MemberInfo`. An entry without a `reply` would stop this lookup
 * from compiling.
 */
export type ReplyOf<P extends Path> = Endpoints[P]['reply']
