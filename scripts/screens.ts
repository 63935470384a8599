// Renders the README's picture from the built app.
import { onPhone } from './phone'

const SCREENS = [
  'tabBar/home/index',
  'main/hotel/details?id=2',
  'recreation/details/index?id=722',
  'tabBar/community/index',
  'merchantEnter/hotel/hotel-manage',
]

await onPhone(async page => {
  await page.evaluate(() => {
    localStorage.setItem('User_memberClose', '[2]')
  })
  const shots = []
  for (const screen of SCREENS) {
    // Routes differ only after the "#", so going straight from one to the next would not reload
    // the app; the icon in between makes each screen a fresh start.
    await page.goto('/favicon.svg')
    await page.goto(`/#/pages/${screen}`, { waitUntil: 'networkidle' })
    await page.waitForTimeout(1000)
    shots.push(`<img src="data:image/png;base64,${(await page.screenshot()).toString('base64')}">`)
  }
  await page.goto('about:blank')
  // Five pictures of 300 px, four gaps of 16 and two margins of 18 make 1600. Each is 300 × 844 /
  // 390 ≈ 649 high, 685 with margins. Another screen needs more width.
  await page.setViewportSize({ width: 1600, height: 690 })
  await page.setContent(
    `<meta name="viewport" content="width=device-width"><style>body{display:flex;gap:16px;margin:18px;background:#dde8ee}img{width:300px;border-radius:22px}</style>${shots.join('')}`,
  )
  await page.screenshot({ path: 'docs/screens.jpg', quality: 85 })
})
