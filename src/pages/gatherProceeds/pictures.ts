// Pictures go to the payment-code service on their own, without any of the request layer's headers.
import { isRecord } from '@/common/calls/reply'
import { $_showModal, $_showToast } from '@/common/page/messages'
import { asMeant } from '@/common/values/typed'
import { upload } from '@/platform/http'
import type { ResponseEnvelope } from '@/services/envelope'
import type { OcrResult } from '@/services/onboarding'
import type { ProceedsUpload } from '@/services/upload'
import { $baseUrl1, proceedsApiBase } from '@/settings'

/** The address of a picture that the service has stored. */
export const proceedsPicture = (path: string | undefined) =>
  path ? `${$baseUrl1.replace(/\/+$/, '')}/${String(path).replace(/^\/+/, '')}` : ''

export const pictureKinds = {
  licence: {
    path: 'system/licenseOcr',
    field: 'file',
    stored: 'path',
    empty: 'gp_20',
    unread: '请上传正确的营业执照图片',
  },
  front: {
    path: 'system/idcardOcr',
    field: 'photo_z',
    stored: 'path_z',
    empty: 'gp_22',
    unread: '请上传正确的身份证正面图片',
  },
  back: {
    path: 'system/idcardOcr',
    field: 'photo_f',
    stored: 'path_f',
    empty: 'gp_23',
    unread: '请上传正确的身份证反面图片',
  },
  bankCard: {
    path: 'system/cardOcr',
    field: 'file',
    stored: 'path',
    empty: 'gp_24',
    unread: '请上传正确的银行卡正面图片',
  },
  plain: { path: 'user/upfile', field: 'file[]', stored: '0', empty: 'gp_24', unread: '上传失败' },
} satisfies Record<string, ProceedsUpload & Record<'stored' | 'empty' | 'unread', string>>
export type PictureKind = keyof typeof pictureKinds

/** What was read, as texts. What a paper doesn't show comes as "无", and its number may come in groups. */
export const readTexts = (data: unknown): Record<string, string> =>
  Object.fromEntries(
    Object.entries(data && typeof data === 'object' ? data : {}).map(([name, value]) => {
      const text = String(value || '').trim()
      const isNumber = name === 'no' || name === 'bank_card_number'
      return [name, text === '无' ? '' : isNumber ? asMeant.number(text) : text]
    }),
  )

/** Gives the stored path and what was read on the picture. Otherwise it tells the user why not, and gives nothing. */
export async function sendPicture(kind: PictureKind, file: File) {
  const { path, field, stored, unread } = pictureKinds[kind]
  const response = await upload(proceedsApiBase + path, [{ name: field, file }], {})
  const { StatusCode, Message, data }: Partial<ResponseEnvelope> = isRecord(response?.data) ? response.data : {}
  const refused = !!StatusCode || response?.statusCode !== 200

  const read = readTexts(data)
  if (read[stored]) return { path: read[stored], read: read as OcrResult }

  if (refused && Message) void $_showModal({ content: Message })
  else $_showToast(response || kind === 'plain' ? unread : '请求超时')
}
