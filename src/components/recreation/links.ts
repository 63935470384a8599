/*
 * Opens a venue's details page by the venue's id.
 */
import { navigateTo } from '@/host'
import type { Id } from '@/services/envelope'

export const openVenue = (id: Id | undefined) => navigateTo('/pages/recreation/details/index', { id })
