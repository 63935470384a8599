import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The headless shell does the same walks in half the processor time.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
const onMac = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome'

/**
 * The machine's own Chromium: `CHROMIUM` from the environment, else the first of `names` on the PATH, else Chrome on a
 * Mac.
 */
export function chromiumPath(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter)
  const candidates = [...names.flatMap(name => folders.map(folder => join(folder, name))), onMac]
  return process.env.CHROMIUM ?? candidates.find(path => existsSync(path))
}
