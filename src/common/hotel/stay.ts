// The dates of a hotel stay.
import type { Stay } from '@/common/app/choices'
import { globalData } from '@/common/app/globalData'
import { $_formatTime, $_getDateStr, $_getManDay, addDays, dayOf, type DayRecord } from '@/common/values/dates'
import type { Query } from '@/host'

export type { Stay }

export const isBeforeDawn = () => new Date().getHours() < 6

/** A hotel's day starts at 06:00: who arrives at two in the night takes yesterday's room. */
export const hotelToday = () => $_getDateStr(isBeforeDawn() ? -1 : 0)

export const nightsOf = ({ come, leave }: Stay) => $_getManDay(come, leave)

/** As the services take it. */
export const stayForm = ({ come, leave }: Stay) => ({ StartDate: $_formatTime(come), EndDate: $_formatTime(leave) })

/** The one that a page's address holds, if any. */
export function stayIn({ come = '', leave = '' }: Query): Stay | undefined {
  const stay = { come: dayOf(come), leave: dayOf(leave) }
  return nightsOf(stay) > 0 ? stay : undefined
}

/** The app may run for days: a stay whose check-in has passed is as good as none. */
export const isPastNight = (come: DayRecord | string) => $_getManDay(hotelToday(), come) < 0

/** The dates that the traveller chose, if any. */
export function chosenStay(): Stay | undefined {
  const { open, come, leave } = globalData.hotelTime
  return open && come && leave && !isPastNight(come) ? { come, leave } : undefined
}

export function chooseStay({ come, leave }: Stay) {
  globalData.hotelTime = { open: true, come, leave }
}

/** One night. Pages differ in where it starts before 06:00. */
export function defaultStay(beforeDawn: 'yesterday' | 'today'): Stay {
  const come = beforeDawn === 'yesterday' ? hotelToday() : $_getDateStr()
  return { come, leave: addDays(come, 1) }
}

export const stayDates = (beforeDawn: 'yesterday' | 'today') => chosenStay() ?? defaultStay(beforeDawn)
