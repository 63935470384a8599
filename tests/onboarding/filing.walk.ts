/*
 * Walks a shop's filing through its steps of rates, business data and settlement account, as done
 * by a partner, by an invited shop or by a shop on its own. The steps send their forms to
 * userinfo/rate, userinfo/identity and userinfo/account, and the tests compare these with what was
 * typed, chosen or recognised from pictures. The helpers fill one step after another and rely on
 * that order: fileMicroShop begins with fileMicroData and goes on to the account. Later tests open
 * single steps with a stored newCommercial id and disturb the answers, to see that nothing
 * unfinished or foreign is filed.
 */
import { App, expect, PARTNER, SHOP, test } from '../app'
import {
  AREA,
  enterCredentials,
  fillSlots,
  followCode,
  isInSight,
  PARTNER_HOME,
  replyData,
  SHOP_HOME,
  signInWith,
  slot,
} from '../proceeds/steps'

/** Opens the row that begins with each label, and takes the option. */
async function choose(app: App, choices: Record<string, string>) {
  // The rows are opened in the order of the entries, which matters where one choice decides what
  // comes next.
  for (const [label, option] of Object.entries(choices)) {
    // In JavaScript \W also matches Chinese characters, so a mark or other Chinese words may stand
    // before the label. Where several rows match, the topmost is taken.
    await app.top
      .getByRole('button', { name: new RegExp(`^\\W*${label}`) })
      .first()
      .click()
    await app.tap(option, app.sheet)
    // A sheet that is still closing could catch the tap meant for the next row.
    await expect(app.top.getByRole('dialog')).toHaveCount(0)
  }
}

/**
 * Fills the rates that a small shop needs. A licensed shop is asked for the card rates on top of
 * these.
 */
async function enterMicroRates(app: App) {
  await choose(app, { 商户经营类目: '快餐小吃', 银联商户类别: '一般类' })
  const rates = {
    线下反扫码费率: '0.3',
    线下小程序费率: '0.3',
    支付费率: '0.3',
    小额手续费率: '0.3',
    大额手续费率: '0.6',
    '手续费封顶值(元)': '0',
  }
  // getByLabel also finds a label by part of its text, so last() decides between several matches.
  for (const [label, rate] of Object.entries(rates)) await app.top.getByLabel(label).last().fill(rate)
}

/**
 * Starts on the business data and ends with the tap on save, without waiting. The caller has to
 * check for the step that follows.
 */
async function fileMicroData(app: App) {
  await fillSlots(app, '身份证正面', '身份证反面', '门头照', '店铺环境照')
  // For a region, 确定 takes the one with which the picker opens.
  await choose(app, { 经营类目: '餐饮美食', 经营地区: '确定' })
  await app.fillAll({
    请输入联系人手机号: '13633334444',
    请输入电子邮箱: 'lin',
    请输入店铺名称: '林记糖水',
    请输入详细地址: '南新路3号',
  })
  await app.tap('保存并下一步')
}

/**
 * Fills both steps after the rates and waits for the final page, so the account form has been sent
 * when it returns.
 */
async function fileMicroShop(app: App) {
  await fileMicroData(app)
  await fillSlots(app, '银行卡正面', '银行卡反面', '身份证正面', '身份证反面')
  await choose(app, { 开户行所在地: '确定', 证件类型: '身份证' })
  await app.fillAll({ 请输入户名: '林晓', 请输入预留手机号: '13633334444' })
  await app.tap('提交')
  await app.at(`${AREA}/partnership/submitSuccess`)
}

