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
