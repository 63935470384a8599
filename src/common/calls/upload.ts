// Uploads to the main service. Each succeeds only with the address of what was stored.
import { $_showToast } from '@/common/page/messages'
import { showIndicator } from '@/platform/dialogs'
import { upload, type NamedFile } from '@/platform/http'
import { choosePicture } from '@/platform/pictures'
import type { UploadResult } from '@/services/upload'
import { $api } from '@/settings'
import { failedWith, isRecord, type Outcome } from './reply'
import { exchange, storedTokens } from './request'

/** Several files in one request. The indicator is the caller's. */
export async function uploadFiles(files: NamedFile[], path: string): Promise<Outcome<UploadResult>> {
  const outcome = await exchange({
    send: headers => upload($api + path, files, headers),
    tokens: () => storedTokens(['LoginUserToken']),
    codeless: true,
  })
  if (!outcome.ok) return outcome
  const url = isRecord(outcome.data) ? outcome.data.url : outcome.data
  return url && typeof url === 'string' ? { ok: true, data: { url } } : failedWith()
}

/** Gives the address of what was stored. Otherwise it says so, and gives nothing. */
async function uploadLocalFile(file: File, path: string, name: string) {
  const outcome = await uploadFiles([{ name, file }], path).finally(showIndicator('上传中'))
  if (outcome.ok) return outcome.data.url
  if (outcome.failure) $_showToast('上传失败')
}

export const cropUploadImg = (file: File) => uploadLocalFile(file, 'base/UploadAliOss', 'file')

/** Lets the user pick one picture and sends it in the form field `name`. */
async function uploadImg(path: string, name: string) {
  const file = await choosePicture()
  return file && uploadLocalFile(file, path, name)
}

/** A traveller's own picture: an avatar, or a photo for a review. */
export const uploadUserPicture = () => uploadImg('ManageUser/HotelUpload', 'Filedata')

export const uploadProductPicture = () => uploadImg('Base/Upload', 'file')
