import { onScopeDispose, type Ref } from 'vue'
import type { PageUrl } from './address'
import { usePage } from './page'
import { redirectTo } from './stack'

/** Lets the app's own web pages (public/hybrid/html) replace the web view's page by a page of the app. */
export function useWebBridge(frame: Readonly<Ref<HTMLIFrameElement | null>>) {
  const page = usePage()
  const ownPages = new URL('hybrid/html/', location.href).href

  function onMessage({ source, data }: MessageEvent) {
    const isOwn = source === frame.value?.contentWindow && frame.value.src.startsWith(ownPages)
    if (isOwn && page.isOnTop() && typeof data?.redirectTo === 'string') redirectTo(data.redirectTo as PageUrl)
  }

  addEventListener('message', onMessage)
  onScopeDispose(() => removeEventListener('message', onMessage))
}
