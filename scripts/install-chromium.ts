// Makes sure that the walks have a browser. Only on Debian and its kin can it install one.
import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { chromiumPath } from './chromium'

if (!chromiumPath()) {
  if (!existsSync('/usr/bin/apt-get')) throw new Error('Install Chromium or Chrome, or set CHROMIUM to its path.')
  const apt = `${process.getuid?.() === 0 ? '' : 'sudo '}env DEBIAN_FRONTEND=noninteractive apt-get -qq`
  console.log('Installing Chromium and a Chinese font…')
  execSync(`${apt} update && ${apt} install -y --no-install-recommends chromium-headless-shell fonts-noto-cjk`, {
    stdio: ['inherit', 'ignore', 'inherit'],
  })
}
