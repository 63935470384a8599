/*
 * Turns a partner merchant's row into a picture sized 120 by 120, a name, and labelled lines for
 * opening hours and address.
 */
import { sizedPicture, text } from '@/common/values/text'
import type { PartnerMerchantRow } from '@/services/hotelOffice/partners'

export const partnerFace = (row: PartnerMerchantRow) => ({
  picture: sizedPicture(row.headimgurl, 120, 120),
  name: row.PoiName,
  lines: [text`营业时间：${row.BusinessTime}`, text`地址：${row.Address}`],
})
