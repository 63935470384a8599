// What every walk starts from: a phone with the app, in a sandbox world of its own.
import { randomUUID } from 'node:crypto'
import { setTimeout as pass } from 'node:timers/promises'
import { test as base, expect, type Locator, type Page, type Request, type Route } from '@playwright/test'
import type { Path, ReplyOf } from '../src/services'

export { expect }
export { AGENT, HOTEL, PARTNER, PROVIDER, RECREATION, REGULAR, SHOP, SUPPLIER, VIP } from './areas'

const endpoint = (path: string) => (url: URL) => url.pathname.toLowerCase().endsWith(`/api/${path.toLowerCase()}`)

/** By how much a text is wider than its place. */
export const excess = (text: Locator) => text.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)

export class App {
  /** The page on top of the stack, with its sheets. */
  readonly top: Locator
  /** Its uppermost sheet or popup. */
  readonly sheet: Locator
  /** The cards or rows of the list that is on top. */
  readonly cards: Locator
  readonly modal: Locator
  /** The toast that is on screen. */
  readonly toast: Locator
  /** A loading indicator or layer that is on screen. */
  readonly mask: Locator
  private readonly calls: { url: URL; fields: Record<string, string> }[] = []

  constructor(readonly page: Page) {
    this.top = page.locator('[data-top]')
    this.sheet = this.top.getByRole('dialog').last()
    this.cards = this.top.getByRole('article')
    this.modal = page.getByRole('alertdialog')
    this.toast = page.locator('[data-toast]')
    this.mask = page.locator('[data-indicator]:visible')
    page.on('request', request => {
      const url = new URL(request.url())
      this.calls.push({ url, fields: Object.fromEntries(new URLSearchParams(request.postData() ?? url.search)) })
    })
  }

  /** Starts the app anew at a route, past the guide. `as` has the mobile number of each account that is signed in. */
  async open(url: string, { as, stored }: { as?: string | string[]; stored?: Record<string, unknown> } = {}) {
    const session = as === undefined ? {} : await this.sandbox<object>('control/sign-in', { mobile: String(as) })
    const prepare = async () => {
      await this.leave()
      await this.store({ 'first-open': '开启', ...session, ...stored })
    }
    // The app's own step through its history, as for a message that has just come, would stop it.
    await prepare().catch(prepare)
    await this.goTo(url)
  }

  /** Ends the app, so that the next address starts it anew. */
  leave() {
    return this.page.goto('/favicon.svg')
  }

  /** Moves on to a route in the app that runs, or starts it there. */
  goTo(url: string) {
    return this.page.goto(`/#${url}`)
  }

  /** Walks run without motion, and so without the moment in which a new page or sheet takes no taps. This keeps both. */
  async keepMotion() {
    await this.page.addInitScript(() => Object.assign(window, { keepsMotion: true }))
  }

  /** As the phone's settings make it, on the page that is open. */
  async enlargeText() {
    await this.page.addStyleTag({ content: 'html { -webkit-text-size-adjust: 130% }' })
  }

  /** The browser in which WeChat opens links. */
  async inWeChat() {
    await this.page.addInitScript(() =>
      Object.defineProperty(navigator, 'userAgent', { value: 'iPhone MicroMessenger/8.0' }),
    )
  }

