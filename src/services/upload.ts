import type { NoFields } from './envelope'

export interface UploadResult {
  /** Of several files, their addresses joined by ",". None has a query: the app adds one for a smaller copy. */
  url: string
}

/** These take files, not fields: send them with common/calls/upload.ts. */
export interface UploadEndpoints {
  /** One picture in "Filedata". Answers its address. */
  'ManageUser/HotelUpload': { form: NoFields; reply: string }
  /** One picture in "file". */
  'Base/Upload': { form: NoFields; reply: UploadResult }
  /** One picture in "file". */
  'base/UploadAliOss': { form: NoFields; reply: UploadResult }
  /** Pictures in "image-0", "image-1" and so on. */
  'HotelCommunityTheme/UploadAliOss': { form: NoFields; reply: UploadResult }
}

/**
 * A picture for the payment-code service comes without any token. `user/upfile` answers a list of paths in `data`, the
 * others an `OcrResult`.
 */
export type ProceedsUpload =
  | { path: 'system/licenseOcr' | 'system/cardOcr'; field: 'file' }
  | { path: 'system/idcardOcr'; field: 'photo_z' | 'photo_f' }
  | { path: 'user/upfile'; field: 'file[]' }
