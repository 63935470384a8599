// What is typed, pasted or filled in stays what was meant.
import { expect, HOTEL, RECREATION, REGULAR, test } from '../app'
import { bindNumber } from './steps'

// Without an address, which would take the place of the fields.
const NEWCOMER = '13512345678'
/** On a Mac, Home moves no cursor. */
const TO_START = 'ControlOrMeta+ArrowUp'

// Twelve digits are typed and the last is dropped. At the start, the 7 finds the field full and is
// refused; Delete then takes the 1, and the 2 fills the gap. Had the 7 pushed out the last digit
// instead, the end would read differently.
test('a full number takes no further digit', async ({ app, page }) => {
  await app.open('/pages/login/user-login')
  const field = app.field('请输入手机号')
  await field.pressSequentially('138001380009')
  await expect(field).toHaveValue('13800138000')
  await page.keyboard.press(TO_START)
  await page.keyboard.type('7')
  await page.keyboard.press('Delete')
  await page.keyboard.type('2')
  await expect(field).toHaveValue('23800138000')
})

test('a mobile number may begin with the country’s, and a code takes no more for it', async ({ app }) => {
  await app.open('/pages/login/user-login')
  const [number, code] = [app.field('请输入手机号'), app.field('请输入验证码')]
  // The second sample has both a prefix and a digit too many: 0086 has to go before the length is
  // judged, or the number would lose its own end.
  for (const typed of ['+8613800138000', '0086138001380009', '013800138000']) {
    await number.clear()
    await number.pressSequentially(typed)
    await expect(number).toHaveValue('13800138000')
  }
  // Of seven digits the first six stay. The leading 86 is part of the code here, not a country's
  // prefix.
  await code.pressSequentially('8613571')
  await expect(code).toHaveValue('861357')
})

test('a digit that is mended in a landline stays in its place', async ({ app, page }) => {
  await app.open('/pages/merchantEnter/recreation/presell-upload?id=1', { as: [REGULAR, RECREATION] })
  const field = app.field('请填写联系电话')
  await expect(field).toHaveValue('020-81230721')
  await field.focus()
  await page.keyboard.press(TO_START)
  // Seven steps lead past "020-812", so Backspace takes the 2 and the 9 belongs between 1 and 3.
  // The hyphen goes during the edit, and the cursor has to allow for that: one place too far would
  // give 02081390721.
  for (const key of [...Array<string>(7).fill('ArrowRight'), 'Backspace', '9']) await page.keyboard.press(key)
  await expect(field).toHaveValue('02081930721')
})

test('a count keeps its zeros while its first digit is replaced', async ({ app, page }) => {
  await app.open('/pages/merchantEnter/hotel/add-team-room', { as: [REGULAR, HOTEL] })
  const field = app.field('请填写可售房间数')
  await field.fill('100')
  // Between the two keys the field holds "00". Were that tidied up at once, the 2 would make 2 of
  // it, not 200.
  for (const key of [TO_START, 'Delete', '2']) await page.keyboard.press(key)
  await expect(field).toHaveValue('200')
  // This time the field is left while it holds "00", and now it is emptied.
  for (const key of [TO_START, 'Delete', 'Tab']) await page.keyboard.press(key)
  await expect(field).toHaveValue('')
})

test('a field loses the blanks at its ends when it is left, and a password keeps them', async ({ app }) => {
  await app.open('/pages/mall/order/generate?id=1&cartnum=1', { as: NEWCOMER })
  const name = app.field('输入收货人姓名')
  await name.pressSequentially(' Li Na ')
  // The blanks must survive the typing: if the end were trimmed at each key, the one between the
  // two words could not be typed either.
  await expect(name).toHaveValue(' Li Na ')
  await name.press('Tab')
  await expect(name).toHaveValue('Li Na')

  await app.open('/pages/login/manage-login?type=0')
  await app.fill('请输入手机号', HOTEL)
  await app.field('请输入密码').pressSequentially(' my pass ')
  await app.tap('立即登录')
  // The list has to match as a whole, so this also proves that one sign-in was sent, with both
  // blanks in place.
  await expect.poll(() => app.sent('Base/Login')).toMatchObject([{ PassWord: ' my pass ' }])
})

