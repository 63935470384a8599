/*
 * Joins the feed and the promotable listings into one area.
 */
import type { Area } from '../../endpoint'
import { feed } from './feed'
import { promotable } from './promotable'

export const community: Area = { handlers: [feed, promotable] }
