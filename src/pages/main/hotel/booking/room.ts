import { ref, shallowRef } from 'vue'
import { $post } from '@/common/calls/request'
import { $_showToast, showRefusal } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { $_isEmpty } from '@/common/values/text'
import { handedRoom, loadedRoom, type BookedRoom } from '@/components/booking/room'
import { useBackToHotel } from '@/components/booking/roomOrder'
import type { Query } from '@/host'

/**
 * The form's room and how many of it: handed over in the query, or loaded when that comes from a room's code.
 * `arrived` follows the first load.
 */
export function useBookedRoom(query: Query, arrived: () => unknown) {
  const room = shallowRef(query.fk_room_id ? undefined : handedRoom(query))
  const rooms = ref(room.value?.minRooms ?? 1)
  // The service gives the member price only to an order that names its spec.
  const SpecsId = query.SpecsId || 0

  const hotelId = () => room.value?.order.HotelId ?? query.iHotelId ?? ''
  const backToHotel = useBackToHotel(hotelId)
  const asked = () => ({
    fk_room_id: room.value?.order.RoomId ?? query.fk_room_id ?? '',
    SpecsId,
    EndTime: room.value?.order.EndDate ?? query.EndTime ?? '',
    StartTime: room.value?.order.StartDate ?? query.StartTime ?? '',
  })

  function take(loaded: BookedRoom) {
    const former = room.value
    // The count is the traveller's choice; if that many are no longer left, the order's refusal says so.
    const stock = { stock: loaded.stock, maxRooms: Math.max(loaded.maxRooms, rooms.value) }
    if (former && !query.fk_room_id) {
      // The reply names no rate plan, so its prices may be another plan's than the one that is ordered.
      const vipPrice = former.vipPrice || (loaded.price === former.price ? loaded.vipPrice : 0)
      room.value = { ...former, ...stock, vipPrice }
    } else {
      // Only a room that was handed over lists its nights.
      room.value = { ...loaded, ...stock, order: former?.order ?? loaded.order, days: [] }
    }
    if (former) return
    rooms.value = loaded.minRooms
    arrived()
  }

  const load = useLoad(() => $post('ManageUser/GetRoomDetail', asked()), {
    lazy: true,
    read: detail => loadedRoom(detail, asked().StartTime, asked().EndTime),
    done: take,
    failed(failure) {
      if ($_isEmpty(failure.data)) return $_showToast('网络异常，请稍后再试')
      // A room that is known can still be booked.
      return (room.value ? showRefusal : backToHotel)(failure)
    },
  })
  if (query.fk_room_id) void load.reload()
  else load.clear()

  return { room, rooms, SpecsId, hotelId, load }
}