for (const [page, url, placeholder] of [
  ['a venue’s status query', '/pages/merchantEnter/recreation/index', '请输入申请手机号查询'],
  ['a venue’s settings', '/pages/merchantEnter/recreation/setting', '请填写客服电话'],
  ['a voucher', '/pages/merchantEnter/recreation/presell-upload', '请填写联系电话'],
] as const)
  test(`${page} takes a number as contacts show it`, async ({ app }) => {
    await app.open(url, { as: [REGULAR, RECREATION] })
    // The field of the status query appears only after this tap; the other two forms show theirs
    // at once.
    if (url.endsWith('index')) await app.tap('查看申请情况')
    // `fill` puts in all 17 characters in one go, so a limit of 11 on the raw text would cut the
    // number short.
    await app.fill(placeholder, '+86 138 0013 8000')
    await expect(app.field(placeholder)).toHaveValue('13800138000')
  })

const GOODS_FORM = '/pages/mall/order/generate?id=1&cartnum=1'
const SUPPLIER_FORM = '/pages/merchantEnter/supplier/supplier-enter'
const IDENTITY = '44010619900101123X'

/** `what` the pasted text holds. Copied from an iPhone's contacts, it stands between two marks that nobody sees. */
const pastes: [what: string, url: string, placeholder: string, pasted: string, meant: string][] = [
  ['marks and +86', GOODS_FORM, '请输入手机号码', '\u202d+86 138 0013 8000\u202c', '13800138000'],
  ['0086', GOODS_FORM, '请输入手机号码', '0086-13800138000', '13800138000'],
  ['86', GOODS_FORM, '请输入手机号码', '8613800138000', '13800138000'],
  ['marks and a long name', GOODS_FORM, '输入收货人姓名', '\u202dMaximilian Schmidt\u202c', 'Maximilian Schmidt'],
  ['digits as wide as characters', GOODS_FORM, '请输入手机号码', '１３８００１３８０００', '13800138000'],
  ['a blank in a Chinese name', GOODS_FORM, '输入收货人姓名', '张 三。', '张三'],
  ['a company', SUPPLIER_FORM, '请填写收款人姓名', '广州云栖酒店管理有限公司', '广州云栖酒店管理有限公司'],
  [
    'a landline’s own 86',
    '/pages/merchantEnter/hotel/hotel-enter',
    '请填写酒店电话',
    '86123456-12345',
    '8612345612345',
  ],
  ['a card’s own 86', SUPPLIER_FORM, '请填写提现卡号', '8613800138000', '8613800138000'],
  ['+86 and no 0', '/pages/merchantEnter/hotel/hotel-enter', '请填写酒店电话', '+86 20 8123 0721', '02081230721'],
  ['blanks', SUPPLIER_FORM, '请填写身份证号码', ' 440106 19900101 123X', IDENTITY],
  ['a blank in front', '/pages/merchantEnter/service/service-enter', '请填写您的身份证号码', ` ${IDENTITY}`, IDENTITY],
]

// The value is read after the field is left, so clean-up on input and on leaving both count. What
// is dropped depends on the field: a hotel's phone turns "+86 20 8123 0721" into 02081230721, with
// the 0 put back, but keeps the 86 of "86123456-12345", which has no plus before it.
for (const [what, url, placeholder, pasted, meant] of pastes)
  test(`pasted with ${what}, “${placeholder}” keeps what was meant`, async ({ app, page }) => {
    await app.open(url, { as: NEWCOMER })
    await app.field(placeholder).focus()
    // Inserts the whole text as one input, with no key presses, as a paste would.
    await page.keyboard.insertText(pasted)
    await page.keyboard.press('Tab')
    await expect(app.field(placeholder)).toHaveValue(meant)
  })

for (const [url, placeholder, order] of [
  ['/pages/main/hotel/generate?fk_room_id=1010', '请填写入住客户联系电话', '预订'],
  ['/pages/mall/order/generate?id=1&cartnum=1', '请输入手机号码', '提交订单'],
  ['/pages/travel/around/generate?id=8221&type=1&roomid=8221', '请填写手机号码', '提交订单'],
] as const)
  test(`whoever binds a number keeps the one typed for a guest on ${url}`, async ({ app }) => {
    // Answers one call, so it must be set before the page opens. With no number in the account,
    // the form asks for one.
    await app.reply('ManageUser/GetMember', { UserId: 1001, mobile: '' })
    await app.open(url, { as: NEWCOMER, stored: { userPhone: '' } })
    await app.answer('请先绑定手机号后操作')
    // The first question, on opening, is turned down so that the guest's number can be typed. The
    // order then asks again, and `bindNumber` answers.
    await app.tap('取消')
    await app.fill(placeholder, '13922223333')
    await app.tap(order)
    await bindNumber(app, '13611112222')
    await app.says('绑定成功')
    await expect(app.sheet).toBeHidden()
    // The account now has 13611112222, and the field must not have taken that over.
    await expect(app.field(placeholder)).toHaveValue('13922223333')
  })
