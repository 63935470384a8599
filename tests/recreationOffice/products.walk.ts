/*
 * Edits products and vouchers as a shop does: sale periods, opening hours, purchase limits, rich
 * texts, pictures and the switch that takes a voucher off sale. Records are changed with
 * `app.alter` before the page that reads them opens, because the forms are filled from them.
 * `editProduct` brings product 7211 to the point where only the matter of the test is left to do,
 * and `saveProduct` submits it and returns the form that went out.
 */
import { expect, test, type App } from '../app'
import { addPicture, editorOf, numberOn, openShop, pickPeriod, SHOP_OFFICE } from './steps'

/**
 * The changes are laid over the server's record before the form opens. The record's period has to
 * begin on 2027-03-10, since its button is found by that date, and the calendar must show the
 * price from the page's address. The period from the 11th to the 20th is picked last, so callers
 * can save without touching the dates.
 */
async function editProduct(app: App, changes: { ProductDescription?: string } = {}) {
  await app.alter('Fun/FunProductDetails', product => ({ ...product, ...changes }))
  await openShop(app, 'product-upload?id=7211&price=238')
  await app.tap(/^2027-03-10到/)
  await expect(app.sheet.getByRole('button', { name: '2027年3月12日' })).toContainText('￥238')
  await pickPeriod(app, 11, 20)
}

/**
 * Waits for the success message before it looks at the sent forms, so the last one is sure to be
 * from this tap and not from an earlier save.
 */
async function saveProduct(app: App) {
  await app.tap('确认保存')
  await app.answer('请等待审核')
  return app.sent('Fun/AddFunProduct').at(-1)!
}

/** Puts a page of others ahead of a shop's vouchers. */
const leadVouchers = (app: App) =>
  app.intercept(
    'Presell/PList',
    async route => {
      const form = new URLSearchParams(route.request().postData()!)
      const page = Number(form.get('Page'))
      // Ten rows, with the ids 900 to 909. The last is 别的券9, which a test can wait for to know
      // that the page is complete.
      const others = Array.from({ length: 10 }, (_, index) => ({
        pk_id: 900 + index,
        Product: `别的券${index}`,
        State: 0,
      }))
      if (page === 1) return route.fulfill({ json: { StatusCode: 0, Data: others } })
      // The server's own pages move back by one: page 2 of the app is page 1 of the server.
      form.set('Page', String(page - 1))
      return route.fulfill({ response: await route.fetch({ postData: form.toString() }) })
    },
    Infinity,
  )

test('a product can be on sale for one day, and double taps on two days mean all between them', async ({ app }) => {
  await openShop(app, 'product-upload?id=7211&price=238')
  await app.tap(/^2027-03-10到/)
  for (const day of [15, 25]) await app.doubleTap(app.sheet.getByLabel(`2027年3月${day}日`))
  await app.tap('完成')
  await app.tap(/^2027-03-15到2027-03-25$/)
  // First and last day may be the same, which gives a period of one day.
  await pickPeriod(app, 11, 11)
  await app.sees('2027-03-11到2027-03-11')

  // Unlike a stay, which may still begin with the former night.
  await app.page.clock.setSystemTime('2027-03-12T02:00:00+08:00')
  await app.tap('2027-03-11到2027-03-11')
  await expect(app.sheet.getByLabel('2027年3月12日')).toContainText('今天')
})

