import type { FormOf, Path, ReplyOf } from '../src/services'
import { Answer, type Call } from './endpoint'
import { mainService } from './main'
import { issueToken, users } from './users'
import { World } from './world'

/** A new world without a server, for the sandbox's own tests. `ask` throws the message of a refusal. */
export function testWorld(start = '2027-03-10T14:00:00+08:00') {
  const world = new World(Date.parse(start))

  function as(userId?: number) {
    const user = users(world).find(one => one.id === userId)
    const call: Call = { world, headers: { loginusertoken: user && issueToken(user) }, origin: 'http://x', files: [] }

    return function ask<P extends Path>(path: P, form: Partial<FormOf<P>> = {}): ReplyOf<P> {
      const handler = mainService.find(area => path in area)![path] as (fields: object, call: Call) => unknown
      try {
        const fields = new Proxy(form as Record<string, unknown>, { get: (sent, key: string) => `${sent[key] ?? ''}` })
        const reply = handler(fields, call)
        return (reply instanceof Answer ? (reply.envelope.Data ?? reply.envelope) : reply) as ReplyOf<P>
      } catch (thrown) {
        throw thrown instanceof Answer ? new Error(thrown.envelope.Message) : thrown
      }
    }
  }

  return { world, as }
}
