// The partners whose passwords this phone remembers. The numbers are stored; the passwords lie in the keychain.
import { rowsOf } from '@/common/calls/reply'
import { protectedPasswords } from '@/platform/passwords'
import { storage } from '@/platform/storage'

const keyOf = (phone: string) => `partner:${phone}`

export const rememberedPhones = () =>
  rowsOf(storage.list<{ account: string }>('accountlist')).map(entry => entry.account)

const keepPhones = (phones: string[]) =>
  storage.set(
    'accountlist',
    phones.map(account => ({ account })),
  )

export const rememberedPassword = (phone: string) => protectedPasswords.get(keyOf(phone))

/**
 * For a number that is listed already, the Set keeps its place and adds no second entry, while the
 * password is written anew under the same key.
 */
export function rememberPartner(phone: string, password: string) {
  keepPhones([...new Set([...rememberedPhones(), phone])])
  protectedPasswords.set(keyOf(phone), password)
}

export function forgetPartner(phone: string) {
  // A number that isn't listed changes neither the list nor the keychain.
  if (!rememberedPhones().includes(phone)) return
  // Number and password go together, so that no password stays behind without its entry.
  keepPhones(rememberedPhones().filter(other => other !== phone))
  protectedPasswords.remove(keyOf(phone))
}
