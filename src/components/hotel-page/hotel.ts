// What all pages of one hotel load: its profile, and its rooms for a stay or for tonight.
import { computed, reactive, shallowReactive, shallowRef, watch } from 'vue'
import { isRecord, rowsOf, textsOf, type Outcome } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { offeredRoom, type Offer } from '@/common/hotel/offers'
import { defaultStay, isPastNight, nightsOf, stayDates, stayForm, stayIn, type Stay } from '@/common/hotel/stay'
import { useLoad } from '@/common/page/useLoad'
import { $_curTime, addDays, type DayRecord } from '@/common/values/dates'
import { changeAddress, onShow, usePage } from '@/host'
import type { HotelProfile, HotelStayForm, RoomRatePlan } from '@/services/hotel/catalogue'
import type { LastMinuteRoom } from '@/services/hotel/team'

const UNKNOWN: Partial<HotelProfile> = { HotelName: '无', Address: '无', Remark: '无' }

export function useHotel(id: string) {
  const profile = useLoad(() => $post('Hotel/Info', { HotelId: id }), {
    read: reply => (isRecord(reply) && (reply.HotelId || reply.HotelName) ? reply : undefined),
  })
  const info = computed<Partial<HotelProfile>>(() => profile.data ?? (profile.failed ? UNKNOWN : {}))

  return reactive({
    id,
    profile,
    /** Empty until the reply is there. */
    info,
    pictures: computed(() => textsOf(info.value.CarouselImgList)),
    /** As the booking forms take them. */
    phones: computed(() => ({
      ServiceTelephone: info.value.ServiceTelephone ?? '',
      ServiceUserName: info.value.ServiceUserName ?? '',
      Telephone: info.value.Telephone ?? '',
    })),
  })
}

export type Hotel = ReturnType<typeof useHotel>

/** A page's own stay and the rooms for it. They change together: no price ever stands under other dates than its own. */
export function useStayRooms<Reply, Room>(
  ask: (days: Omit<HotelStayForm, 'HotelId'>) => Promise<Outcome<Reply>>,
  options: {
    beforeDawn: 'yesterday' | 'today'
    /** Starts with the night of this day, whatever dates the traveller has chosen elsewhere. */
    from?: DayRecord
    read: (reply: Reply) => Room[]
    done?: (rooms: Room[]) => unknown
  },
) {
  function firstStay(): Stay {
    const { from, beforeDawn } = options
    if (!from) return stayDates(beforeDawn)
    return isPastNight(from) ? defaultStay(beforeDawn) : { come: from, leave: addDays(from, 1) }
  }
  const stay = shallowRef(stayIn(usePage().query) ?? firstStay())
  const days = computed(() => stayForm(stay.value))
  const load = useLoad(() => ask(days.value), { read: options.read, done: options.done })

  function changeDate(next: Stay) {
    const { StartDate, EndDate } = days.value
    stay.value = next
    changeAddress({ come: days.value.StartDate, leave: days.value.EndDate })
    const isSame = StartDate === days.value.StartDate && EndDate === days.value.EndDate
    void (isSame ? load.reload() : load.restart())
  }

  onShow(() => isPastNight(stay.value.come) && changeDate(firstStay()))

  return reactive({
    stay,
    days,
    nights: computed(() => nightsOf(stay.value)),
    load,
    list: computed(() => load.data ?? []),
    changeDate,
  })
}

export interface TimedRoom extends LastMinuteRoom {
  SetMeal: Offer[]
  /** Whether its sale window was open when the page last showed. */
  curTime: boolean
  /** The night on which they arrived: the price is that night's, whatever dates were chosen elsewhere. */
  stay: Stay
}

const isOnSale = ({ LastStartTime, LastEndTime }: LastMinuteRoom) => $_curTime(LastStartTime, LastEndTime)

/** A hotel's last-minute rooms, from the first `reload` on. Those of a night that is over are asked for anew. */
export function useLastMinute(HotelId: string, beforeDawn: 'yesterday' | 'today') {
  const rooms = useLoad(() => $post('Team/LastDetail', { HotelId }), {
    lazy: true,
    read: reply =>
      rowsOf(reply).map(row =>
        shallowReactive<TimedRoom>({
          ...row,
          ...offeredRoom(row),
          curTime: isOnSale(row),
          stay: defaultStay(beforeDawn),
        }),
      ),
  })

  onShow(() => {
    for (const room of rooms.data ?? []) room.curTime = isOnSale(room)
    if (rooms.data?.some(room => isPastNight(room.stay.come))) void rooms.restart()
  })
  return rooms
}

/** The room that a sheet is about. It goes with its list: the prices of the next one may be those of other dates. */
export function useChosenRoom<Chosen>(list: () => unknown) {
  const chosen = shallowRef<Chosen>()
  watch(list, () => (chosen.value = undefined))
  return chosen
}

export const offeredRooms = (reply: RoomRatePlan[]) => rowsOf(reply).map(offeredRoom)

/** The hint of an empty list; `what` is "房间", "团房" or "会议室". */
export const noRoomsText = ({ StartDate, EndDate }: Omit<HotelStayForm, 'HotelId'>, what: string) =>
  `${StartDate} 到 ${EndDate} 暂无${what}<br>您可以选择其他日期进行预订`
