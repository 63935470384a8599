import type { FormOf, Path, ReplyOf } from '../src/services'
import type { ResponseEnvelope } from '../src/services/envelope'
import type { Call } from './endpoint'
import { storedLogin } from './logins'
import { askMain, askProceeds } from './services'
import { issueToken, users } from './users'
import { World } from './world'

/** A new world without a server, for the sandbox's own tests. `ask` throws the message of a refusal. */
export function testWorld(start = '2027-03-10T14:00:00+08:00') {
  const world = new World(Date.parse(start))

  /** `who` is a traveller's id, or the mobile number of any account; a visitor without it. */
  function as(who?: number | string) {
    const user = users(world).find(one => one.id === who)
    const stored = typeof who === 'string' ? storedLogin(world, who) : { LoginUserToken: user && issueToken(user) }
    const headers = Object.fromEntries(Object.entries(stored).map(([key, value]) => [key.toLowerCase(), `${value}`]))
    const call: Call = { world, headers, origin: 'http://x', files: [] }

    return function ask<P extends Path>(path: P, form: Partial<FormOf<P>> = {}): ReplyOf<P> {
      const envelope = (askMain(path, form, call) ?? askProceeds(path, form, call)) as ResponseEnvelope
      if (envelope.StatusCode) throw new Error(envelope.Message)
      return (envelope.Data ?? envelope) as ReplyOf<P>
    }
  }

  return { world, as }
}
