import { messageOf, type Failure } from '@/common/calls/reply'
import type { usePage } from '@/host'
import { showModal, showToast, type ModalOptions, type Toast } from '@/platform/dialogs'
import type { Acknowledged } from '@/services/envelope'

export const TOAST_TIME = 1500

/** A text alone is the title. `done` runs at once, not when the toast goes. */
export function $_showToast(options: string | Partial<Toast> = {}, done?: () => void) {
  const given = typeof options === 'string' ? { title: options } : options
  showToast({ title: '提示', icon: 'none', duration: TOAST_TIME, ...given })
  done?.()
}

export const showSuccess = (title: string) => $_showToast({ title, icon: 'success' })

/** Gives true on confirm, after the callbacks. */
export async function $_showModal(
  { title = '提示', ...options }: ModalOptions,
  onConfirm?: () => unknown,
  onCancel?: () => unknown,
) {
  const confirmed = await showModal({ title, ...options })
  if (confirmed) onConfirm?.()
  else onCancel?.()
  return confirmed
}

/** The service's message in the modal "提示". Settles when the user has closed it. */
export const showRefusal = (failure: Failure) => $_showModal({ content: messageOf(failure) })

/** Toasts, and leaves the page once that has been read. */
export function toastAndLeave(
  page: Pick<ReturnType<typeof usePage>, 'leaveAfter'>,
  toast: string,
  leave: () => unknown,
) {
  $_showToast(toast)
  page.leaveAfter(TOAST_TIME, leave)
}

export const toastRefusal = (failure: Failure) => $_showToast(messageOf(failure))

/** Shows the service's message, then takes the step, if there is one. */
export const afterMessage = (step?: () => unknown) => (reply: Acknowledged) =>
  $_showModal({ content: reply.Message || '提交成功' }, step)
