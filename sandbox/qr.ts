import { renderSVG } from 'uqr'
import { findRoute } from '../src/routes'
import { addDeskJobs } from './desk'
import { escapeHtml, type Call, type Resources } from './endpoint'
import { table, type World } from './world'

/** The address of a picture of a QR code. */
export const qrPicture = (text: string) => `/sandbox/qr?${new URLSearchParams({ text })}`

/** The address of a poster with a QR code on it. */
export const posterPicture = (title: string, line: string, text: string) =>
  `/sandbox/poster?${new URLSearchParams({ title, line, text })}`

const pagePath = (route: string, query: Record<string, string | number>) =>
  `/${route}?${Object.entries(query)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&')}`

/** Opens a page of the app from outside, as a phone's camera does. */
export const pageLink = ({ origin }: Call, route: string, query: Record<string, string | number>) =>
  `${origin}/#${pagePath(route, query)}`

const drawn = (text: string, at = '') =>
  renderSVG(text, { ecc: 'M', border: 2 }).replace(
    '<svg',
    `<svg width="400" height="400" shape-rendering="crispEdges" ${at}`,
  )

/** The titles of the codes that a phone has shown, by what they say. */
const shownCodes = table(() => new Map<string, string>())

/** Puts a code on the desk, above the earlier ones. */
export function showCode(world: World, text: string, title = findRoute(/#([^?]+)/.exec(text)?.[1] ?? '')?.title) {
  shownCodes(world).delete(text)
  shownCodes(world).set(text, title || '二维码')
}

addDeskJobs(world =>
  [...shownCodes(world)]
    .filter(([text]) => /^https?:/.test(text))
    .map(([link, title]) => ({ group: '出示过的二维码', number: link, title, steps: {}, link }))
    .toReversed(),
)

export const qrResources: Resources = {
  qr: ({ text }, { world }) => {
    if (!text) return undefined
    showCode(world, text)
    return { type: 'image/svg+xml', body: drawn(text) }
  },

  poster: ({ title = '', line = '', text }, { world }) => {
    if (!text) return undefined
    showCode(world, text, title)
    const body = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="840" viewBox="0 0 600 840"
 font-family="system-ui,sans-serif" text-anchor="middle">
<rect width="600" height="840" fill="#16be6f"/><rect x="60" y="230" width="480" height="540" rx="24" fill="#fff"/>
<text x="300" y="116" font-size="40" font-weight="700" fill="#fff">${escapeHtml(title)}</text>
<text x="300" y="174" font-size="26" fill="#fff">${escapeHtml(line)}</text>
${drawn(text, 'x="100" y="266"')}
<text x="300" y="720" font-size="24" fill="#1c2b33">扫一扫，立即查看</text></svg>`
    return { type: 'image/svg+xml', body }
  },
}
