/*
 * Gives the tabs for the three kinds of room, numbered 1 to 3.
 */
import { optionsOf } from '@/components/form/options'

export const roomTabs = optionsOf(['标准', 1], ['团队房', 2], ['会议室', 3])
