import { native } from './native'

/** The phone's keychain. A browser has none: there nothing is kept, and its own password manager steps in. */
export const protectedPasswords = {
  async get(name: string) {
    return (
      (await native()
        ?.call('readPassword', { name })
        .catch(() => undefined)) ?? ''
    )
  },

  set(name: string, password: string) {
    native()
      ?.call('keepPassword', { name, password })
      .catch(() => {})
  },

  remove(name: string) {
    native()
      ?.call('removePassword', { name })
      .catch(() => {})
  },
}
