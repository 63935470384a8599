import { $_showToast, showSuccess } from '@/common/page/messages'
import { savePicture } from '@/platform/files'

/** Puts a code in the album, as a long press on it promises. */
export async function saveCode(picture = '') {
  const saving = await savePicture(picture)
  if (saving === 'saved') showSuccess('已保存至相册')
  else if (saving !== 'told') $_showToast('保存失败')
}
