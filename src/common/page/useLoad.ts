import { shallowReactive } from 'vue'
import { refusalIn, type Failure, type Outcome } from '@/common/calls/reply'
import { usePage } from '@/host'
import { useBusySign, type BusySign } from './busy'
import { onDoubt } from './changes'

interface LoadOptions<Reply, Data> {
  /** Makes `data` of the reply; nothing when it is not what was asked for. See `recordOf` and `rowsOf`. */
  read?: (reply: Reply) => Data | undefined
  indicator?: BusySign
  /** Waits for the first `reload`, and counts as loading until then. */
  lazy?: boolean
  /** For what follows a load that was asked for, such as filling a form: not when it merely looks anew after a change in doubt. */
  done?: (data: Data) => unknown
  /** A reply that `read` rejects counts as a failure without a message. Silent when left out. */
  failed?: (failure: Failure) => unknown
}

export interface Load<Data> {
  /** Stays as it is while a reload runs, and when one fails. */
  data: Data | undefined
  loading: boolean
  /** Whether the last attempt brought nothing. */
  failed: boolean
  /** Whether it was answered all the same, only without what was asked for. */
  answered: boolean
  /** What the service said for it, if it was refused. */
  refusal: string
  reload(): Promise<void>
  /** The same, with nothing to show until then. */
  restart(): Promise<void>
  /** For what was changed here. A reply that is still under way may be older, so it is asked for anew. */
  change(data: Data | undefined): void
  /** Drops `data` and the reply that is under way. */
  clear(): void
}

/** One thing that a page loads. Only the newest request may fill it, and none once the page is closed. */
export function useLoad<Reply, Data = Reply>(
  ask: () => Promise<Outcome<Reply>>,
  { read = reply => reply as unknown as Data, indicator, lazy, done, failed }: LoadOptions<Reply, Data> = {},
) {
  const page = usePage()
  const showSign = useBusySign(indicator)
  let newest = 0
  let hideSign = () => {}
  /** What is, or was last, under way only looks anew after a change in doubt: it neither speaks nor fills anything. */
  let quiet = false

  function supersede() {
    hideSign()
    return ++newest
  }

  async function run() {
    if (page.isClosed()) return
    const ticket = supersede()
    Object.assign(load, { loading: true, failed: false })
    if (!quiet) hideSign = showSign()
    const outcome = await ask()
    if (ticket !== newest || page.isClosed()) return
    hideSign()
    const refusal = outcome.ok ? '' : refusalIn(outcome.failure)
    Object.assign(load, { loading: false, failed: true, answered: outcome.ok, refusal })
    const data = outcome.ok ? read(outcome.data) : undefined
    if (data !== undefined) Object.assign(load, { data, failed: false })
    if (quiet) return
    if (data !== undefined) return void done?.(data)
    const failure = outcome.ok ? { data: {} } : outcome.failure
    // Without one, the user was taken elsewhere, such as to a sign-in: asking again on their return would trap them.
    if (!failure) return
    // A page that is covered neither speaks nor moves anybody. It asks again when it is shown.
    if (page.isOnTop()) failed?.(failure)
    else page.whenOnTop(() => ticket === newest && run())
  }

  const load: Load<Data> = shallowReactive({
    data: undefined,
    loading: true,
    failed: false,
    answered: false,
    refusal: '',

    reload() {
      quiet = false
      return run()
    },

    restart() {
      load.data = undefined
      return load.reload()
    },

    change(data) {
      load.data = data
      if (load.loading) void run()
    },

    clear() {
      supersede()
      Object.assign(load, { data: undefined, loading: false, failed: false })
    },
  })

  onDoubt(() => {
    if (load.data === undefined) return
    quiet ||= !load.loading
    void run()
  })
  if (!lazy) void run()
  return load
}