test('a partner registers a licensed shop, files it from recognised pictures, and makes its poster', async ({
  app,
  page,
}) => {
  test.slow()
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.sees('已开通')
  await app.tap('营业执照进件')
  await app.fill('请输入商户名称', '海风二店')
  await enterCredentials(app, '13633334444')
  await app.tap('创建')
  await app.at(`${AREA}/login/creation`)
  // His own shop's papers were opened meanwhile.
  await app.store({ newCommercial: { id: 11 } })
  await app.tap('下一步')

  await enterMicroRates(app)
  // What is enough for a small shop is refused here, because a licensed one also needs its card
  // rates.
  await app.tapFor('保存并下一步', '请输入借记卡手续费率(%)')
  await app.fill('请输入0.42~0.65区间费率', '0.5')
  await app.top.getByLabel('借记卡手续费封顶值').fill('20')
  await app.top.getByLabel('贷记卡手续费率').fill('0.6')
  await app.tap('保存并下一步')

  // A recognition that finds nothing has to turn the picture down. This reply serves one picture,
  // and the next one is read as usual.
  await replyData(app, 'system/licenseOcr', {})
  await app.offerPictures(slot(app, '营业执照图片'))
  await app.says('请上传正确的营业执照图片')
  await fillSlots(app, '营业执照图片', '身份证正面', '身份证反面', '门头照', '店铺环境照', '收银台/财务室照片')
  await app.sees('长期有效')
  await choose(app, {
    公司类型: '私营企业',
    经营类目: '餐饮美食',
    营业执照类型: '三证合一',
    注册地区: '确定',
    证件类型: '身份证',
    经营地区: '确定',
  })
  await app.fillAll({
    请输入商户简称: '海风',
    请输入联系人姓名: '林晓',
    请输入联系人手机号: '13633334444',
    请输入电子邮箱: 'lin',
    请输入详细地址: '南新路3号',
  })
  await app.tap('保存并下一步')

  await choose(app, { 账号类型: '对公账户' })
  await fillSlots(app, '银行卡正面', '银行卡反面', '开户许可证')
  // Without a region there are no branches to offer. Once it is chosen, the field has another
  // placeholder and a list.
  await app.tapFor('请输入支行名称', '请先选择开户行所在地')
  await choose(app, { 开户行所在地: '确定' })
  await app.field('请选择支行名称').click()
  await app.tap('招商银行深圳市高新支行')
  await app.fill('请输入户名', '海风餐饮')
  await app.doubleTap('提交')
  await app.at(`${AREA}/partnership/submitSuccess`)
  // None of these dates is typed: they come from the recognised licence and identity card. '长期' is
  // how an unlimited licence goes out. One entry is expected in each list, though the last button
  // was tapped twice.
  expect(app.sent('userinfo/identity')).toMatchObject([
    {
      id: '1',
      into_type: '1',
      start_date: '2019-05-20',
      end_date: '长期',
      legal_end_date: '2038-06-01',
      legal_credentials_type: '0',
      reg_area_id: '440301',
      licenseocrimg: expect.stringContaining('/proceeds/uploads/'),
    },
  ])
  // The bank code belongs to the branch picked from the list. A company account names no paper of
  // a holder, so that type stays empty.
  expect(app.sent('userinfo/account')).toMatchObject([
    { account_type: '0', bank_id: '5', bank_code: '305440300002', credentials_type: '' },
  ])

  await app.desk('JJ13633334444', '通过')
  await app.tap('知道了')
  await app.tap('进件商家列表')
  await app.tap('生成聚合码', app.card('海风二店'))
  // The wait has to begin before the press, or the download could start unnoticed.
  const download = page.waitForEvent('download')
  // Held for 700 milliseconds, the click counts as a long press, which saves the picture.
  await app.sheet.getByAltText('二维码').click({ delay: 700 })
  await download
  await app.says('已保存至相册')
})

test('a phone without any login follows an invitation, and files under that partner', async ({ app, page }) => {
  test.slow()
  await app.open(`${AREA}/partnership/invitedInto`, { as: PARTNER })
  await app.tap('小微商户进件')
  await enterMicroRates(app)
  await app.tap('保存并生成码')
  // Decoded, the address holds agentid=1&rateid, so the code carries the partner and the rates
  // just saved.
  await expect(app.top.getByAltText('邀请码')).toHaveAttribute('src', /agentid%3D1%26rateid/)

  // It removes the partner's login, so that what follows can rely on the invitation alone.
  await page.evaluate(() => localStorage.clear())
  await followCode(app, '邀请小微商户')
  await enterCredentials(app, '13633334444')
  await app.tap('创建')
  await app.tap('下一步')
  // The rates came with the code, so the invited shop goes straight to its business data.
  await app.at(`${AREA}/partnership/businessesQrcode`)
  await fileMicroShop(app)
  expect(app.sent('userinfo/account')).toMatchObject([{ id: '1', credentials_type: '0' }])

  await app.open(`${AREA}/partnership/reviewList`, { as: PARTNER })
  await app.tap('审核中')
  await app.sees('林记糖水')

  await app.tap(/未通过/)
  await app.tap('去进件')
  // The saved record fills every step of the refused shop, so its buttons are enough to file it
  // again. It then leaves the list of refused ones.
  for (const button of ['保存并下一步', '保存并下一步', '提交', '知道了']) await app.tap(button)
  await expect(app.cards).toHaveCount(0)
})