  store(values: Record<string, unknown>) {
    const entries = Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)] as const)
    return this.page.evaluate(pairs => pairs.forEach(([key, text]) => localStorage.setItem(key, text)), entries)
  }

  /** All that the phone has stored. */
  storage(): Promise<Record<string, unknown>> {
    return this.page.evaluate(() =>
      Object.fromEntries(Object.entries(localStorage).map(([key, text]) => [key, JSON.parse(text)])),
    )
  }

  /** Taps what reads exactly `text` (or has it as its label): in the open sheet, else on the top page. */
  async tap(text: string | RegExp, within?: Locator) {
    const openSheet = this.top.locator(':not(.layer-leave-active) > [role=dialog]')
    const scope =
      within ??
      openSheet.or(this.top.filter({ hasNot: this.page.locator(':not(.layer-leave-active) > [role=dialog]') })).last()
    const button = scope.getByRole('button', { name: text, exact: true })
    await button
      .or(scope.getByText(text, { exact: true }))
      .filter({ visible: true })
      .first()
      .click()
  }

  /** Two taps in quick succession. For as long, the app has the shield that keeps the second from what the first brings up. */
  async doubleTap(button: string | Locator, within = this.top) {
    const target =
      typeof button === 'string' ? within.getByRole('button', { name: button, exact: true }).last() : button
    const stillFor = (media: string) =>
      this.page.evaluate(value => document.getElementById('still')?.setAttribute('media', value), media)
    await stillFor('not all')
    await target.dblclick()
    await stillFor('all')
  }

  field(placeholder: string) {
    return this.top.getByPlaceholder(placeholder, { exact: true })
  }

  /** Types into the field with this placeholder. */
  fill(placeholder: string, text: string) {
    return this.field(placeholder).last().fill(text)
  }

  /** In the calendar that is open. The days are of March 2027. */
  async pickDays(first: number, last: number) {
    for (const day of [first, last]) await this.tap(`2027年3月${day}日`, this.sheet)
    await this.tap('完成')
  }

  /** Taps a control that asks for files, and gives it these of the sandbox's pictures. */
  async offerPictures(control: string | Locator, names = ['room-1'], within?: Locator) {
    const chooser = this.page.waitForEvent('filechooser')
    await (typeof control === 'string' ? this.tap(control, within) : control.click())
    await (await chooser).setFiles(names.map(name => `sandbox/pictures/${name}.jpg`))
  }

  /** Takes steps that upload a picture to the main service, and waits until that is over. */
  async uploading(steps: () => Promise<void>) {
    const uploaded = this.page.waitForResponse(/base\/upload/i)
    await steps()
    await (await uploaded).finished()
    await expect(this.mask).toHaveCount(0)
  }

  /** In the cropper, which is open or about to open. */
  async cropPicture() {
    await expect(this.sheet).toContainText('裁剪图片')
    await this.offerPictures('选择图片')
    await this.uploading(() => this.tap('确定'))
  }

  /** Taps the first place on the open map that fits, and confirms it. */
  async choosePlace(address = /./) {
    await this.sheet.frameLocator('iframe').getByRole('button', { name: address }).first().click()
    await this.tap('确定')
  }

  /** Expects a modal that says `content`, and presses one of its buttons. */
  async answer(content: string | RegExp, button = '确定') {
    const modal = await this.modal.filter({ hasText: content }).elementHandle()
    await this.modal.getByRole('button', { name: button, exact: true }).click()
    await modal?.waitForElementState('hidden')
  }

  /** Expects this route on top, and these values in its query. */
  async at(path: string, query: Record<string, string> = {}) {
    await expect(this.top).toHaveAttribute('data-page', path)
    await expect.poll(() => new URL(this.page.url()).hash.slice(1).split('?')[0]).toBe(path)
    await expect.poll(() => this.query()).toMatchObject(query)
  }

  query() {
    return Object.fromEntries(new URLSearchParams(this.page.url().replace(/^[^?]*\??/, '')))
  }

  /** The phone's back key. */
  async back() {
    await this.page.evaluate(() =>
      new Promise(done => {
        addEventListener('popstate', done, { once: true })
        history.back()
      }).then(() => {}),
    )
  }

  /** Another app comes to the front, and then this one again. */
  async lookAway() {
    for (const hidden of [true, false])
      await this.page.evaluate(value => {
        Object.defineProperty(document, 'hidden', { value, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }, hidden)
  }

  scrollToEnd() {
    return this.top.locator('main').evaluate(main => main.scrollTo(0, main.scrollHeight))
  }

  /** Fills in the traveller's sign-in page, which must be on top. */
  async signIn(mobile: string) {
    await this.at('/pages/login/user-login')
    await this.fill('请输入手机号', mobile)
    await this.tap('获取验证码')
    await expect(this.top.getByText(/s后获取/)).toBeVisible()
    await this.fill('请输入验证码', '123456')
    await this.top.getByRole('checkbox').click()
    await this.top.getByRole('button', { name: '登录', exact: true }).click()
  }

  /** Pays on the cashier that is on top, with the played WeChat Pay. */
  async pay(button = '立即支付') {
    await this.tap(button)
    await this.tap('下一步')
    await this.answer('微信支付', '确认支付')
  }

  /** Taps the page's share button, and gives the card that goes to the messaging app. */
  async share() {
    await this.page.evaluate(() => {
      const call = (facility: string, card: unknown) => facility === 'share' && Object.assign(window, { card })
      Object.assign(window, { VennoraNative: { call: async (...asked: [string, unknown]) => call(...asked) } })
    })
    await this.tap('分享')
    return this.page.evaluate(() => {
      Reflect.deleteProperty(window, 'VennoraNative')
      return Reflect.get(window, 'card') as { title: string; path: string }
    })
  }

  /** Takes a step of the merchant's desk. */
  desk(number: string, step: string) {
    return this.sandbox('desk/do', { number, step })
  }

  /** Types into each field, by its placeholder. */
  async fillAll(texts: Record<string, string>) {
    for (const [placeholder, text] of Object.entries(texts)) await this.fill(placeholder, text)
  }

  /** Taps, and expects this toast. */
  async tapFor(text: string, toast: string, within?: Locator) {
    await this.tap(text, within)
    await this.says(toast)
  }

  /** Expects this toast. It may have gone by now, but must have come since the last tap or key. */
  says(toast: string | RegExp) {
    const text = typeof toast === 'string' ? toast.trim() : expect.stringMatching(toast)
    return expect.poll(() => this.toasts(), { intervals: [20, 50, 100, 250] }).toContainEqual(text)
  }

  /** What toasts have said since the last tap or key. */
  toasts(): Promise<string[]> {
    return this.page.evaluate(() => Reflect.get(window, 'toasts') as string[]).catch(() => [])
  }

  sees(text: string | RegExp) {
    return expect(this.top).toContainText(text)
  }

  /** The first card that says `text`. */
  card(text: string | RegExp) {
    return this.cards.filter({ hasText: text }).first()
  }

  /** The forms that have gone to an endpoint so far. */
  sent(path: string) {
    return this.calls.filter(({ url }) => endpoint(path)(url)).map(({ fields }) => fields)
  }

  /** Answers the next `times` calls of an endpoint in the sandbox's place. */
  async intercept(path: string, answer: (route: Route) => unknown, times = 1) {
    // The route stays when it is used up: a call that leaves just as the last route is taken away would hang.
    await this.page.route(endpoint(path), route => (times-- > 0 ? answer(route) : route.fallback()))
    // The browser learns of a page's first route a moment later, and would let through a call that leaves at once.
    await this.page.evaluate(() => 0).catch(() => {})
  }

  reply(path: string, Data: unknown, times = 1) {
    return this.intercept(path, route => route.fulfill({ json: { StatusCode: 0, Data } }), times)
  }

  refuse(path: string, Message: string, StatusCode = 1, times = 1) {
    return this.intercept(path, route => route.fulfill({ json: { StatusCode, Message } }), times)
  }

  /** Changes the sandbox's next `times` replies of an endpoint: in place, or to what `change` gives. */
  alter<P extends Path>(path: P, change: (data: ReplyOf<P>, call: Request) => ReplyOf<P> | void, times = 1) {
    const answer = async (route: Route) => {
      const reply = await (await route.fetch()).json()
      await route.fulfill({ json: { ...reply, Data: change(reply.Data, route.request()) ?? reply.Data } })
    }
    return this.intercept(path, answer, times)
  }

  /** Drops the next `times` calls of an endpoint on their way, so that the service never gets them. */
  drop(path: string, times = 1) {
    return this.intercept(path, route => route.abort(), times)
  }

  /** Loses the answer to the next call of an endpoint, which the service has carried out. */
  lose(path: string) {
    return this.intercept(path, route => route.fetch().then(() => route.abort()))
  }

  /** Keeps the next call of an endpoint waiting. Gives the function that lets it through and awaits its reply. */
  async hold(path: string) {
    let release = () => {}
    const released = new Promise<void>(resolve => (release = resolve))
    let caught: (route: Route) => void
    const call = new Promise<Route>(resolve => (caught = resolve))
    await this.intercept(path, async route => {
      caught(route)
      await released
      await route.fallback()
    })
    return async () => {
      release()
      await (await (await call).request().response())?.finished()
    }
  }

  /** Calls a resource of the sandbox, such as `desk/do` or `control/end-sessions`. */
  async sandbox<Reply = unknown>(path: string, form: Record<string, string | number> = {}) {
    const response = await this.page.request.post(`/sandbox/${path}`, { form })
    expect(response.ok(), `/sandbox/${path}`).toBe(true)
    return (await response.json().catch(() => undefined)) as Reply
  }
}

/** Runs in the page. What lasts no time still lasts a frame, so the animations and the covers of moving layers go altogether. */
function stillMotion() {
  addEventListener('DOMContentLoaded', () => {
    if ('keepsMotion' in window) return
    const textContent =
      '* { animation: none !important; transition: none !important } [class*=layer-]::after { display: none }'
    document.head?.append(Object.assign(document.createElement('style'), { id: 'still', textContent }))
  })
}

/** Runs in the page. A toast may have gone before a busy machine looks, so what it said is kept until the next step. */
function keepToasts() {
  const said: string[] = []
  const shown = () => document.querySelector('[data-toast]')?.textContent.trim()
  let last: string | undefined
  new MutationObserver(() => {
    const text = shown()
    if (text && text !== last) said.push(text)
    last = text
  }).observe(document, { subtree: true, childList: true, characterData: true })

  let again: ReturnType<typeof setTimeout>
  const forget = ({ detail }: Event & { detail?: number }) => {
    // The second half of a double tap is no step of its own.
    if (detail && detail > 1) return
    said.length = 0
    clearTimeout(again)
    // The same words said anew change nothing on the screen, but only they outlast a toast's time from here.
    const former = shown()
    if (former) again = setTimeout(() => shown() === former && said.push(former), 1500)
  }
  for (const step of ['mousedown', 'keydown', 'input']) addEventListener(step, forget, true)
  Object.assign(window, { toasts: said })
}

/** The phone and the world both start at `now` (a Wednesday afternoon, unless `test.use` says otherwise) and run on. */
export const test = base.extend<{ now: string; app: App }>({
  now: ['2027-03-10T14:00:00+08:00', { option: true }],

  app: async ({ page, context, baseURL, now }, use) => {
    await context.addCookies([{ name: 'world', value: `${randomUUID()}@${Date.parse(now)}`, url: baseURL }])
    await page.clock.install({ time: now })
    await page.addInitScript(stillMotion)
    await context.addInitScript(keepToasts)
    const late = Number(process.env.LATE)
    // The walk may be over by then.
    if (late)
      await page.route(/\/api\//, route => pass(Math.random() * late).then(() => route.fallback().catch(() => {})))

    const faults: string[] = []
    page.on('pageerror', error => faults.push(error.stack ?? error.message))
    page.on('console', message => {
      const text = message.text()
      if (text.includes('[Vue warn]') || (message.type() === 'error' && !text.startsWith('Failed to load resource')))
        faults.push(text)
    })
    await use(new App(page))
    expect(faults, 'what the app threw or logged as an error').toEqual([])
  },
})
