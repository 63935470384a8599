/*
 * Loads the provider's home data, leads back to the home page, and holds the avatar's box and the
 * two sides of the identity card to photograph.
 */
import { $post } from '@/common/calls/request'
import { providerRole } from '@/common/session/backOffice'
import { redirectTo } from '@/host'

export const loadProviderHome = () => $post('Servicer/Index')

/** In place of the page that is on top. */
export const toProviderHome = () => redirectTo(providerRole.home)

export const AVATAR_BOX = { width: 360, height: 360 }

export const idSides = [
  { key: 'CidFront', caption: '身份证正面', specimen: 'static/images/enter/id-front.png' },
  { key: 'CidBack', caption: '身份证背面', specimen: 'static/images/enter/id-back.png' },
] as const
