import { onScopeDispose, type Ref } from 'vue'
import type { PageUrl } from './address'
import { usePage } from './page'
import { redirectTo } from './stack'

/**
 * Hears what the page in `frame` posts, known by its frame: it may have led on to another address. The app's own web
 * pages (public/hybrid/html) can replace the web view's page by a page of the app.
 */
export function useWebBridge(frame: Readonly<Ref<HTMLIFrameElement | null>>, heard: (message: unknown) => unknown) {
  const page = usePage()
  const ownPages = new URL('hybrid/html/', location.href).href

  function onMessage({ source, data }: MessageEvent) {
    if (!source || source !== frame.value?.contentWindow) return
    heard(data)
    const isOwn = frame.value.src.startsWith(ownPages)
    if (isOwn && page.isOnTop() && typeof data?.redirectTo === 'string') redirectTo(data.redirectTo as PageUrl)
  }

  addEventListener('message', onMessage)
  onScopeDispose(() => removeEventListener('message', onMessage))
}
