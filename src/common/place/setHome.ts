import { $post } from '@/common/calls/request'
import type { usePage } from '@/host'
import type { Path } from '@/services'

type HomePath = Extract<Path, `${string}/SetHome`>

/** A link may make a page the home of one hotel, which then gives it its title. Gives the reply. */
export async function setHome(page: ReturnType<typeof usePage>, ownTitle: string, path: HomePath = 'Hotel/SetHome') {
  // All areas ask and answer alike.
  const reply = await $post(path as 'Hotel/SetHome', { HotelId: page.query.HotelId })
  page.setTitle((reply.ok && reply.data.SID && reply.data.Message) || ownTitle)
  return reply
}
