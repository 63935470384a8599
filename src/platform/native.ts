// The facilities of the phone. The wrapper in native/ gives each of them another side.

export interface Authorisation {
  openId: string
  unionId: string
  accessToken: string
}

export interface ShareCard {
  title: string
  /** The page that the card opens, with its query. */
  path: string
  text?: string
  picture?: string
  /** The mini-program that shows the page. */
  id?: string
  /** Opened where mini-programs cannot run. */
  webAddress?: string
  /** Its page serves only in the mini-program, so that a link to it would lead nowhere. */
  cardOnly?: boolean
}

export interface AddressParts {
  province?: string
  city?: string
  district?: string
  street?: string
  streetNum?: string
}

/** All coordinates are GCJ-02. */
export interface Fix extends AddressParts {
  lat: number
  lng: number
}

export interface PhoneContact {
  name: string
  remark: string
  mobile: string
  weChat: string
}

export type MiniProgram = { path: string } & ({ account: string } | { appId: string })

/** A facility rejects when the user or the phone refuses. One that can be cancelled then gives nothing. */
export interface Facilities {
  lockPortrait(): void
  installUpdate(options: { url: string; forced: boolean }): void
  /** A web address in the system browser, or another app by its address. */
  openBrowser(options: { url: string }): void
  /** Over the app, until the user closes it. */
  showWebPage(options: { url: string }): void
  dial(options: { number: string }): void
  locate(): Fix
  locationDenied(): boolean
  openPermissionSettings(): void
  scanCode(): string | undefined
  /** Asked on Android alone, whose web view opens only one of the two. */
  pictureSource(): 'camera' | 'album' | undefined
  savePicture(options: { dataUrl: string }): void
  saveDocument(options: { name: string; dataUrl: string }): void
  addContact(contact: PhoneContact): void
  readPassword(options: { name: string }): string | undefined
  keepPassword(options: { name: string; password: string }): void
  removePassword(options: { name: string }): void
  canAuthorise(): boolean
  authorise(): Authorisation | undefined
  share(card: ShareCard): void
  launchMiniProgram(target: MiniProgram): void
  /** Gives whether it was paid. */
  requestPayment(options: { provider: 'wxpay' | 'alipay'; orderInfo: unknown }): boolean
}

export interface NativeSide {
  call<Name extends keyof Facilities>(
    facility: Name,
    ...options: Parameters<Facilities[Name]>
  ): Promise<ReturnType<Facilities[Name]>>
}

declare global {
  interface Window {
    VennoraNative?: NativeSide
  }
}

/** The phone behind the app; none in a browser. */
export const native = () => window.VennoraNative
