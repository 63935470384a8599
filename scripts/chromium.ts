import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The headless shell does the same walks in half the processor time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
/** Chrome's usual places on a Mac and on Windows, where it is not on the PATH. */
const places = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

/**
 * The machine's own Chromium: `CHROMIUM` from the environment, else the first of `names` on the PATH, else Chrome in its
 * usual place. Without one, Playwright takes the browser that it has brought.
 */
export function chromiumPath(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const candidates = [...names.flatMap(name => folders.map(folder => join(folder, name))), ...places]
  return process.env.CHROMIUM ?? candidates.find(path => existsSync(path))
}
