import { $post } from '@/common/calls/request'
import type { LocationRecord } from '@/common/place/getLocation'
import { storage } from '@/platform/storage'
import type { Id } from '@/services/envelope'

/** Asks for the partner platforms' links, made out to this user and whoever referred them. */
export function GenerateLink(LinkType: 1 | 4, referrer: Id | undefined, place?: LocationRecord) {
  return $post('Meituan/GenerateLink', {
    LinkType,
    Sid: JSON.stringify({ a: referrer, b: storage.get('UserId') ?? '' }),
    Region: [place?.province, place?.city, place?.district].join(','),
  })
}
