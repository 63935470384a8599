// Times the app in Chromium with the processor slowed four times, and fails when something is over its limit.
import type { Locator, Page } from '@playwright/test'
import { onPhone } from './phone'

const FRAME_WITHIN = 100
const ROWS = 1000
const POSTS = 500
/** A shared machine drops a frame now and then, whatever it shows. */
const MOST_DROPPED = 0.02
/** Rows are drawn about half a second before they reach the screen. */
const LONGEST_PAUSE = 250
const DISTANCE = 10_000
const ROUNDS = 5

function report(what: string, figure: string, over = false) {
  if (over) process.exitCode = 1
  console.log(`${what.padEnd(44)} ${figure}${over ? '  OVER THE LIMIT' : ''}`)
}

const median = (times: number[]) => Math.round(times.toSorted((a, b) => a - b)[times.length >> 1]!)

/** Taps, and gives the milliseconds until the new page's frame is painted, and until `content` is. */
async function timeTap(page: Page, target: Locator, path: string, content: string) {
  await target.tap({ trial: true })
  await page.waitForTimeout(500)
  return target.evaluate(
    async (element: HTMLElement, selectors) => {
      const start = performance.now()
      const times = []
      element.click()
      for (const selector of selectors) {
        do await new Promise(requestAnimationFrame)
        while (!document.querySelector(selector))
        // A message posted from a frame's callback arrives after that frame's paint.
        const { port1, port2 } = new MessageChannel()
        await new Promise(painted => ((port1.onmessage = painted), port2.postMessage(0)))
        times.push(performance.now() - start)
      }
      return times as [number, number]
    },
    [`[data-top][data-page="${path}"] h1`, `[data-top][data-page="${path}"] ${content}`],
  )
}

/** Opens a page several times, and leaves it open. */
async function benchPage(page: Page, name: string, ...tap: [target: Locator, path: string, content: string]) {
  const rounds = []
  for (let round = 0; round < ROUNDS; round++) {
    if (round) await page.locator('[data-top]').getByLabel('返回').tap()
    rounds.push(await timeTap(page, ...tap))
  }
  const [frame, content] = [median(rounds.map(([ms]) => ms)), median(rounds.map(([, ms]) => ms))]
  const [firstFrame, firstContent] = rounds[0]!.map(Math.round)
  const figures = `frame ${frame} ms, content ${content} ms (first time ${firstFrame}, ${firstContent})`
  report(name, figures, frame > FRAME_WITHIN)
}

interface TraceEvent {
  args?: { frame_reporter?: { state: string; scroll_state: string } }
}

/**
 * The browser scrolls the list as it does under a gesture, and its own record tells which frames never reached the
 * screen. It scrolls on while the script draws the next rows, so the script's longest pause is given too: were that
 * long, rows would come late.
 */
async function benchScrolling(page: Page, rows: string) {
  const main = page.locator('[data-top] main')
  const start = await main.evaluate(list => (list.scrollTop = list.scrollHeight >> 1))
  await page.waitForTimeout(1000)

  const pauses = await page.evaluateHandle(() => {
    const pauses = [0]
    const observer = new PerformanceObserver(tasks => pauses.push(...tasks.getEntries().map(task => task.duration)))
    observer.observe({ type: 'longtask' })
    return pauses
  })
  const [browser, phone] = [page.context().browser()!, await page.context().newCDPSession(page)]
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline.frame'] })
  // A headless browser plays no touch gesture; a wheel's takes the same road.
  const gesture = { x: 200, y: 600, yDistance: -DISTANCE, speed: 1800, gestureSourceType: 'mouse' } as const
  await phone.send('Input.synthesizeScrollGesture', gesture)
  const events: TraceEvent[] = JSON.parse((await browser.stopTracing()).toString()).traceEvents

  const states = events
    .flatMap(({ args }) => args?.frame_reporter ?? [])
    .flatMap(({ state, scroll_state }) => (scroll_state === 'SCROLL_NONE' ? [] : state))
  const dropped = states.filter(state => state === 'STATE_DROPPED').length
  const frames = dropped + states.filter(state => state.startsWith('STATE_PRESENTED')).length
  const scrolled = (await main.evaluate(list => list.scrollTop)) - start
  if (!frames || scrolled < DISTANCE * 0.9) throw new Error(`Nothing to measure: ${frames} frames over ${scrolled} px`)

  const pause = Math.round(Math.max(...(await pauses.jsonValue())))
  const figures = `${dropped} of ${frames} frames dropped, script pauses ${pause ? `up to ${pause}` : 'under 50'} ms`
  report(`scrolling ${rows} at 1,800 px/s`, figures, dropped / frames > MOST_DROPPED || pause > LONGEST_PAUSE)
}

