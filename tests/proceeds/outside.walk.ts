// Where the payment code meets what lies outside the app: the scanner, a download, the payment's result screen.
import { readFile } from 'node:fs/promises'
import { expect, SHOP, test } from '../app'
import { AREA } from './steps'

// Two rounds share one page, so whatever the second scan does falls on the result of the first.
test('a scanned code is bound to the shop, and a cancelled scan keeps the former', async ({ app }) => {
  const CODE = 'https://pay.example/c?no=77&k=a'
  await app.open(`${AREA}/commercial/addEquipment?type=2`, { as: SHOP })
  // The order counts: the good code has to be bound first, so that the cancelled 'another' has
  // something it could overwrite.
  for (const [scanned, button] of [
    [CODE, '确定'],
    ['another', '取消'],
  ] as const) {
    await app.tap('扫描二维码')
    await app.modal.getByRole('textbox').fill(scanned)
    await app.answer('扫码', button)
  }
  await app.tap('提交')
  await app.at(`${AREA}/commercial/setSuccessfully`)
  await app.tap('查看设备')
  await app.tap(/收款码/)
  await app.sees(CODE)
})

test('the letter for settling to a private account is downloaded, and a failure is told', async ({ app, page }) => {
  await app.open(`${AREA}/commercial/extract`, { as: SHOP })
  await app.tap('6225********1234')
  await app.tap('对公账户')
  await app.tap('对私法人账户')
  // With `times: 1` this route spends itself on the first request; the second tap then gets the
  // real file.
  await page.route('**/*.docx', route => route.fulfill({ status: 404 }), { times: 1 })
  await app.tapFor('授权书', '失败请重新下载')

  // Waiting starts before the tap, since a download that begins earlier than its listener would be
  // missed.
  const downloaded = page.waitForEvent('download')
  await app.tapFor('授权书', '文件已保存：授权结算委托书.docx')
  const file = await readFile(await (await downloaded).path())
  expect(file.equals(await readFile('sandbox/proceeds/onboarding/letter.docx'))).toBe(true)
})

test('the offer on the payment’s result screen leads to the home tab’s offers', async ({ app, page, baseURL }) => {
  const RESULT_SCREEN = 'https://payapp.weixin.qq.com/'
  const OFFER = 'https://vennora.example/hybrid/html/goldplan.html'
  await page.route('https://wx.gtimg.com/**', route => route.abort())
  await page.route(OFFER, route => route.fulfill({ path: 'public/hybrid/html/goldplan.html' }))
  // The undeclared `told` becomes a property of window, where the test can read it back; the
  // iframe's messages arrive as JSON text and are kept in their order.
  await page.route(RESULT_SCREEN, route =>
    route.fulfill({
      contentType: 'text/html',
      body: `<script>told = []; onmessage = event => told.push(JSON.parse(event.data))</script>
        <iframe src="${OFFER}" height="400"></iframe>`,
    }),
  )
  const told = () => page.evaluate(() => Reflect.get(window, 'told') as { action: string; jumpOutUrl?: string }[])

  await page.goto(RESULT_SCREEN)
  await page.frameLocator('iframe').getByText('查看详情').click()
  // An array match also compares lengths, so a second 'jumpOut' would fail here.
  await expect.poll(told).toMatchObject([{ action: 'onIframeReady' }, { action: 'jumpOut' }])

  // Just path and hash are carried over to `baseURL`, whatever host the address names.
  const { pathname, hash } = new URL((await told())[1]!.jumpOutUrl!)
  await page.goto(baseURL + pathname + hash)
  await expect(app.top.getByRole('dialog', { name: '专属福利' })).toBeVisible()
})
