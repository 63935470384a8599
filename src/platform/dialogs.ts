// Toast, modal and loading indicator. This is their state; the host draws them.
import { shallowReactive, shallowRef } from 'vue'

export interface Toast {
  title: string
  icon: 'none' | 'success' | 'error'
  duration: number
}

export const toast = shallowRef<Toast>()
let toastTimer: ReturnType<typeof setTimeout>

export function showToast(next: Toast) {
  toast.value = next
  clearTimeout(toastTimer)
  toastTimer = setTimeout(() => (toast.value = undefined), next.duration)
}

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
  /** Buttons in place of the confirm button, by their texts. */
  choices?: Record<string, () => void>
  /** Draws the confirm button in red. */
  danger?: boolean
  /** Draws it as the sheet of another app, which the sandbox plays. */
  playedApp?: string
  /** What such a sheet asks for. */
  field?: { text: string }
}

/** The first one shows; the others wait. */
export const modals = shallowReactive<(ModalOptions & { key: number; answer(confirmed: boolean): void })[]>([])
let lastKey = 0

/** Gives true on confirm. */
export function showModal(options: ModalOptions) {
  return new Promise<boolean>(resolve => {
    const key = ++lastKey
    modals.push({
      ...options,
      key,
      answer(confirmed) {
        if (modals[0]?.key === key) modals.shift()
        resolve(confirmed)
      },
    })
  })
}

export interface Indicator {
  title: string
  /** Whether it also keeps touches from the page. */
  mask: boolean
}

/** Where new indicators go: the host points this at the top page's list, so that they leave with their page. */
export const indicatorStage = { current: [] as Indicator[] }

/** Gives the function that hides this indicator, and no other. */
export function showIndicator(title: string, mask = true, stage = indicatorStage.current) {
  const indicator = { title, mask }
  stage.push(indicator)
  return () => {
    if (stage.includes(indicator)) stage.splice(stage.indexOf(indicator), 1)
  }
}
