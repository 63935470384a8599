import type { Id, NoFields } from './envelope'

export interface AppUpdateInfo {
  versionCode: string | number
  downloadUrl?: string
  forceUpdate?: boolean
  updateType?: 'forcibly' | 'solicit'
}

export interface AppCheckFlag {
  /** When false the app hides its goods and shopping entries. */
  check: boolean
}

/** The position that the main service derives from the phone's network address. In a browser the app has no other. */
export interface IpLocation {
  lon: number
  lat: number
  city: string
  regionName: string
  region: string
}

export interface PartnerLinkSet {
  Hotel?: { Link: string }
  WaiMai?: { Link: string }
  /** Always a mini-program path. */
  YouXuan?: { Link: string }
  Elm?: { H5: string }
  HuaFei?: { H5: string }
  DY?: { H5: string }
}

export interface AppEndpoints {
  'home/AppUpdateConfig': {
    get: true
    form: { version: number; versionName: string; setupPage: boolean; type: 1101 | 1102 }
    reply: AppUpdateInfo
  }
  'base/AppCheck': { form: NoFields; reply: AppCheckFlag }
  'Home/GetIP': { get: true; form: NoFields; reply: IpLocation }
  /** `SID` only for a known `HotelId`. `Message` is then the page's title. */
  'Hotel/SetHome': { form: { HotelId?: Id }; reply: { SID?: Id; Message?: string } }
  /** `LinkType` 1 asks for web addresses, 4 for mini-program paths. */
  'Meituan/GenerateLink': { form: { LinkType: 1 | 4; Sid: string; Region: string }; reply: PartnerLinkSet }
}
