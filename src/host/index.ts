// What pages import from the host.
export { pageUrl, type PageUrl, type Query, type QueryValues } from './address'
export {
  onHide,
  onLeave,
  onPageScroll,
  onPullDown,
  onReachBottom,
  onReady,
  onResize,
  onShare,
  onShow,
  onUnload,
  useBackKey,
  useCover,
  usePage,
} from './page'
export {
  changeAddress,
  closeOthers,
  currentPage,
  isAlone,
  navigateBack,
  navigateTo,
  redirectTo,
  reLaunch,
  switchTab,
} from './stack'
export { vLink, vLongPress } from './gestures'
export { NO_CONNECTION, onDemand, untilLoaded } from './onDemand'
