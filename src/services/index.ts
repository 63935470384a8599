import type { AccountEndpoints } from './account'
import type { AfterSaleEndpoints } from './afterSale'
import type { AppEndpoints } from './app'
import type { BookingEndpoints } from './booking'
import type { DealEndpoints } from './deal'
import type { ExchangeEndpoints } from './exchange'
import type { FlightEndpoints } from './flight'
import type { GoodsEndpoints } from './goods'
import type { HotelEndpoints } from './hotel'
import type { HotelOrderEndpoints } from './hotelOrders'
import type { MemberEndpoints } from './member'
import type { PaymentEndpoints } from './payment'
import type { PlaceEndpoints } from './place'
import type { PointsEndpoints } from './points'
import type { ProfileEndpoints } from './profile'
import type { RecreationEndpoints } from './recreation'
import type { TeamEndpoints } from './team'
import type { TicketPackageEndpoints } from './ticketPackage'
import type { TravelEndpoints } from './travel'
import type { UploadEndpoints } from './upload'
import type { VipEndpoints } from './vip'
import type { WalletEndpoints } from './wallet'

/** Every endpoint, by its path below the API base: `{ form, reply }`. */
export type Endpoints = AccountEndpoints &
  AfterSaleEndpoints &
  AppEndpoints &
  ProfileEndpoints &
  UploadEndpoints &
  DealEndpoints &
  ExchangeEndpoints &
  FlightEndpoints &
  GoodsEndpoints &
  MemberEndpoints &
  PaymentEndpoints &
  RecreationEndpoints &
  TicketPackageEndpoints &
  TravelEndpoints &
  BookingEndpoints &
  HotelEndpoints &
  HotelOrderEndpoints &
  PlaceEndpoints &
  PointsEndpoints &
  TeamEndpoints &
  WalletEndpoints &
  VipEndpoints

export type Path = keyof Endpoints
export type FormOf<P extends Path> = Endpoints[P]['form']
export type ReplyOf<P extends Path> = Endpoints[P]['reply']
