// Renders the vector artwork to the bitmaps that the app and the sandbox serve.
// Usage: npx tsx art/render.ts [filter]   (keeps the output paths that contain the filter)
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join, sep } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromium, type Page } from '@playwright/test'
import { chromiumPath } from '../scripts/chromium'

/**
 * render picks the encoder from the extension of output. It also calls draw, inside the try of the
 * main loop, so a drawing that throws costs only its own job.
 */
interface Job {
  /** Relative to the project's root. */
  output: string
  draw: () => string
  /**
   * On a scale of 100. PNG output ignores it, and for JPEG it is the first value tried.
   */
  quality: number
  maxBytes?: number
}

const ROOT = fileURLToPath(new URL('..', import.meta.url))
const PICTURES = 'sandbox/pictures'
const LOWEST_QUALITY = 60

/**
 * The source name carries the target format: art/app/icons/logo.png.svg becomes
 * public/icons/logo.png. A missing folder gives no jobs.
 */
function appJobs(): Job[] {
  const folder = join(ROOT, 'art/app')
  if (!existsSync(folder)) return []
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => /\.(png|jpg|webp)\.svg$/.test(file))
    .sort()
    .map(file => ({
      output: `public/${file.replace(/\.svg$/, '').replaceAll(sep, '/')}`,
      draw: () => readFileSync(join(folder, file), 'utf8'),
      quality: 86,
    }))
}

async function sceneJobs(): Promise<Job[]> {
  const { scenes } = await import('./scenes/index')
  return Object.entries(scenes).map(([name, draw]) => ({
    output: `${PICTURES}/${name}.jpg`,
    draw,
    quality: 80,
    maxBytes: 70_000,
  }))
}

/**
 * Encodes through a canvas in the page, because page.screenshot offers PNG and JPEG only. The
 * canvas takes quality as a share, so 86 becomes 0.86.
 */
async function toWebp(page: Page, png: Buffer, quality: number) {
  const url = await page.evaluate(
    async ([base64, share]) => {
      const picture = Object.assign(new Image(), { src: `data:image/png;base64,${base64}` })
      // Without this wait the picture might have neither size nor pixels when the canvas is made.
      await picture.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: picture.width, height: picture.height })
      canvas.getContext('2d')!.drawImage(picture, 0, 0)
      return canvas.toDataURL('image/webp', share)
    },
    [png.toString('base64'), quality / 100] as const,
  )
  return Buffer.from(url.split(',')[1]!, 'base64')
}

async function render(page: Page, { output, draw, quality, maxBytes = Infinity }: Job) {
  const clip = await page.evaluate(async source => {
    // Parsed as XML, so that a malformed drawing fails instead of coming out half drawn.
    const parsed = new DOMParser().parseFromString(source, 'image/svg+xml')
    const fault = parsed.querySelector('parsererror')
    if (fault) throw new Error(fault.textContent ?? 'Malformed SVG')
    const svg = parsed.documentElement
    const width = Math.round(Number.parseFloat(svg.getAttribute('width') ?? ''))
    const height = Math.round(Number.parseFloat(svg.getAttribute('height') ?? ''))
    // A missing attribute parses to NaN, which fails this test just as 0 does.
    if (!width || !height) throw new Error('The drawing needs a width and a height')
    document.body.replaceChildren(svg)
    await document.fonts.ready
    return { x: 0, y: 0, width, height }
  }, draw())
  await page.setViewportSize({ width: clip.width, height: clip.height })

  const png = () => page.screenshot({ type: 'png', omitBackground: true, clip })
  if (output.endsWith('.png')) return png()
  if (output.endsWith('.webp')) return toWebp(page, await png(), quality)
  // Steps down by 4 until the file fits: from 80 the tries are 80, 76, 72, 68, 64 and 60. The last
  // is returned even when it exceeds maxBytes; without a maxBytes the first one wins.
  for (let tried = quality; ; tried -= 4) {
    const bytes = await page.screenshot({ type: 'jpeg', quality: tried, clip })
    if (bytes.length <= maxBytes || tried <= LOWEST_QUALITY) return bytes
  }
}

const filter = process.argv[2] ?? ''
/**
 * Scene outputs begin with sandbox/pictures, so a filter that starts with public can skip loading
 * the scenes.
 */
const jobs = [...appJobs(), ...(filter.startsWith('public') ? [] : await sceneJobs())].filter(job =>
  job.output.includes(filter),
)

const browser = await chromium.launch({ executablePath: chromiumPath() })
try {
  const page = await browser.newPage()
  // The style lands in the head, so it survives when render replaces the body's children for each
  // job.
  await page.setContent('<style>body{margin:0}body>svg{display:block}</style>')
  for (const job of jobs) {
    try {
      const bytes = await render(page, job)
      const path = join(ROOT, job.output)
      mkdirSync(dirname(path), { recursive: true })
      writeFileSync(path, bytes)
      console.log(`${job.output}  ${Math.ceil(bytes.length / 1000)} KB`)
    } catch (error) {
      console.error(`${job.output} failed:`, error)
      // Marks the run as failed but lets the remaining jobs and the closing of the browser go
      // ahead.
      process.exitCode = 1
    }
  }
} finally {
  await browser.close()
}
