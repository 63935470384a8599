// The areas of the app as the tests cut it: which pages, and who opens them. Its walks lie in tests/<area>/.
import { routeTitles } from '../src/routes'

export const REGULAR = '13800138000'
export const VIP = '13900139000'
export const HOTEL = '13700000000'
export const PROVIDER = '13700000001'
export const SUPPLIER = '13700000002'
export const RECREATION = '13700000003'
export const AGENT = '13700000004'
export const PARTNER = '13600000001'
export const SHOP = '13600000011'

/** A page belongs to the first area that its path, below /pages/, fits. */
const areas: Record<string, { paths: RegExp; as?: string[] }> = {
  travel: { paths: /^(travel|travelAround|ticketPackage|tabBar\/ticketPackage)\// },
  flight: { paths: /^airTicket\// },
  recreation: { paths: /^recreation\//, as: [RECREATION] },
  mall: { paths: /^(mall|aggregationMall)\// },
  onboarding: {
    paths: /^gatherProceeds\/(selfHelp\/|partnership\/(business(Tiny|Carnet|esQrcode)|qrcodeSet|set|invited))/,
    as: [PARTNER, SHOP],
  },
  proceeds: { paths: /^(tabBar\/)?gatherProceeds\//, as: [PARTNER, SHOP] },
  recreationOffice: { paths: /^merchantEnter\/recreation/, as: [RECREATION] },
  hotelOffice: { paths: /^(tabBar\/enter|merchantEnter\/(hotel|integral))/, as: [HOTEL] },
  provider: { paths: /^merchantEnter\/service\//, as: [PROVIDER] },
  supplier: { paths: /^merchantEnter\/supplier/, as: [SUPPLIER] },
  agent: { paths: /^agent\//, as: [AGENT] },
  sales: { paths: /^merchant\// },
  storefront: { paths: /^main\/supplier\// },
  community: { paths: /^(tabBar\/community|user\/my-guest)\//, as: [SUPPLIER] },
  user: { paths: /^(user|pay|tabBar\/my)\// },
  hotel: { paths: /^(main|member|tabBar)\// },
  shell: { paths: /./ },
}

const areaOf = (path: string) => Object.keys(areas).find(name => areas[name]!.paths.test(path.slice('/pages/'.length)))

/** A traveller is signed in beside each area's own role. */
export const pagesByArea = Object.entries(areas).map(([area, { as = [] }]) => ({
  area,
  as: [REGULAR, ...as],
  pages: [...routeTitles.keys()].filter(path => areaOf(path) === area),
}))
