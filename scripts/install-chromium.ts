// Makes sure that the walks have a browser: the machine's own, else Playwright's, else Debian's package, else it has
// Playwright bring its own.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { chromiumPath } from './chromium'

const succeeds = (command: string) => spawnSync(command, { shell: true, stdio: 'inherit' }).status === 0

if (!chromiumPath() && !existsSync(chromium.executablePath())) {
  const apt = `${process.getuid?.() === 0 ? '' : 'sudo '}env DEBIAN_FRONTEND=noninteractive apt-get -qq`
  console.log('Installing Chromium and what it needs…')
  const packages = 'chromium-headless-shell fonts-noto-cjk'
  const fromDebian = `${apt} update && ${apt} install -y --no-install-recommends ${packages} >/dev/null`
  const installed =
    (existsSync('/usr/bin/apt-get') && succeeds(fromDebian)) ||
    succeeds('npx playwright install --with-deps chromium') ||
    // Playwright knows the packages of a few systems only, and most desktops have them.
    succeeds('npx playwright install chromium')
  if (!installed) {
    console.error('Install Chromium or Chrome, or set CHROMIUM to its path.')
    process.exit(1)
  }
}
