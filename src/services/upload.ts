import type { NoFields } from './envelope'

export interface UploadResult {
  /** Of several files, their addresses joined by ",". */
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
