/*
 * Answers a few app-wide calls with fixed or echoed values, and serves the page that the generated
 * partner links open, so a link's name travels through the query into that page.
 */
import { escapeHtml, webPage, type Handlers, type Resources } from '../endpoint'

export const app: Handlers = {
  'home/AppUpdateConfig': ({ versionName }) => ({ versionCode: versionName }),

  'base/AppCheck': () => ({ check: true }),

  'Home/GetIP': () => ({ lon: 113.3245, lat: 23.1291, city: '广州', regionName: '广东', region: '天河区' }),

  'Meituan/GenerateLink': (_, { origin }) => {
    // Encoding keeps characters such as & in a name from splitting the query.
    const link = (name: string) => `${origin}/sandbox/partner?name=${encodeURIComponent(name)}`
    return {
      Hotel: { Link: link('美团酒店') },
      WaiMai: { Link: link('美团外卖') },
      YouXuan: { Link: 'pages/index/index?from=vennor' },
      Elm: { H5: link('饿了么') },
      HuaFei: { H5: link('话费充值') },
      DY: { H5: link('电影票') },
    }
  },
}

export const appResources: Resources = {
  // The name comes from the query, so it is escaped before it enters the markup; a missing one
  // reads as empty.
  partner: ({ name = '' }) => webPage(name, `<section>正式环境中，这里是“${escapeHtml(name)}”的页面。</section>`),
}
