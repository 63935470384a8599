// Records the sandbox's tutorial for service providers: slides, in real time. Usage: npx tsx art/tutorial.ts
import { writeFileSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { chromiumPath } from '../scripts/chromium'

const SLIDE_SECONDS = 16
const slides = [
  ['服务商教学', '从邀请酒店到收益提现'],
  ['完善名片', '在“我的名片”填写联系方式'],
  ['邀请酒店', '把酒店邀请码发给酒店负责人'],
  ['审核酒店', '在“我服务的酒店”通过申请'],
  ['主动服务', '在“酒店申请列表”认领酒店'],
  ['查看收益', '客人离店后，收益即可提现'],
  ['申请提现', '支持微信钱包和支付宝'],
  ['合伙人计划', '邀请服务商，一起晋级'],
]

const browser = await chromium.launch({ executablePath: chromiumPath() })
const page = await browser.newPage()
const bytes = await page.evaluate(
  async ({ slides, seconds }) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 270 })
    const pen = Object.assign(canvas.getContext('2d')!, { textAlign: 'center' })
    const recorder = new MediaRecorder(canvas.captureStream(), {
      mimeType: 'video/webm;codecs=vp8',
      videoBitsPerSecond: 20_000,
    })
    // Started without an interval, the recorder hands over its data in one piece after `stop`. The
    // listener is in place before recording begins, so that event cannot be missed.
    const film = new Promise<BlobEvent>(made => recorder.addEventListener('dataavailable', made))
    recorder.start()
    // The `<=` adds one round: at second 128 the index is 8, past the eight slides, and the last
    // slide is drawn once more.
    for (let second = 0; second <= slides.length * seconds; second++) {
      const [title, line] = slides[Math.floor(second / seconds)] ?? slides.at(-1)!
      Object.assign(pen, { fillStyle: '#08864f' }).fillRect(0, 0, 480, 270)
      Object.assign(pen, { fillStyle: '#fff', font: 'bold 40px sans-serif' }).fillText(title!, 240, 120)
      Object.assign(pen, { font: '22px sans-serif' }).fillText(line!, 240, 170)
      // The recorder follows the clock, so the loop has to wait in real time, a little over two
      // minutes in all.
      await new Promise(next => setTimeout(next, 1000))
    }
    recorder.stop()
    // Only plain data passes from the page back to Node, so the bytes travel as an array of
    // numbers.
    return [...new Uint8Array(await (await film).data.arrayBuffer())]
  },
  { slides, seconds: SLIDE_SECONDS },
)
writeFileSync(new URL('../sandbox/pictures/tutorial.webm', import.meta.url), Uint8Array.from(bytes))
await browser.close()
