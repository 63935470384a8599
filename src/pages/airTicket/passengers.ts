import { computed, reactive, ref, watch } from 'vue'
import { rowsOf, sameId } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { submitOnce, under } from '@/common/page/forms'
import { openWith } from '@/common/page/handOver'
import { showRefusal, showSuccess } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { isIdentityNumber, text } from '@/common/values/text'
import { asMeant } from '@/common/values/typed'
import { onShow, usePage } from '@/host'
import type { FormOf } from '@/services'
import type { Acknowledged, Id } from '@/services/envelope'
import type { FlightPassenger } from '@/services/flight/booking'

export const cardTypes: Record<FlightPassenger['card_type'], string> = { NI: '身份证', PP: '护照', ID: '其他' }

/** With it, the ticket would be useless. */
export const hasWrongNumber = ({ card_type, card_no }: Pick<FlightPassenger, 'card_type' | 'card_no'>) =>
  card_type === 'NI' && !isIdentityNumber(card_no)

/** Saved twice, say. Other papers than an identity card may share a number. */
export const hasTwins = (party: FlightPassenger[]) =>
  new Set(party.map(one => text`${one.username} ${one.card_no}`.toUpperCase())).size < party.length

/** Adds a passenger, or changes the one that is given. */
export const editPassenger = (one?: FlightPassenger) =>
  openWith(one, '/pages/airTicket/add-passenger/index', { Act: one ? 'modify' : 'add' })

/** What the editor sent last. It may be left before the reply. */
let saving: Promise<unknown> | undefined

export function savePassenger(form: FormOf<'Flight/Passenger'>) {
  const reply = $post('Flight/Passenger', form)
  saving = reply
  return reply
}

async function askPassengers() {
  await saving
  return $post('Flight/Passenger', { Act: 'get' })
}

/** The account's passengers, loaded on each show, and those of them who fly. */
export function usePassengers(loaded: (first: FlightPassenger) => unknown) {
  const page = usePage()
  const ids = ref<Id[]>([])
  const stored = useLoad(askPassengers, {
    lazy: true,
    // Saved before the form tidied them. They also go out so.
    read: rows =>
      rowsOf(rows).map(one => ({
        ...one,
        username: asMeant.name(text`${one.username}`),
        card_no: asMeant.number(text`${one.card_no}`),
      })),
    done: ([first]) => first && loaded(first),
  })
  /** What lies below this button moves as it comes and goes. */
  const offersRetry = computed(() => !!stored.refusal || stored.failed)
  watch(offersRetry, page.shield)
  onShow(stored.reload)

  const without = (gone: Id) => ids.value.filter(id => id !== gone)

  const remove = submitOnce({
    per: one => one.passenger_id,
    question: one => under(one.username, '该乘机人将从账号中删除，不只是移出本订单。是否删除？'),
    send({ passenger_id }: FlightPassenger) {
      // An order that leaves before the reply must not name them.
      ids.value = without(passenger_id)
      return $post('Flight/Passenger', { Act: 'delete', passenger_id })
    },
    done(reply, { passenger_id }) {
      stored.data = stored.data?.filter(one => !sameId(one.passenger_id, passenger_id))
      showSuccess((reply as Acknowledged).Message || '删除成功')
    },
    failed(failure, { passenger_id }) {
      ids.value = [...without(passenger_id), passenger_id]
      return showRefusal(failure)
    },
    again: true,
  })

  const chosen = computed(() => ids.value.flatMap(id => stored.data?.find(one => sameId(one.passenger_id, id)) ?? []))

  /** Loads them anew, since a correction may not have reached the list. Gives whether all chosen ones still stand. */
  async function confirm() {
    const { length } = chosen.value
    await stored.reload()
    return !stored.loading && !stored.failed && chosen.value.length === length
  }

  return reactive({ ids, remove, confirm, chosen, stored, offersRetry, all: computed(() => stored.data ?? []) })
}
