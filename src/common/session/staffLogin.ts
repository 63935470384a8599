// What the logins of region agents and sales staff have in common.
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { $_mobilePhoneFormat } from '@/common/values/text'
import { useSmsCode } from './smsCode'

const badNumber = '请输入正确的手机格式'

export const staffMobileCheck = (mobile: string): Check => [$_mobilePhoneFormat(mobile), badNumber]

export const useStaffCode = (mobile: () => string) =>
  useSmsCode(mobile, { badNumber, request: mobile => $post('HotelSalesManage/SendVerificationCode', { mobile }) })
