import { $_showToast, showSuccess } from '@/common/page/messages'
import { savePicture } from '@/platform/files'

/** Puts a code in the album, as a long press on it promises. */
export async function saveCode(picture = '') {
  if ((await savePicture(picture)) === 'saved') showSuccess('已保存至相册')
  else $_showToast('保存失败')
}
