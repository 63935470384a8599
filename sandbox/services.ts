// Finds the endpoint of a path, and wraps what it answers in the envelope.
import type { ResponseEnvelope } from '../src/services/envelope'
import { Answer, type Area, type Call } from './endpoint'
import { mainService } from './main'
import { orders } from './orders'
import { proceedsService } from './proceeds'

type Fields = Record<string, string>
type Handler = (fields: Fields, call: Call) => unknown

export const handlersOf = (areas: Area[]) =>
  areas.flatMap(area => area.handlers).flatMap(handlers => Object.entries(handlers) as [string, Handler][])

function service(areas: Area[], wrap: (reply: unknown) => object) {
  // The services do not mind the case of a path.
  const handlers = new Map(handlersOf(areas).map(([path, handler]) => [path.toLowerCase(), handler]))
  const success = (reply: unknown) =>
    reply instanceof Answer ? reply.envelope : { StatusCode: 0, Message: '', ...wrap(reply) }

  function refusal(thrown: unknown) {
    if (thrown instanceof Answer) return thrown.envelope
    throw thrown
  }

  /** Nothing for an unknown path; a promise only when the handler gives one. */
  return (path: string, sent: object, call: Call): ResponseEnvelope | Promise<ResponseEnvelope> | undefined => {
    const handler = handlers.get(path.toLowerCase())
    if (!handler) return
    // Ends unpaid orders that are over, so that what they held can be sold.
    orders(call.world)
    try {
      const reply = handler(new Proxy(sent as Fields, { get: (fields, name: string) => `${fields[name] ?? ''}` }), call)
      return reply instanceof Promise ? reply.then(success, refusal) : success(reply)
    } catch (thrown) {
      return refusal(thrown)
    }
  }
}

export const askMain = service(mainService, Data => ({ Data }))
export const askProceeds = service(proceedsService, Object)
