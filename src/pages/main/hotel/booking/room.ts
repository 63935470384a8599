import { computed, ref, watch } from 'vue'
import { $post } from '@/common/calls/request'
import { $_showToast, showRefusal } from '@/common/page/messages'
import { useLoad, type Load } from '@/common/page/useLoad'
import { $_isEmpty } from '@/common/values/text'
import { askRoom, handedRoom, loadedRoom, type BookedRoom } from '@/components/booking/room'
import { useBackToHotel } from '@/components/booking/roomOrder'
import type { Query } from '@/host'

/**
 * The form's room and how many of it: handed over in the query, or loaded when that comes from a room's code.
 * `arrived` follows the first load.
 */
export function useBookedRoom(query: Query, arrived: () => unknown) {
  const handed = query.fk_room_id ? undefined : handedRoom(query)
  const rooms = ref(handed?.minRooms ?? 1)
  // The service gives the member price only to an order that names its spec.
  const SpecsId = query.SpecsId || 0

  const room = computed(() => {
    const loaded = load.data
    if (!loaded) return handed
    // The count is the traveller's choice; if that many are no longer left, the order's refusal says so.
    const stock = { stock: loaded.stock, maxRooms: Math.max(loaded.maxRooms, rooms.value) }
    // Only a room that was handed over lists its nights.
    if (!handed) return { ...loaded, ...stock, days: [] }
    // The reply names no rate plan, so its prices may be another plan's than the one that is ordered.
    const vipPrice = handed.vipPrice || (loaded.price === handed.price ? loaded.vipPrice : 0)
    return { ...handed, ...stock, vipPrice }
  })

  const hotelId = () => room.value?.order.HotelId ?? query.iHotelId ?? ''
  const backToHotel = useBackToHotel(hotelId)
  const asked = () => ({
    fk_room_id: room.value?.order.RoomId ?? query.fk_room_id ?? '',
    SpecsId,
    EndTime: room.value?.order.EndDate ?? query.EndTime ?? '',
    StartTime: room.value?.order.StartDate ?? query.StartTime ?? '',
  })

  const load: Load<BookedRoom> = useLoad(
    () => (handed ? $post('ManageUser/GetRoomDetail', asked()) : askRoom(asked())),
    {
      lazy: true,
      read: detail => loadedRoom(detail, asked().StartTime, asked().EndTime),
      failed(failure) {
        if ($_isEmpty(failure.data)) return $_showToast('网络异常，请稍后再试')
        // A room that is known can still be booked.
        return (room.value ? showRefusal : backToHotel)(failure)
      },
    },
  )
  function begin() {
    rooms.value = room.value!.minRooms
    arrived()
  }
  if (query.fk_room_id) {
    void load.reload()
    watch(room, begin, { once: true })
  } else load.clear()

  return { room, rooms, SpecsId, hotelId, backToHotel, load }
}
