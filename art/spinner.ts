// Draws the loading spinner as a looping GIF: npx tsx art/spinner.ts
import { mkdirSync, writeFileSync } from 'node:fs'

const SIZE = 160
const RADIUS = 40
const HALF_STROKE = 5.5
const FRAMES = 24
/**
 * 24 frames of 4 hundredths make one turn in 0.96 seconds.
 */
const FRAME_CENTISECONDS = 4
const GREEN = [0x16, 0xbe, 0x6f]
const COLOUR_BITS = 5
const SHADES = 1 << COLOUR_BITS
const TURN = 2 * Math.PI

const clamp = (value: number) => Math.min(1, Math.max(0, value))
/**
 * GIF stores numbers with the low byte first: 160 becomes 160, 0.
 */
const word = (value: number) => [value & 0xff, value >> 8]
const ascii = (text: string) => [...Buffer.from(text, 'ascii')]

/** How green a point is, 0 to 1: a pale ring, and on it a round head with a fading tail. */
function greenness(x: number, y: number, head: number): number {
  // The edge fades over one pixel: distance 5 gives 1, 5.5 gives 0.5 and 6 gives 0.
  const cover = (distance: number) => clamp(HALF_STROKE + 0.5 - distance)
  // The share of a turn by which the point trails the head. `atan2` can exceed `head`, so a turn
  // is added to keep the remainder positive.
  const behind = ((head - Math.atan2(y, x) + TURN) % TURN) / TURN
  const ring = cover(Math.abs(Math.hypot(x, y) - RADIUS)) * Math.max(0.12, 1 - behind * 1.2)
  // The ring jumps from full to pale just ahead of the head, and this disc rounds that end off.
  const cap = cover(Math.hypot(x - RADIUS * Math.cos(head), y - RADIUS * Math.sin(head)))
  return Math.max(ring, cap)
}

function drawFrame(frame: number): number[] {
  // With an even size the centre falls between pixels, at 79.5.
  const centre = (SIZE - 1) / 2
  return Array.from({ length: SIZE * SIZE }, (_, at) => {
    const x = (at % SIZE) - centre
    const y = Math.floor(at / SIZE) - centre
    return Math.round(greenness(x, y, (frame / FRAMES) * TURN) * (SHADES - 1))
  })
}

/** GIF's LZW: codes widen as the table grows, and a full table is simply kept. */
function compress(pixels: number[]): number[] {
  const clearCode = SHADES
  const endCode = SHADES + 1
  const table = new Map<number, number>()
  const bytes: number[] = []
  let nextCode = endCode + 1
  let width = COLOUR_BITS + 1
  let pending = 0
  let pendingBits = 0

  function emit(code: number) {
    pending |= code << pendingBits
    for (pendingBits += width; pendingBits >= 8; pendingBits -= 8) {
      bytes.push(pending & 0xff)
      pending >>= 8
    }
    // This runs before `compress` stores the entry for the code just written. Once 64 is the next
    // code, the following codes take 7 bits. GIF allows 12 at most.
    if (nextCode === 1 << width && width < 12) width++
  }

  emit(clearCode)
  const lastRun = pixels.reduce((run, pixel) => {
    // A pixel is below `SHADES`, so each pair of run and pixel has its own key. Single shades are
    // their own codes, which lets the first pixel start the run.
    const key = run * SHADES + pixel
    const known = table.get(key)
    if (known !== undefined) return known
    emit(run)
    if (nextCode < 4096) table.set(key, nextCode++)
    return pixel
  })
  emit(lastRun)
  emit(endCode)
  return pendingBits ? [...bytes, pending] : bytes
}

/**
 * GIF data comes in blocks of up to 255 bytes, each after its length, and a zero ends them: 300
 * bytes become blocks of 255 and 45.
 */
function inBlocks(bytes: number[]): number[] {
  const blocks: number[] = []
  for (let at = 0; at < bytes.length; at += 255) {
    const block = bytes.slice(at, at + 255)
    blocks.push(block.length, ...block)
  }
  return [...blocks, 0]
}

const size = [...word(SIZE), ...word(SIZE)]
const header = [...ascii('GIF89a'), ...size, 0xf0 | (COLOUR_BITS - 1), 0, 0]
/**
 * Shade 0 is white and shade 31 the full green.
 */
const palette = Array.from({ length: SHADES }, (_, shade) =>
  GREEN.map(channel => Math.round(255 + ((channel - 255) * shade) / (SHADES - 1))),
).flat()
const loopForever = [0x21, 0xff, 11, ...ascii('NETSCAPE2.0'), 3, 1, ...word(0), 0]
const delay = [0x21, 0xf9, 4, 0, ...word(FRAME_CENTISECONDS), 0, 0]
const wholeImage = [0x2c, ...word(0), ...word(0), ...size, 0, COLOUR_BITS]
const frames = Array.from({ length: FRAMES }, (_, frame) => [
  ...delay,
  ...wholeImage,
  ...inBlocks(compress(drawFrame(frame))),
]).flat()

const folder = new URL('../public/h5/static/images/', import.meta.url)
mkdirSync(folder, { recursive: true })
writeFileSync(
  new URL('loading4.gif', folder),
  Uint8Array.from([...header, ...palette, ...loopForever, ...frames, 0x3b]),
)
