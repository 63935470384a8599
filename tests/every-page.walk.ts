// Every page, whatever it is given: it throws nothing (the fixture sees to that) and leaves no mask standing.
import type { Route } from '@playwright/test'
import { expect, test } from './app'
import { pagesByArea } from './areas'

/** A switch to it closes the page before the next one opens. */
const QUIET_TAB = '/pages/tabBar/gatherProceeds/index'

const keys = 'id Id order orderId orderid OrderId OrderNumber HotelId iHotelId fk_room_id RoomId type url scene Prices'
const oddQuery = keys
  .split(' ')
  .map(key => `${key}=${key === 'id' ? '1' : '%25E4%22{'}`)
  .join('&')

const answering = (Data: unknown) => (route: Route) => route.fulfill({ json: { StatusCode: 0, Data, data: Data } })

/** The sandbox's own reply, with every field but the ids emptied: the shape is right, and nothing else. */
async function hollowed(route: Route) {
  const text = (await (await route.fetch()).text()) || 'null'
  const keep = (key: string, value: unknown) =>
    typeof value === 'object' || /^$|^StatusCode$|id$|No$|Number$/i.test(key)
  await route.fulfill({ json: JSON.parse(text, (key, value) => (keep(key, value) ? value : null)) })
}

const services: Record<string, { query: string; answer(route: Route): Promise<void> }> = {
  'without a query': { query: '', answer: route => route.fallback() },
  'with hollow records': { query: 'id=1&getid=1', answer: hollowed },
  'with the service down': { query: oddQuery, answer: route => route.abort() },
  'with empty replies': { query: oddQuery, answer: answering(null) },
  'with a text for every reply': { query: oddQuery, answer: answering('<b>nonsense') },
  'with a list of junk for every reply': { query: oddQuery, answer: answering([null, 7, {}]) },
}

/** Runs in the page. A call counts as under way until the app has had a moment to act on its reply. */
function countCalls() {
  const send = window.fetch
  const counter = Object.assign(window, { calls: 0 })
  window.fetch = (...call) => {
    counter.calls++
    const reply = send(...call)
    void reply
      .then(response => response.clone().text())
      .catch(() => {})
      .then(() => setTimeout(() => counter.calls--, 20))
    return reply
  }
}

/** Runs in the page. Closes a modal, and tells what the page on top is still busy with. */
function busyWith() {
  document.querySelector<HTMLElement>('[role=alertdialog] button')?.click()
  if (!document.querySelector('[data-top] main > *')) return 'its script'
  if (Reflect.get(window, 'calls')) return 'a call'
  return document.querySelector('[role=alertdialog], [data-top] [data-indicator]')?.textContent ?? 'nothing'
}

const walks = pagesByArea.flatMap(area =>
  Object.entries(services).map(([name, service]) => ({ ...area, name, ...service })),
)

for (const { area, as, pages, name, query, answer } of walks) {
  test(`${area}/ every page holds ${name}`, async ({ app, page }) => {
    test.setTimeout(60_000 + pages.length * 5000)
    await page.addInitScript(countCalls)
    await page.route(/\/api\/(?!token)/, answer)
    await app.open(QUIET_TAB, { as, stored: { newCommercial: { id: 11 } } })
    await app.at(QUIET_TAB)
    const logins = await app.storage()

    for (const path of pages) {
      await test.step(path, async () => {
        // The page before may have ended a login.
        await app.store(logins)
        await page.evaluate(address => (location.hash = address), `${path}?${query}`)
        await expect.poll(() => page.evaluate(busyWith), { intervals: [20] }).toBe('nothing')
        expect.soft(await app.top.textContent(), path).not.toMatch(/undefined|NaN|\[object |\bnull\b/)
        await page.evaluate(address => (location.hash = address), QUIET_TAB)
        await page.waitForFunction(() => history.state?.depth === 1)
      })
    }
    await page.unrouteAll({ behavior: 'ignoreErrors' })
  })
}
