import type { Failure, Outcome } from '@/common/calls/reply'
import { useLoad, type Load } from '@/common/page/useLoad'
import { refusedToHub } from './office'

interface ProfileOptions<Reply, Data> {
  read: (reply: Reply) => Data | undefined
  /** Puts the record into the form. */
  fill: (record: Data) => unknown
  refused?: (failure: Failure) => unknown
}

/** The record behind a settings page. */
export function useProfile<Reply, Data>(
  ask: () => Promise<Outcome<Reply>>,
  { read, fill, refused = refusedToHub }: ProfileOptions<Reply, Data>,
) {
  const profile: Load<Data> = useLoad(ask, {
    read,
    done: fill,
    failed: failure => profile.data ?? refused(failure),
  })

  /**
   * Waits for a save and fills the form with what the service made of it. For a `send` with an indicator, which covers
   * the page until then: a later refill would wipe what was typed meanwhile.
   */
  async function refilled<Saved>(save: Promise<Outcome<Saved>>) {
    const outcome = await save
    if (outcome.ok) await profile.reload()
    return outcome
  }

  return { profile, refilled }
}