/** From now on the search answers a hundred hotels a page, until there are a thousand. */
async function manyHotels(page: Page) {
  let sample: object[] | undefined
  await page.route('**/api/Hotel/select', async route => {
    const first = Number(new URLSearchParams(route.request().postData()!).get('page')) * 100
    const hotels = (sample ??= (await (await route.fetch()).json()).Data as object[])
    const Data = Array.from({ length: first < ROWS ? 100 : 0 }, (_, n) => ({
      ...hotels[n % hotels.length],
      pk_id: first + n + 1,
      name: `云栖酒店（${first + n + 1}）`,
    }))
    await route.fulfill({ json: { StatusCode: 0, Data } })
  })
}

/** From now on the feed has five hundred posts. */
async function manyPosts(page: Page) {
  let sample: object[] | undefined
  await page.route('**/GetHotelCommunityThemesAsync', async route => {
    const first = (Number(new URLSearchParams(route.request().postData()!).get('PageNumber')) - 1) * 100
    const posts = (sample ??= (await (await route.fetch()).json()).Data as object[])
    const Data = Array.from({ length: first < POSTS ? 100 : 0 }, (_, n) => ({
      ...posts[n % posts.length],
      Id: first + n + 1,
      Content: `今天的行程（${first + n + 1}）`,
    }))
    await route.fulfill({ json: { StatusCode: 0, Data } })
  })
}

/** Scrolls until the row with this number is there. */
async function loadAll(page: Page, last: number) {
  await page.waitForFunction(
    rows => {
      const main = document.querySelector('[data-top] main')
      if (main) main.scrollTop = main.scrollHeight
      return main?.textContent.includes(`（${rows}）`)
    },
    last,
    { polling: 200, timeout: 120_000 },
  )
  // While a route is set, the browser caches no picture.
  await page.unrouteAll()
}

await onPhone(async page => {
  const top = page.locator('[data-top]')
  await page.evaluate(() => localStorage.setItem('User_memberClose', '[1]'))
  await (await page.context().newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 })

  await page.goto('/', { waitUntil: 'commit' })
  const shown = await page.waitForFunction(() => document.querySelector('article') && performance.now())
  report('start, until the home tab shows its hotels', `${Math.round(Number(await shown.jsonValue()))} ms`)

  const search = top.getByRole('button', { name: '搜索酒店' })
  await benchPage(page, 'results', search, '/pages/main/hotel/search', 'article')

  await top.getByLabel('返回').tap()
  await manyHotels(page)
  await search.tap()
  await loadAll(page, ROWS)
  await benchScrolling(page, `${ROWS} hotels`)

  await top.locator('main').evaluate(main => main.scrollTo(0, 0))
  await benchPage(
    page,
    `hotel page, over ${ROWS} hotels`,
    top.locator('article h3').first(),
    '/pages/main/hotel/details',
    'article',
  )
  const book = top.locator('article').first().getByRole('button', { name: '预订' })
  await benchPage(page, 'booking form', book, '/pages/main/hotel/generate', '[data-total]')

  const startAt = async (route: string) => {
    await page.goto('/favicon.svg')
    await page.goto(`/#/pages/${route}`)
  }
  await startAt('mall/home/index')
  await benchPage(page, 'goods of the mall', top.locator('article h3').first(), '/pages/mall/details/index', 'main h2')
  await startAt('airTicket/home/index')
  await benchPage(
    page,
    'flights',
    top.getByRole('button', { name: '搜索', exact: true }),
    '/pages/airTicket/flight-list/index',
    'article',
  )
  await startAt('merchantEnter/hotel/hotel-manage')
  await benchPage(
    page,
    "a hotel's orders",
    top.getByRole('button', { name: '订单管理' }),
    '/pages/merchantEnter/hotel/order-list',
    'article',
  )

  await manyPosts(page)
  await startAt('tabBar/community/index')
  await loadAll(page, POSTS)
  await benchScrolling(page, `${POSTS} posts`)
})