test('an edit leaves the draft of a new voucher alone, its clerk where they were, and a voucher off sale', async ({
  app,
}) => {
  // A voucher that was begun but not published. The edit below must neither fill its form from it
  // nor write over it, which the storage and the price of 7 in the new form show at the end.
  const presell_obj = { ProductName: '写了一半', Price: '7' }
  await leadVouchers(app)
  await openShop(app, 'product-control', { presell_obj })
  await app.sees('别的券9')
  // The shop's voucher sits behind the ten others, on the second page, which loads only on
  // scrolling.
  await app.scrollToEnd()
  const shelf = app.card('江景餐厅双人自助晚餐').getByRole('switch')
  await app.refuse('Presell/UpdatePState', '稍后再试')
  await shelf.click()
  await app.answer('稍后再试')
  await expect(shelf).toBeChecked()
  await shelf.click()
  await expect(shelf).not.toBeChecked()

  // An undefined value vanishes from JSON, so the record comes without its state. The State of 1
  // sent later has to be known from somewhere else.
  await app.alter('Presell/PmInfo', ([voucher]) => [{ ...voucher!, State: undefined, EndTime: '23:59' }])
  await app.tap('江景餐厅双人自助晚餐')
  await app.tap('09:00 - 23:59')
  // Only the opening hour changes. The closing time of 23:59 has to go out as it came.
  await app.sheet.getByText('10:00').first().click()
  await app.tap('确定')
  await app.fillAll({ 请输入产品销售价: '188', 最低购买份数: '5', 最多购买份数: '2' })
  await app.tapFor('发布', '最多购买份数不能小于最低购买份数')
  // 0 passes although it is below the minimum of 5, and goes out as it is.
  await app.fill('最多购买份数', '0')
  // The validity has begun already, so its start is not held against the new sale period.
  await app.tap('2027-03-10到2027-03-30')
  await pickPeriod(app, 15, 25)
  // Travellers have bought some meanwhile.
  await app.alter('Presell/PmInfo', ([voucher]) => [{ ...voucher!, Inventory: 84 }])
  // Holds back the reloaded list, so that after publishing the clerk still sees the old row for a
  // while.
  const release = await app.hold('Presell/PList')
  await app.tap('发布')
  await app.answer('请等待审核')
  // Its form would be filled from the former row.
  await app.tap('江景餐厅双人自助晚餐')
  await app.at(`${SHOP_OFFICE}/product-control`)
  await release()
  await expect(app.card('江景餐厅双人自助晚餐')).toContainText(/￥?188.*审核中/)
  // One form only: the attempt with the wrong limits sent nothing. The stock of 84 was put into
  // the record after the form had opened, so it must be read again on publishing.
  expect(app.sent('Presell/AddPresell')).toMatchObject([
    { pk_id: '1', Price: '188', Inventory: '84', State: '1', SaleTime: '2027-03-15', ValidStartTime: '2027-03-10' },
  ])
  expect(app.sent('Presell/AddPresell')[0]).toMatchObject({ SecondPrice: '3.98', ThirdPrice: '1.99' })
  expect(app.sent('Presell/AddPresell')[0]).toMatchObject({ StartTime: '10:00', EndTime: '23:59', MaxBuy: '0' })
  expect((await app.storage()).presell_obj).toEqual(presell_obj)
  await app.tap('上传产品')
  await expect(app.field('请输入产品销售价')).toHaveValue('7')
})

test('a corrected number puts no ended voucher back on sale', async ({ app }) => {
  // Its validity has begun first, as it may where one that was running was given a new sale.
  const ended = {
    ValidStartTime: '2027/01/20',
    SaleEndTime: '2027/03/01 23:59:59',
    ValidEndTime: '2027/03/05 23:59:59',
  }
  // The second round has no start of sale. The day on which the sale ended, 1 March, goes out in
  // its place, so the period stays in the past.
  for (const [SaleTime, from] of [
    ['2027/02/01 00:00:00', '2027-02-01'],
    [undefined, '2027-03-01'],
  ]) {
    await app.alter('Presell/PmInfo', ([voucher]) => [{ ...voucher!, ...ended, SaleTime: SaleTime! }])
    await openShop(app, 'presell-upload?id=1')
    await app.fill('请填写联系电话', '02081230722')
    await app.tap('发布')
    await app.answer('请等待审核')
    expect(app.sent('Presell/AddPresell').at(-1)).toMatchObject({
      SaleTime: from,
      SaleEndTime: '2027-03-01 23:59:59',
      ValidEndTime: '2027-03-05 23:59:59',
    })
  }
})

test('a product has no form before its record, keeps its last hour, and needs a real picture', async ({ app }) => {
  await app.refuse('Fun/FunProductDetails', '稍后再试')
  await openShop(app, 'product-upload?id=7211&price=238&router=https://example.com')
  await app.sees('重新加载')
  await expect(app.top).not.toContainText('确认保存')
  // The retry gets a record without pictures, which the complaint about them further down depends
  // on.
  await app.alter('Fun/FunProductDetails', product => ({ ...product, ImageList: '' }))
  await app.tap('重新加载')

  await app.tap('09:00 - 24:00')
  await app.sheet.getByText('10:00').first().click()
  await app.tap('确定')
  // The hours end at 24:00 on screen, while the form sent below has a closing time of 23:30.
  // Changing the opening hour must not shift that end.
  await app.sees('10:00 - 24:00')
  await app.tap(/^2027-03-10到/)
  await pickPeriod(app, 11, 20)
  await app.tapFor('确认保存', '请添加产品图片')
  await addPicture(app, '添加图片')
  await app.fillAll({ 最低购买份数: '5', 最多购买份数: '2' })
  await app.tapFor('确认保存', '最多购买份数不能小于最低购买份数')
  await app.fill('最多购买份数', '')
  // Travellers have bought some meanwhile.
  await app.alter('Fun/FunProductDetails', product => ({ ...product, inventory: '97' }))
  expect(await saveProduct(app)).toMatchObject({
    OpeningTime: '10:00',
    ClosingTime: '23:30',
    start_date: '2027-03-11',
    inventory: '97',
  })
  // The page was opened with an outside address in `router`, yet saving leads to the office's own
  // page.
  await app.at(`${SHOP_OFFICE}/manage`)
})

