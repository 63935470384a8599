import { storage } from '@/platform/storage'

/** Makes the agent's kept login the active one, whichever office was entered last; false when none is kept. */
export function enterAgency() {
  const token = storage.get('meituanToken')
  if (!token) return false
  storage.set('ManageToken', token)
  storage.remove('SubToken')
  return true
}
