// Loads parts of the app when they are first wanted, and sees to those that fail.
import { defineAsyncComponent, shallowReactive, type AsyncComponentLoader, type Component } from 'vue'
import { showToast } from '@/platform/dialogs'

export const NO_CONNECTION = '网络异常，请稍后再试'

/** The loads that have failed, each by the function that tries it again. The host tells of them. */
export const stalled = shallowReactive(new Set<() => Promise<unknown>>())

const askServer = () => fetch(location.pathname, { cache: 'reload' })

/** Fails while offline. Many browsers never fetch a script again that once failed to load, so none is asked for then. */
export const expectOnline = async () => void (navigator.onLine || (await askServer()))

/** Settles once `load` has succeeded, at whichever try. */
export function untilLoaded<Part>(load: () => Promise<Part>) {
  return new Promise<Part>(loaded => {
    const attempt = () =>
      expectOnline()
        .then(load)
        .then(
          part => (stalled.delete(attempt), loaded(part)),
          () => stalled.add(attempt),
        )
    void attempt()
  })
}

export const onDemand = <Part extends Component>(load: AsyncComponentLoader<Part>) =>
  defineAsyncComponent<Part>(() => untilLoaded(load))

/** Starts the app anew with the same pages; never while offline, where the browser would show its error page. */
export async function reloadApp() {
  const answer = await askServer().catch(() => undefined)
  if (answer?.ok) location.reload()
  else showToast({ title: NO_CONNECTION, icon: 'none', duration: 1500 })
}

/** A style that was lost is never fetched again, and what is then drawn lacks it: only a new start helps. */
export const lostStyle = () =>
  [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].some(link => !link.sheet)

export async function retryStalled() {
  if (!lostStyle()) await Promise.all([...stalled].map(attempt => attempt()))
  if (stalled.size) await reloadApp()
}