test('a text that was only looked at is saved as it came, and nothing in it runs', async ({ app }) => {
  const ProductDescription = `<div class="old">旧文<img src="/favicon.svg" onload="throw new Error('ran')"></div>`
  await editProduct(app, { ProductDescription })
  const editor = editorOf(app, '产品描述')
  await editor.locator('img').click()
  await app.sees(/\d+ × \d+/)
  await expect(editor.locator('[onload]')).toHaveCount(0)
  // The text goes back character for character, `onload` included, although the editor's own copy
  // has lost that attribute. Selecting the picture does not count as a change.
  expect(await saveProduct(app)).toMatchObject({ ProductDescription })
})

test('an emptied text counts as missing, and what is pasted is cleaned', async ({ app }) => {
  await editProduct(app)
  const editor = editorOf(app, '退改说明')
  await editor.click()
  await editor.press('ControlOrMeta+a')
  await editor.press('Backspace')
  // After the deletion the editor may still hold the tags of an empty paragraph, and these must
  // not pass for a text.
  await app.tapFor('确认保存', '请填写退改说明')

  await editor.click()
  // Builds the paste by hand, because this lets the test choose the HTML without the system
  // clipboard. `cancelable` allows the editor to stop the browser's own insertion.
  await editor.evaluate(root => {
    const clipboardData = new DataTransfer()
    const html = `<b onclick="x()">可退</b><a href="javascript:x()">详情</a><iframe src="/"></iframe><script>x()</script>`
    clipboardData.setData('text/html', html)
    root.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
  })
  // The link loses its tag but keeps its words, while the script disappears together with its
  // content.
  await expect(editor).toHaveText('可退详情')
  await expect(editor.locator('a, iframe, script, [onclick]')).toHaveCount(0)
  expect((await saveProduct(app)).RefundNote).toMatch(/^<p><b>可退<\/b>详情(<br>)?<\/p>$/)
})

test('a picture lands at the cursor, can be removed, and keeps the width that it is dragged to', async ({ app }) => {
  await editProduct(app, { ProductDescription: '<p>前后</p>' })
  const editor = editorOf(app, '产品描述')
  const field = app.top.locator('section').filter({ hasText: '产品描述' })
  const picture = editor.locator('img')
  await addPicture(app, '上传图片', field)
  await picture.click()
  await app.tap('删除图片', field)
  await expect(picture).toHaveCount(0)

  await editor.click()
  // Goes to the start of the only paragraph. One step to the right then puts the cursor between
  // the two characters.
  await editor.press('ControlOrMeta+ArrowUp')
  await editor.press('ArrowRight')
  await addPicture(app, '上传图片', field)
  await picture.click()
  const full = (await picture.boundingBox())!.width
  const handle = editor.locator('.squire-resize-handle-e')
  await handle.hover()
  const { x, y, width, height } = (await handle.boundingBox())!
  await app.page.mouse.down()
  await app.page.mouse.move(x + width / 2 - 60, y + height / 2, { steps: 3 })
  await app.page.mouse.up()
  const narrow = Math.round((await picture.boundingBox())!.width)
  // The pointer moves 60 pixels to the left, yet the picture has to lose more than 100: its width
  // changes by more than the distance of the drag.
  expect(narrow).toBeLessThan(full - 100)
  await app.sees(`${narrow} ×`)
  expect((await saveProduct(app)).ProductDescription).toMatch(/^<p>前<img [^>]*>后(<br>)?<\/p>$/)

  await app.desk('CP7211', '通过')
  await app.tap('微商城订单')
  await app.tap('待付款')
  const number = await numberOn(app, '精油按摩')
  await openShop(app, `pro-manage-details?ToUseParam=${number}`)
  // The order's page must show the picture as wide as it was left in the editor. Polling gives it
  // time to load and be laid out.
  await expect.poll(async () => Math.round((await app.top.locator('.rich-text img').boundingBox())!.width)).toBe(narrow)
})

test('a chosen day holds across the tabs, and a late list stays off the other tab', async ({ app }) => {
  await openShop(app, 'product-control')
  await app.sees('云端双人下午茶')
  // Keeps the vouchers of the chosen day waiting until the other tab is open, where they must not
  // appear.
  const release = await app.hold('Presell/PList')
  await app.tap('更多日期')
  await app.tap('2027年3月12日')
  await app.tap('微商城')
  await app.sees('夜场温泉门票')
  await release()
  await expect(app.top).not.toContainText(/云端双人下午茶|私汤小院/)
  // The first request of this tab already carries the day that was picked on the other one,
  // written without leading zeros.
  expect(app.sent('Fun/FunProuctList')[0]).toMatchObject({ begindate: '2027-3-12' })
})
