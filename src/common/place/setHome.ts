import { $post } from '@/common/calls/request'
import type { usePage } from '@/host'

/** A link may make a page the home of one hotel, which then gives it its title. */
export async function setHome(page: ReturnType<typeof usePage>, ownTitle: string) {
  const reply = await $post('Hotel/SetHome', { HotelId: page.query.HotelId })
  page.setTitle((reply.ok && reply.data.SID && reply.data.Message) || ownTitle)
}
