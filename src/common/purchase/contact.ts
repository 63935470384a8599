// The name and mobile number on an order form, prefilled from the last order.
import { reactive } from 'vue'
import { $post } from '@/common/calls/request'
import { PATIENCE } from '@/common/page/patience'
import { text } from '@/common/values/text'
import { asMeant } from '@/common/values/typed'
import { usePage } from '@/host'
import { fieldInUse } from '@/platform/keyboard'
import { storage } from '@/platform/storage'

interface Guest {
  name: string
  mobile: string
}

/** Whatever was filled in is typed by somebody, too, and the form must not refuse it. */
export const guestAsMeant = <One extends Guest>(one: One): One => ({
  ...one,
  name: asMeant.name(text`${one.name}`),
  mobile: asMeant.mobile(text`${one.mobile}`),
})

interface ContactOptions {
  /** Where the phone keeps the name and the number. */
  keys?: [name: string, mobile: string]
  /** What counts of the stored values: both or none, each by itself, or neither (and then none are written). */
  stored?: 'pair' | 'each' | 'ignored'
  /** Whether the service is asked for the last guest when nothing stored counts. */
  ask?: boolean
}

export function useContact({ keys = ['realName', 'Mobile'], stored = 'pair', ask = true }: ContactOptions = {}) {
  const [nameKey, mobileKey] = keys
  const kept = guestAsMeant({ name: storage.text(nameKey), mobile: storage.text(mobileKey) })
  const counts = { pair: kept.name && kept.mobile, each: kept.name || kept.mobile, ignored: false }[stored]

  const filled = counts ? kept : { name: '', mobile: '' }

  const contact = reactive({
    ...filled,
    /** False while the service is being asked, for a moment at most. */
    ready: !!counts || !ask,
    /**
     * Puts another guest in place of the one that was filled in. What has been typed meanwhile, or is being typed, stays.
     * Of a whole pair both stay then, so that nobody's name stands beside another's number.
     */
    prefill(given: Guest) {
      const guest = guestAsMeant(given)
      const inUse = fieldInUse()
      const nameIsFree = contact.name === filled.name && inUse !== 'name'
      const mobileIsFree = contact.mobile === filled.mobile && inUse !== 'tel'
      if (filled.name && filled.mobile && !(nameIsFree && mobileIsFree)) return
      if (nameIsFree) contact.name = filled.name = guest.name
      if (mobileIsFree) contact.mobile = filled.mobile = guest.mobile
    },
    /** Takes the number that the user has just bound, unless another was typed, such as a guest's. */
    takeBound(mobile: string) {
      if (!contact.mobile || contact.mobile === filled.mobile) contact.mobile = mobile
    },
    /** Keeps the pair for the next form. */
    remember() {
      if (stored === 'ignored') return
      storage.set(nameKey, contact.name)
      storage.set(mobileKey, contact.mobile)
    },
  })

  if (!contact.ready) {
    usePage().after(PATIENCE, () => (contact.ready = true))
    void $post('Person/Info', {}, ({ RealName, Mobile }) =>
      contact.prefill({ name: String(RealName ?? ''), mobile: String(Mobile ?? '') }),
    ).then(() => (contact.ready = true))
  }
  return contact
}

export type Contact = ReturnType<typeof useContact>
