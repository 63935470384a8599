import { inject, provide, type InjectionKey } from 'vue'
import { runChecks } from '@/common/page/forms'

const UNDER_WAY: InjectionKey<Set<File>> = Symbol()

/** For a form with picture slots. Gives its first check: saved during an upload, it would file the former picture. */
export function watchUploads() {
  const underWay = new Set<File>()
  provide(UNDER_WAY, underWay)
  return () => runChecks([[!underWay.size, '图片上传中，请稍候']])
}

/** The pictures that the slots of the surrounding form are sending. */
export const useUploads = () => inject(UNDER_WAY)!
