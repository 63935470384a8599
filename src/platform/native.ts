/** What the Android and iOS wrappers put on the window. A call rejects when the user or the phone refuses. */
interface NativeSide {
  call<Result = void>(facility: string, options?: object): Promise<Result>
}

declare global {
  interface Window {
    VennoraNative?: NativeSide
  }
}

/** The phone behind the app; none in a browser. */
export const native = () => window.VennoraNative
