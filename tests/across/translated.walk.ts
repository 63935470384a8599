// A browser's translation puts elements of its own in the place of every text. What changes must change all the same.
import { expect, REGULAR, test } from '../app'
import { HOTEL_PAGE, stored } from './steps'

/** Runs in the page. The words stay, so that the walk can read them. */
function translate() {
  const into = (text: Text) => {
    if (!text.data.trim() || text.parentElement!.closest('font, script, style, textarea')) return
    const font = document.createElement('font')
    font.append(text.data)
    text.replaceWith(font)
  }
  new MutationObserver(() => {
    const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT)
    const found: Text[] = []
    while (texts.nextNode()) found.push(texts.currentNode as Text)
    found.forEach(into)
  }).observe(document, { subtree: true, childList: true, characterData: true })
}

test('sums and choices change also in a translated page', async ({ app, page }) => {
  await page.addInitScript(translate)
  await app.open(HOTEL_PAGE, { as: REGULAR, stored })
  await app.tap('离店')
  await app.pickDays(11, 13)
  await app.sees('2晚')
  await app.tap('预订', app.card('雅致大床房'))
  const total = app.top.locator('main [data-total]')
  await expect(total).toHaveText('￥639.80')
  await app.tap('增加')
  await expect(total).toHaveText('￥1279.60')

  await app.open('/pages/user/my/allOrder')
  await app.tap('酒店订单')
  await app.tap('商城订单')
  await app.sees(/订单类型：\s*商城订单/)
})