test('a micro shop registers itself, is refused, files again, and adds and cancels a terminal', async ({ app }) => {
  test.slow()
  await app.open(`${AREA}/selfHelp/inlet`)
  await app.tap('小微商户进件')
  await enterCredentials(app, '13633334444')
  await app.tap('创建')
  await app.tap('下一步')
  // The shop picks its categories but types no rates, unlike a partner in enterMicroRates.
  await choose(app, { 商户经营类目: '快餐小吃', 银联商户类别: '一般类' })
  await app.tap('保存并下一步')
  await fileMicroShop(app)
  await app.desk('JJ13633334444', '驳回')

  await app.open(SHOP_HOME)
  await signInWith(app, '13633334444', 'secret')
  await app.at(SHOP_HOME)
  await app.tap('取消')
  await app.tap('查看原因')
  await app.sees('原因：证件照片不清晰')
  await app.tap('去进件')
  // A saved value is awaited before the step is saved, so that the step is not sent before its
  // record has arrived.
  await app.sees('快餐小吃')
  await app.tap('保存并下一步')
  await app.sees('广东省-深圳市-南山区')
  await app.tap('保存并下一步')
  await app.tap('提交')
  await app.at(`${AREA}/partnership/submitSuccess`)
  // Filing again without a change has to send the same account as the first time.
  expect(app.sent('userinfo/account')[1]).toMatchObject(app.sent('userinfo/account')[0]!)

  await app.open(`${AREA}/commercial/facilityList`)
  await app.tap('添加设备')
  await app.tap('智能终端')
  await app.fillAll({
    请输入终端硬件序列号: 'SN1',
    请输入终端21号文编号: 'TU1',
    请输入终端发放地址: '南新路3号',
    请选择终端型号代号: 'N950',
  })
  // A part of a model's name is not enough: the field accepts an entry of the list, and this one
  // is cut by a digit.
  await app.fill('请选择终端型号代号', 'N95')
  await app.tapFor('提交', '请选择终端型号代号')
  await app.field('请选择终端型号代号').click()
  await app.tap('N950')
  await app.tap('提交')
  await app.tap('查看设备')
  await app.tap('详情')
  await app.tap('注销设备')
  await app.answer('是否确认注销设备？')
  await app.sees('暂无设备')
})

test('a partner corrects a shop under his own id, whatever the saved record holds', async ({ app }) => {
  // The saved record is given a foreign id, an empty sid and other types. The form has to replace
  // all four with its own values, while the unknown note passes through.
  await app.intercept('system/getIdentity', async route => {
    const { data } = await (await route.fetch()).json()
    await route.fulfill({
      json: { StatusCode: 0, data: { ...data, id: 11, sid: 0, moduleType: 0, merchant_type: 1, note: 'kept' } },
    })
  })
  const release = await app.hold('system/getIdentity')
  await app.open(PARTNER_HOME, { as: PARTNER })
  await app.tap('查看资料')
  await app.tap('保存并下一步')
  await expect.poll(() => app.sent('system/getIdentity')).toHaveLength(1)
  // Until the record is there no field may show, as a save at that moment would overwrite it with
  // blanks.
  await expect(app.field('请输入公司名称')).toHaveCount(0)
  await release()
  await app.tapFor('保存', '保存成功')
  await app.at(PARTNER_HOME)
  expect(app.sent('userinfo/identity')).toMatchObject([
    { id: '1', sid: '11', moduleType: '1', merchant_type: '2', note: 'kept' },
  ])
})

