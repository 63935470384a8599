import { rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { defaultStay, hasPassed, type Stay } from '@/common/hotel/stay'
import { useLoad } from '@/common/page/useLoad'
import { $_curTime } from '@/common/values/dates'
import { onShow } from '@/host'
import type { LastMinuteRoom } from '@/services/hotel/team'

export interface TimedRoom extends LastMinuteRoom {
  /** Whether its sale window was open when the rows arrived. */
  curTime: boolean
  /** The night on which they arrived: the price is that night's, whatever dates were chosen elsewhere. */
  stay: Stay
}

/** A hotel's last-minute rooms, from the first `reload` on. Those of a night that is over are asked for anew. */
export function useLastMinute(HotelId: string, beforeDawn: 'yesterday' | 'today') {
  const rooms = useLoad(() => $post('Team/LastDetail', { HotelId }), {
    lazy: true,
    read: reply =>
      rowsOf(reply).map((row): TimedRoom => {
        return { ...row, curTime: $_curTime(row.LastStartTime, row.LastEndTime), stay: defaultStay(beforeDawn) }
      }),
  })

  onShow(() => {
    if (!rooms.data?.some(room => hasPassed(room.stay.come))) return
    rooms.clear()
    void rooms.reload()
  })
  return rooms
}
