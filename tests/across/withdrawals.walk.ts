// Hotels and venues take their money out through each channel, and find it among their records.
import { expect, HOTEL, RECREATION, test } from '../app'
import { OFFICE } from '../hotelOffice/steps'
import { SHOP_OFFICE } from '../recreationOffice/steps'

/**
 * `left` is what the office's home page must read once all the money has been taken out.
 */
const hotel = { as: HOTEL, home: `${OFFICE}/hotel-manage`, records: `${OFFICE}/manage-finance`, left: '￥0已结算房费' }
const venue = { as: RECREATION, home: `${SHOP_OFFICE}/manage`, records: `${SHOP_OFFICE}/finance`, left: '￥0可结算' }

interface Way {
  /**
   * The loop compares this by identity with `hotel` and `venue`, so a copy of either would be
   * taken for a hotel.
   */
  office: typeof hotel
  channel: string
  button: string
  /** The band that opens the form of the account, what is typed there, and what the band then reads. */
  binding?: { band: string; typed: Record<string, string>; bank?: string; reads: string }
}

const ways: Way[] = [
  { office: hotel, channel: '提现到微信', button: '申请提现至微信钱包' },
  {
    office: hotel,
    channel: '提现到银行对公账户',
    button: '提现到银行对公账户',
    binding: {
      band: '绑定银行卡',
      typed: { 请填写开户行: '天河支行', 请填写银行对公账户: '云栖公司', 请填写银行对公卡号: '3602001234567890' },
      bank: '其他银行',
      reads: '天河支行 3602001234567890',
    },
  },
  {
    office: hotel,
    channel: '提现到支付宝',
    button: '提现到支付宝',
    binding: {
      band: '绑定支付宝账号',
      typed: { 请填写姓名: '何山', 请填写支付宝账号: 'he@example.com' },
      reads: '何山 he@example.com',
    },
  },
  { office: venue, channel: '提现到微信', button: '申请提现至微信钱包' },
  {
    office: venue,
    channel: '提现到银行个人账户',
    button: '提现至银行卡',
    binding: {
      band: '绑定银行卡',
      typed: { 请填写银行账户名: '汤悦', 请填写提现卡号: '6222020200112233' },
      bank: '招商银行',
      reads: '汤悦 6222020200112233',
    },
  },
]

// Each way starts from the office's home page, binds an account if the channel needs one,
// withdraws, and then checks both the record and the sum that is left.
for (const { office, channel, button, binding } of ways)
  test(`${office === hotel ? 'a hotel' : 'a venue'} takes out all it has: ${channel}`, async ({ app }) => {
    await app.open(office.home, { as: office.as })
    await app.tap('提现')
    await app.tap(channel)
    if (binding) {
      await app.tap(binding.band)
      await app.fillAll(binding.typed)
      if (binding.bank) {
        await app.tap('请选择提现的银行')
        await app.tap(binding.bank)
      }
      await app.tap('绑定')
      await app.answer('绑定成功')
      await app.sees(binding.reads)
    }
    // The amount must begin with a digit from 1 to 9. Without that, an office that had nothing
    // from the start would pass the check for ￥0 at the end.
    await app.sees(/可提现金额 ￥[1-9]/)
    // The venue's form needs this tap to take the whole sum; the hotel's goes without it.
    if (office === venue) await app.tap('全部提现')
    // `tap` would also take plain text that reads the same, and some buttons share their words
    // with the channel. Asking for the role leaves the button alone.
    await app.top.getByRole('button', { name: button, exact: true }).click()
    await app.answer('提现申请已提交')
    await app.at(office.records, { type: '2' })
    await expect(app.card(/./)).toContainText('审核中')
    // Without `as` the stored session stays, and the app starts anew, so the sum is loaded again.
    await app.open(office.home)
    await app.sees(office.left)
  })