test('a shop never files the defaults over its own rates', async ({ app }) => {
  // The first request for the saved rates is dropped, and the retry brings 0.31. The defaults are
  // still held then, and arriving last they must not replace it.
  await replyData(app, 'system/getRate', { wx_status: 1, wx_fs: 0.31 })
  await app.drop('system/getRate')
  const releaseDefaults = await app.hold('system/getMerchantRate')
  await app.open(SHOP_HOME, { as: SHOP })
  await app.tap('我的')
  await app.tap('重新加载')
  await expect(app.top.getByLabel('线下反扫码费率')).toHaveValue('0.31')
  await releaseDefaults()
  await app.tap('保存并下一步')
  await expect.poll(() => app.sent('userinfo/rate')).toMatchObject([{ id: '11', wx_fs: '0.31' }])
})

test('a settlement account is filed by a tap that is meant for its button', async ({ app, page }) => {
  // The change from one step to the next has to take its real time, since the stray tap falls into
  // it.
  await app.keepMotion()
  await app.open(SHOP_HOME, { as: SHOP })
  await app.tap('我的')
  await app.sees('中式正餐')
  await app.tap('保存并下一步')
  await app.sees('法人信息')
  // The second half of a double tap comes as soon as the next step's button stands there.
  const secondTap = page.evaluate(
    () =>
      new Promise<void>(done => {
        const button = () => document.querySelector<HTMLElement>('[data-top] form .btn:last-child')
        // The place of the old button is measured now, because it will be gone when the tap falls.
        const { x, y, width, height } = button()!.getBoundingClientRect()
        new MutationObserver((_, observer) => {
          if (button()?.innerText !== '提交') return
          observer.disconnect()
          // One frame later, whatever lies at that place receives the click, be it the new button
          // or something that covers it.
          requestAnimationFrame(() => {
            const hit = document.elementFromPoint(x + width / 2, y + height / 2)
            hit?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }))
            done()
          })
        }).observe(document.body, { childList: true, subtree: true })
      }),
  )
  await app.tap('保存并下一步')
  await secondTap
  const holder = app.field('请输入户名')
  await holder.focus()
  // It ends the composing of a word, and then the typing.
  await holder.dispatchEvent('keydown', { key: 'Enter', isComposing: true })
  await expect(holder).toBeFocused()
  await holder.press('Enter')
  await expect(holder).not.toBeFocused()
  // Neither the stray tap nor the return key has filed anything. One real tap then files exactly
  // once.
  expect(app.sent('userinfo/account')).toEqual([])
  await app.tap('提交')
  await app.at(`${AREA}/partnership/submitSuccess`)
  expect(app.sent('userinfo/account')).toHaveLength(1)
})

test('a settlement account never mixes two banks', async ({ app }) => {
  await app.open(`${AREA}/commercial/extract`, { as: SHOP })
  await app.tap('6225********1234')
  const code = app.field('请输入支行联行号')
  // Part of a name does not count as a choice, but a whole name typed out does, and it brings its
  // code.
  await app.fill('请选择归属银行', '招商')
  await app.tap('提交')
  await app.answer('请从列表中选择归属银行')
  await app.fill('请选择归属银行', '招商银行')
  await expect(code).toHaveValue('305440300001')
  // As soon as the bank changes, the code of the former one has to go, or the two would be filed
  // together.
  await app.fill('请选择归属银行', '平安')
  await app.tap('平安银行')
  await expect(code).toHaveValue('')
  await app.tapFor('提交', '请填写支行名称')
  await app.field('请选择支行名称').click()
  await expect(app.top.getByRole('option')).toHaveText(['平安银行深圳市分行营业部', '平安银行深圳市高新支行'])

  // After another city, the former branch narrows nothing, and none of the former city is offered meanwhile.
  await app.tap('平安银行深圳市高新支行')
  // The branches of the new city are held back. The field may be open meanwhile, but without any
  // list.
  const release = await app.hold('system/getBankCode')
  await app.top.getByRole('button', { name: /开户行所在地/ }).click()
  await app.sheet.getByText('广州市').click()
  await app.tap('确定')
  // The arrow stands beside the label and not inside it, so it is reached from the caption through
  // the element that follows.
  await app.top.getByText('支行名称', { exact: true }).locator('xpath=ancestor::label/following-sibling::*').click()
  await expect(app.top.getByRole('combobox', { expanded: true })).toBeVisible()
  await expect(app.top.getByRole('listbox')).toHaveCount(0)
  await release()
  await expect(app.top.getByRole('option')).toHaveText(['平安银行广州市分行营业部', '平安银行广州市高新支行'])

  // A word still narrows them after the return key has closed the keyboard.
  const branch = app.field('请选择支行名称')
  await branch.fill('高新')
  await branch.press('Enter')
  await branch.click()
  await expect(app.top.getByRole('option')).toHaveText(['平安银行广州市高新支行'])

  // The code goes with the branch that was chosen, and one typed by hand stays.
  await expect(code).toHaveValue('')
  // The branch typed next is in no list. It must not clear a code that was entered by hand.
  await code.fill('307581000000')
  await branch.fill('高新一路')
  await expect(code).toHaveValue('307581000000')

  const bank = app.field('请选择归属银行')
  // Stands for taking a picture of a bank card. The card number shows when the recognised data has
  // reached the form, so the bank can be checked after it.
  const photograph = async (bank_name: string, bank_card_number: string) => {
    await replyData(app, 'system/cardOcr', { path: 'card.jpg', bank_name, bank_card_number })
    await app.offerPictures(slot(app, '银行卡正面'))
    await expect(app.field('请输入银行卡号')).toHaveValue(bank_card_number)
  }
  // The full company name on the first card leads to its bank in the list. The second finds none,
  // so the field is emptied and asks for a choice: the former bank beside the new number would mix
  // two.
  await photograph('平安银行股份有限公司', '6221550000001234')
  await expect(bank).toHaveValue('平安银行')
  await photograph('中国建设银行股份有限公司', '6217000000001234')
  await app.says('请选择归属银行')
  await expect(bank).toHaveValue('')
})

