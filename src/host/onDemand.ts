// The one way to load a part of the app when it is first wanted.
import { defineAsyncComponent, shallowReactive, type AsyncComponentLoader, type Component } from 'vue'
import { showToast } from '@/platform/dialogs'

export const NO_CONNECTION = '网络异常，请稍后再试'

/** The loads that have failed, each by the function that tries it again. The host tells of them. */
export const stalled = shallowReactive(new Set<() => Promise<boolean>>())

/** Settles once `load` has succeeded, at whichever try. */
export function untilLoaded<Part>(load: () => Promise<Part>) {
  return new Promise<Part>(loaded => {
    const attempt = () =>
      load().then(
        part => (stalled.delete(attempt), loaded(part), true),
        () => (stalled.add(attempt), false),
      )
    void attempt()
  })
}

export const onDemand = <Part extends Component>(load: AsyncComponentLoader<Part>) =>
  defineAsyncComponent<Part>(() => untilLoaded(load))

/** Starts the app anew with the same pages; never while offline, where the browser would show its error page. */
export async function reloadApp() {
  const answer = await fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).catch(() => undefined)
  if (answer?.ok) location.reload()
  else showToast({ title: NO_CONNECTION, icon: 'none', duration: 1500 })
}

/** Some browsers never fetch a script again that once failed to load; there only a new start helps. */
export async function retryStalled() {
  const lostStyle = [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].some(link => !link.sheet)
  if (lostStyle || (await Promise.all([...stalled].map(attempt => attempt()))).includes(false)) await reloadApp()
}
