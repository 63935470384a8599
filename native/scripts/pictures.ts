// Draws the logo over every icon and launch picture of the templates, each at the size that it has.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { changed } from './edit'

const logo = readFileSync(new URL('../../art/app/static/images/logo.png.svg', import.meta.url), 'utf8')

/** The logo on another ground than its rounded square, with a margin around its 240 units. */
const regrounded = (ground: string, margin = 0) =>
  changed(
    logo,
    [/<rect [^>]*\/>/, ground],
    ['viewBox="0 0 240 240"', `viewBox="${-margin} ${-margin} ${240 + 2 * margin} ${240 + 2 * margin}"`],
  )

const SQUARE = '<rect x="-60" y="-60" width="360" height="360" fill="url(#g1)"/>'
const DISC = '<circle cx="120" cy="120" r="120" fill="url(#g1)"/>'

const drawn = (svg: string, side: number) => sharp(Buffer.from(svg), { density: (72 * side) / 240 }).resize(side, side)

async function launchPicture(width: number, height: number) {
  // The square one is cropped to the screen.
  const input = await drawn(logo, Math.round(Math.max(width, height) / 10)).toBuffer()
  return sharp({ create: { width, height, channels: 3, background: '#fff' } }).composite([{ input }])
}

function pictureFor(file: string, width: number, height: number) {
  if (/splash[^\\/]*$/.test(file)) return launchPicture(width, height)
  // Both systems cut their own shape: iOS from an opaque square, Android from the middle two thirds.
  if (file.includes('AppIcon')) return drawn(regrounded(SQUARE), width).removeAlpha()
  if (file.includes('foreground')) return drawn(regrounded(SQUARE, 60), width)
  return drawn(file.includes('round') ? regrounded(DISC) : logo, width)
}

export async function drawPictures(folder: string) {
  for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!file.endsWith('.png')) continue
    const { width, height } = await sharp(readFileSync(join(folder, file))).metadata()
    await (await pictureFor(file, width, height)).png().toFile(join(folder, file))
  }
}
