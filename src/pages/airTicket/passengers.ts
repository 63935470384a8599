import { computed, reactive, ref } from 'vue'
import { rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { submitOnce } from '@/common/page/forms'
import { showSuccess } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { navigateTo, onShow } from '@/host'
import type { Acknowledged, Id } from '@/services/envelope'
import type { FlightPassenger } from '@/services/flight/booking'

export const cardTypes: Record<string, string> = { NI: '身份证', PP: '护照', ID: '其他' }

/** Adds a passenger, or changes the one that is given. */
export const editPassenger = (one?: FlightPassenger) =>
  navigateTo('/pages/airTicket/add-passenger/index', { Act: one ? 'modify' : 'add', item: one && JSON.stringify(one) })

/** The account's passengers, loaded on each show, and those of them who fly. */
export function usePassengers(loaded: (first: FlightPassenger) => unknown) {
  const ids = ref<Id[]>([])
  const stored = useLoad(() => $post('Flight/Passenger', { Act: 'get' }), {
    lazy: true,
    read: rowsOf,
    done: ([first]) => first && loaded(first),
  })
  onShow(stored.reload)

  const remove = submitOnce({
    send: ({ passenger_id }: FlightPassenger) => $post('Flight/Passenger', { Act: 'delete', passenger_id }),
    done(reply, { passenger_id }) {
      stored.data = stored.data?.filter(one => one.passenger_id !== passenger_id)
      showSuccess((reply as Acknowledged).Message || '删除成功')
    },
    again: true,
  })

  return reactive({
    ids,
    remove,
    all: computed(() => stored.data ?? []),
    chosen: computed(() => ids.value.flatMap(id => stored.data?.find(one => one.passenger_id === id) ?? [])),
  })
}
