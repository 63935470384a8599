import { inject, provide, type InjectionKey } from 'vue'
import { runChecks } from '@/common/page/forms'

const UNDER_WAY: InjectionKey<Set<symbol>> = Symbol()

/** For a form with picture slots. Gives its first check: saved during an upload, it would file the former picture. */
export function watchUploads() {
  const underWay = new Set<symbol>()
  provide(UNDER_WAY, underWay)
  return () => runChecks([[!underWay.size, '图片上传中，请稍候']])
}

/** The slots of the surrounding form whose newest picture is on its way. */
export const useUploads = () => inject(UNDER_WAY)!