test('above the keyboard the banks show whole, and the arrow closes them', async ({ app, page }) => {
  await page.setViewportSize({ width: 390, height: 508 })
  await app.open(`${AREA}/commercial/extract`, { as: SHOP })
  await app.tap('6225********1234')
  const bank = app.field('请选择归属银行')
  await bank.focus()
  const banks = app.top.getByRole('listbox')
  expect(await isInSight(banks)).toBe(true)
  // The number is also how many lists should be there: the first tap on the arrow closes the list,
  // the second opens it.
  for (const shown of [0, 1]) {
    await bank.locator('xpath=ancestor::label/following-sibling::*').click()
    await expect(banks).toHaveCount(shown)
  }
})

test('the later steps hold against saved records and lists that are hollow', async ({ app, page }) => {
  await page.route(/\/api\/system\//, async route => {
    // The reviver turns each text, number and flag into null but keeps objects and arrays, so
    // records and lists have their shape and no content.
    const reply = JSON.parse(await (await route.fetch()).text(), (_, value) =>
      typeof value === 'object' ? value : null,
    )
    // The status was emptied too, and without a 0 the reply would count as a failure.
    await route.fulfill({ json: { ...reply, StatusCode: 0 } })
  })
  // Both kinds of shop are opened at both later steps. Each has to name its first missing entry
  // instead of breaking.
  for (const [step, button, toast] of [
    ['businessCarnet?delshow=1', '保存', '请选择公司类型'],
    ['businessTiny?delshow=1', '保存', '请选择经营类目'],
    ['businessCarnet?delshow=2', '提交', '请选择账户类型'],
    ['businessTiny?delshow=2', '提交', '请上传银行卡正面图片'],
  ] as const) {
    await app.open(`${AREA}/partnership/${step}&getid=1`, { as: PARTNER, stored: { newCommercial: { id: 11 } } })
    await app.tapFor(button, toast)
    await expect(app.top).not.toContainText(/undefined|null/)
  }
  // Requests may still be running at the end, and their handlers must not fail the test.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

test('a step is not saved with the former picture while the new one is on its way', async ({ app }) => {
  await app.open(SHOP_HOME, { as: SHOP })
  await app.tap('我的')
  await app.sees('中式正餐')
  await app.tap('保存并下一步')
  // It holds one upload. The picture chosen afterwards gets through, although the first is still
  // waiting until the end of the test.
  const release = await app.hold('user/upfile')
  await app.offerPictures(slot(app, '门头照'))
  await expect(slot(app, '门头照')).toHaveAttribute('aria-busy', 'true')
  await app.tapFor('保存并下一步', '图片上传中，请稍候')
  // Chosen anew, it waits for the new one alone.
  await app.offerPictures(slot(app, '门头照'))
  await expect(app.top.locator('button[aria-busy=true]')).toHaveCount(0)
  await app.tap('保存并下一步')
  await app.sees('账号信息')
  expect(app.sent('userinfo/identity')).toMatchObject([{ photo3: expect.stringContaining('uploads/') }])

  // Nor does a slot that a choice has taken away hold up anything.
  await choose(app, { 账号类型: '对私法人账户' })
  const releaseLetter = await app.hold('user/upfile')
  await app.offerPictures(slot(app, '企业授权结算书'))
  await app.tapFor('提交', '图片上传中，请稍候')
  // This choice removes the slot whose upload is held, so the form may be sent without waiting for
  // it.
  await choose(app, { 账号类型: '对公账户' })
  await app.tap('提交')
  await app.at(`${AREA}/partnership/submitSuccess`)
  await Promise.all([release(), releaseLetter()])
})

test('after a lost connection one retry brings the lists and the saved rates too', async ({ app }) => {
  await app.open(SHOP_HOME, { as: SHOP })
  // Each of the three fails once, and a single tap on reload has to bring them all.
  for (const name of ['getMerchantRate', 'getZfbMcc', 'getUnionMtype']) await app.drop(`system/${name}`)
  await app.tap('我的')
  await app.tap('重新加载')
  await app.sees(/中式正餐.*餐娱类/)
  await app.tap('保存并下一步')
  await app.sees('法人信息')
})

test('a step whose saved record or list got no answer asks for it again', async ({ app }) => {
  await app.drop('system/getIdentity')
  // It fails twice, once more than the record. The row has to ask for its list again when it is
  // opened.
  await app.drop('system/getCompanyIndustry', 2)
  await app.open(`${AREA}/partnership/businessTiny?delshow=1&getid=1`, {
    as: PARTNER,
    stored: { newCommercial: { id: 11 } },
  })
  await app.tap('重新加载')
  await expect(app.field('请输入店铺名称')).toHaveValue('深圳市海风餐饮有限公司')
  await choose(app, { 经营类目: '餐饮美食' })
})

test('a company of 1998 files its legal person by a passport, and then its cardholder by a military paper', async ({
  app,
}) => {
  // The recognised date is written in Chinese and has to become 1998-05-20 in the form.
  await replyData(app, 'system/licenseOcr', { path: 'licence.jpg', start: '1998年05月20日' })
  // The service knows no other paper from an identity card's wrong side.
  await app.intercept('system/idcardOcr', route => route.fulfill({ json: { StatusCode: 0, data: {} } }), 4)
  await app.open(`${AREA}/selfHelp/businessCarnet?getid=1&delshow=12`, {
    as: SHOP,
    stored: { newCommercial: { id: 11 } },
  })
  await app.offerPictures(slot(app, '营业执照图片'))
  // The picker has to reach back to 1998. Confirming it unchanged must leave the date as it was.
  await app.tap('1998-05-20')
  await app.tap('确定')
  await app.tap('身份证')
  await app.tap('护照')
  await fillSlots(app, '身份证正面', '身份证反面')
  await app.tap('保存并下一步')
  await app.tap('对公账户')
  await app.tap('对私法人账户')
  await app.tap('请选择证件类型')
  await app.tap('军官证')
  await fillSlots(app, '身份证正面', '身份证反面')
  // '1' is the passport, where an identity card sends '0'. The pictures were accepted although
  // nothing was recognised in them.
  expect(app.sent('userinfo/identity')).toMatchObject([{ start_date: '1998-05-20', legal_credentials_type: '1' }])
})

test('an invited shop that reloads its filing finds the business data that it has saved', async ({ app, page }) => {
  await app.open(`${AREA}/partnership/businessesQrcode?agentid=1`, {
    as: '13600000014',
    stored: { newCommercial: { id: 14 } },
  })
  await fileMicroData(app)
  // The next step appears once the save has been answered. A reload before that could find nothing
  // saved.
  await app.sees('账号信息')
  await page.reload()
  await expect(app.field('请输入店铺名称')).toHaveValue('林记糖水')
})
