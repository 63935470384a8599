import { Capacitor } from '@capacitor/core'
import { settings } from '@/settings'

/** The phone refuses an old http address, which the page itself would ask for by https. */
export const secure =
  (send: typeof fetch): typeof fetch =>
  (address, init) =>
    send(typeof address === 'string' ? address.replace(/^http:/i, 'https:') : address, init)

/**
 * The phone sends the app's requests itself, so the services need not know the app's origin. Its `fetch` ignores
 * signals, though, and without this no call would ever time out.
 */
export const abortable =
  (send: typeof fetch): typeof fetch =>
  (address, init) =>
    new Promise((answered, failed) => {
      const signal = init?.signal
      signal?.addEventListener('abort', () => failed(signal.reason))
      send(address, init).then(answered, failed)
    })

export type Ask = (plugin: string, method: string, options?: object) => Promise<unknown>

/** The phone would go on trying, and an order could arrive after the app has said that no answer came. */
export const limited =
  (ask: Ask): Ask =>
  (plugin, method, options) => {
    if (plugin !== 'CapacitorHttp' || method !== 'request') return ask(plugin, method, options)
    // Android tries each address of a server for so long. An iPhone would take it for the whole call.
    const connecting = Capacitor.getPlatform() === 'android' && { connectTimeout: 20_000 }
    return ask(plugin, method, { ...options, readTimeout: settings.networkTimeout, ...connecting })
  }
