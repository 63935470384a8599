// For logic tests of what hangs on a page.
import { createApp } from 'vue'
import { announce, PAGE } from './page'
import { currentPage, navigateBack } from './stack'

/** Runs a piece of a page's setup on the page that is on top. */
export function onTopPage<Made>(setup: () => Made) {
  let made!: Made
  const component = {
    setup() {
      made = setup()
      return () => null
    },
  }
  createApp(component).provide(PAGE, currentPage()).mount(document.createElement('div'))
  return made
}

export const settle = () => new Promise(resolve => setTimeout(resolve))

/** Back to the page below, whose frame tells it that it shows. */
export async function goBack() {
  navigateBack()
  announce(currentPage(), 'show')
  await settle()
}
