import { ref } from 'vue'
import { deviceSignIn } from '@/common/calls/request'
import { $_showToast } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import type { LocationRecord } from '@/common/place/getLocation'
import { $_hasLoginUserToken } from '@/common/session/session'
import { navigateTo, onHide, usePage } from '@/host'
import { absoluteAddress } from '@/platform/browser'
import { launchMiniProgram } from '@/platform/messaging'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'
import { settings } from '@/settings'
import { GenerateLink } from './partnerLinks'

export const homePicture = (name: string) => settings.homePictures + name

const busyBack = () => $_showToast({ title: '网络繁忙', icon: 'error' })

/**
 * The ways from the home tab and the storefronts into the partner platforms. They open only for a signed-in user, and
 * most of them only with a link set.
 */
export function usePartners(place: () => LocationRecord | undefined) {
  const page = usePage()
  const enabled = ref(false)
  const userId = () => storage.get<Id>('UserId')
  /** Links are made out to one user: the next one needs their own. */
  let linksOwner: Id | undefined

  const links = useLoad(() => GenerateLink(1, storage.get('SaleUserId') ?? '', place()), {
    lazy: true,
    done: () => page.after(600, () => (enabled.value = true)),
  })

  function loadLinks() {
    linksOwner = userId()
    void links.reload()
  }

  onHide(() => (enabled.value = false))

  /** Leads a visitor to the sign-in, unless the start is still signing them in. */
  const signedIn = (open: () => void) => () => {
    if (userId()) open()
    else if (deviceSignIn.underWay) busyBack()
    else $_hasLoginUserToken(busyBack)
  }

  const webLink = (link: () => string | undefined, hrefpan?: 1) =>
    signedIn(() => {
      const url = links.data?.WaiMai?.Link && link()
      if (url) navigateTo('/pages/outerLink/filmlink', { hrefpan, url })
      else busyBack()
    })

  const travelPartner = (partnerPage: string) =>
    signedIn(() => {
      const { account, ...affiliate } = settings.travelPartner
      launchMiniProgram({ account, path: `${partnerPage}?${new URLSearchParams(affiliate)}` })
    })

  const groupBuy = signedIn(() => {
    const path = links.data?.YouXuan?.Link
    if (path) launchMiniProgram({ account: settings.groupBuyPartner.account, path })
    else busyBack()
  })

  const whenEnabled = (open: () => void) => () => (enabled.value || !userId() ? open() : busyBack())

  const platforms = (gate: typeof whenEnabled, hrefpan?: 1) => ({
    delivery: gate(webLink(() => links.data?.WaiMai?.Link, hrefpan)),
    secondDelivery: gate(webLink(() => links.data?.Elm?.H5, hrefpan)),
    hotels: gate(webLink(() => links.data?.Hotel?.Link, hrefpan)),
    groupBuy: gate(groupBuy),
    tickets: gate(travelPartner('pages/ticket/list/list')),
  })

  return {
    tiles: platforms(whenEnabled),
    offers: platforms(whenEnabled, 1),
    /** These open as soon as their link is there. */
    quietTiles: platforms(open => open),
    gourmet: webLink(() => settings.gourmetList && absoluteAddress(settings.gourmetList)),
    travelHotels: travelPartner('pages/hotel/inquire/index'),
    topUp: webLink(() => links.data?.HuaFei?.H5),
    films: webLink(() => links.data?.DY?.H5),

    /** After a new position. */
    async refresh() {
      // A start may still be signing the user in.
      if (!userId()) await deviceSignIn.underWay
      if (userId()) loadLinks()
    },

    /** On each show. */
    resume() {
      if (linksOwner !== userId()) links.clear()
      if (!userId() || !place()) return
      if (links.data?.WaiMai?.Link) enabled.value = true
      else loadLinks()
    },
  }
}

export type Partners = ReturnType<typeof usePartners>
