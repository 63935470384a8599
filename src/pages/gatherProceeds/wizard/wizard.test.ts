import { expect, test } from 'vitest'
import type { Check } from '@/common/page/forms'
import type { FiledRecord } from '@/services/onboarding'
import type { ShopKind } from '@/services/proceeds/call'
import { readTexts } from '../pictures'
import { recognisedDay } from './fields'
import { blankLicensedIdentity, licenceReader } from './identity'
import { rateChecks } from './rates'
import { blankSettlement, recognisedBank, settlementChecks, type SettlementForm } from './settlement'

const complaint = (checks: Check[]) => checks.find(([holds]) => !holds)?.[1]

const bounds = {
  wx_fs: 0.25,
  wx_xcx: '0.30',
  wx_top: 0.6,
  zfb: 0.25,
  zfb_top: 0.6,
  jjk: 0.42,
  djk: 0.52,
  yhk_top: 0.65,
  yhk_fee_limit: 25,
  ylysf: 0.25,
  ylysf_large: 0.52,
  ykysf_top: 0.65,
  ylysf_fee_limit: 20,
}
const rates = {
  wx_status: '1',
  zfb_status: 1,
  yhk_status: '1',
  ylysf_status: '1',
  zfb_mcc: 5811,
  union_mtype: 1,
  wx_fs: '0.25',
  wx_xcx: '0.6',
  zfb: '0.38',
  jjk: '0.5',
  jjk_limit: '0',
  djk: '0.6',
  ylysf: '0.38',
  ylysf_large: '0.65',
  ylysf_limit: '20',
}

test.each<[ShopKind, FiledRecord, string?]>([
  [2, {}, undefined],
  [2, { wx_fs: '' }, '请输入线下反扫码费率(%)'],
  [2, { wx_fs: '0' }, '线下反扫码费率应在0.25~0.6范围'],
  [2, { wx_xcx: '0.5%' }, '线下小程序费率应在0.30~0.6范围'],
  [2, { zfb_mcc: 0, zfb: '' }, '请选择商户经营类目'],
  [2, { zfb_status: '0', zfb_mcc: 0, zfb: '9' }, undefined],
  [2, { union_mtype: 0, jjk: '' }, '请选择商户类别'],
  [2, { jjk_limit: ' ' }, '借记卡手续费封顶值应在0~25范围'],
  [2, { ylysf_limit: '20.01' }, '手续费封顶值应在0~20范围'],
  [1, { jjk: '', djk: '9' }, undefined],
])('rates of kind %i with %j: %s', (kind, changes, expected) => {
  expect(complaint(rateChecks(kind, { ...rates, ...changes }, bounds))).toBe(expected)
})

test.each([
  ['2019年05月20日', '2019-05-20'],
  ['2019年5月2日', '2019-05-02'],
  ['20380601', '2038-06-01'],
  ['2038-06-01', '2038-06-01'],
  ['至长期', '长期'],
])('the recognised day %s is %s', (read, day) => expect(recognisedDay(read)).toBe(day))

test('a licence keeps the typed name, and whatever it does not show', () => {
  const form = {
    ...blankLicensedIdentity(),
    name: '海风',
    credentials: '9144',
    reg_address: '旧地址',
    end_date: '2030-01-01',
  }
  licenceReader()(
    form,
    readTexts({ name: '别名', no: '无', address: '新地址', start: '2019年05月20日', time_type: '无' }),
  )
  expect(form).toMatchObject({
    name: '海风',
    credentials: '9144',
    reg_address: '新地址',
    start_date: '2019-05-20',
    end_date: '2030-01-01',
  })
})

test('a paper is read without what it does not show, and without the blanks in its number', () => {
  const read = { bank_name: '无', bank_card_number: '6225 8800 0000 1234', no: ' 无', address: 'B座 3楼', end: null }
  expect(readTexts(read)).toEqual({
    bank_name: '',
    bank_card_number: '6225880000001234',
    no: '',
    address: 'B座 3楼',
    end: '',
  })
})

test('the name on a wrong licence gives way to that on the right one, and a name typed since stays', () => {
  const form = blankLicensedIdentity()
  const takeLicence = licenceReader()
  for (const name of ['别家餐饮', undefined, '海风餐饮']) takeLicence(form, { name })
  expect(form.name).toBe('海风餐饮')
  form.name = '海风'
  takeLicence(form, { name: '海风餐饮' })
  expect(form.name).toBe('海风')
})

test.each<[string | undefined, ShopKind, number?]>([
  ['中国银行', 2, 2],
  ['中国银行', 1, 2],
  ['中国', 2, 1],
  ['中国', 1, 3],
  ['花旗', 2, undefined],
  [undefined, 1, undefined],
])('the recognised bank %s for kind %i is row %s', (name, kind, id) => {
  const banks = ['中国银行（香港）', '中国银行', '中国银行（澳门）'].map((one, index) => ({ id: index + 1, name: one }))
  expect(recognisedBank(banks, name, kind)?.id).toBe(id)
})

test.each<[ShopKind, Partial<SettlementForm>, string?]>([
  [2, { photo_bz: '' }, '请选择账户类型'],
  [2, { account_type: '0', photo_bz: '', photo_bf: '' }, '请填写支行名称'],
  [2, { account_type: '1' }, '请上传企业授权结算书图片'],
  [2, { account_type: '7' }, undefined],
  [1, {}, '请选择证件类型'],
  [1, { credentials_type: '0' }, '请上传身份证正面图片'],
  [1, { province_id: '0' }, '请选择开户行所在地'],
  [1, { account_type: '0', photo_bz: '' }, '请上传银行卡正面图片'],
])('an account of kind %i with its card and %j: %s', (kind, changes, expected) => {
  const card = { photo_bz: 'a', photo_bf: 'b', bank_user: '林晓', bank_no: '6225', province_id: '44', bank_tel: '136' }
  expect(complaint(settlementChecks(kind, { ...blankSettlement(kind), ...card, ...changes }))).toBe(expected)
})
