import { escapeHtml, text } from '@/common/values/text'
import type { HotelReview } from '@/services/hotel/catalogue'
import type { VenueReview } from '@/services/recreation/venues'

/** A venue's review for a `ReviewRow`. Its texts are plain, not HTML. */
export const asReview = (row: Omit<VenueReview, 'Rate'>): Partial<HotelReview> => ({
  headimgurl: row.headimgurl,
  basenickname: row.realname,
  content: escapeHtml(text`${row.comment}`),
  imglist: row.Image,
  create: row.createTime,
  reply_content: escapeHtml(text`${row.Reply}`),
})
