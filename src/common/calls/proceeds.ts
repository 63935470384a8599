import type { OnboardingEndpoints } from '@/services/onboarding'
import type { ProceedsEndpoints } from '@/services/proceeds'
import { isRecord, type Outcome } from './reply'
import { sendRequest } from './request'

type Calls = ProceedsEndpoints & OnboardingEndpoints

/** Posts to the payment-code service, and gives the payload of its reply. */
export async function $proceeds<P extends keyof Calls>(
  path: P,
  fields: Calls[P]['fields'],
): Promise<Outcome<Calls[P]['reply']['data']>> {
  const outcome = await sendRequest('POST', path, { ...fields, moduleType: 1 })
  return outcome.ok ? { ...outcome, data: (outcome.data as Calls[P]['reply']).data } : outcome
}

/** The payload when it is a record with something in it. */
export const filledRecord = <Data extends object>(data: Data | null | undefined) =>
  isRecord(data) && Object.keys(data).length ? (data as Data) : undefined
