// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { globalData } from '@/common/app/globalData'
import { facilityIds } from './conditions'

/**
 * Awkward names on purpose: 停车场 ends 免费停车场, 接机 begins 接机、接站, two hold a mark that also separates
 * names, one has regex signs, and 'WiFi ' ends in a space.
 */
const names = ['停车场', '免费停车场', '接机', '接机、接站', 'WiFi ', '早餐，需预订', '洗衣(24;7)', '泳池 Pool']

test.each([
  ['停车场、接机', '停车场', '接机'],
  ['免费停车场,接机、接站', '免费停车场', '接机、接站'],
  ['免费停车场、早餐，需预订', '免费停车场', '早餐，需预订'],
  ['洗衣(24;7)、停车场', '停车场', '洗衣(24;7)'],
  ['停车场, WiFi, 泳池 Pool', '停车场', 'WiFi ', '泳池 Pool'],
  ['WiFi ，接机、接站，停车场', '停车场', '接机、接站', 'WiFi '],
  ['停车场;接机;WiFi', '停车场', '接机', 'WiFi '],
  ['停车场 | 洗衣(24;7)', '停车场', '洗衣(24;7)'],
  ['接机、接站', '接机、接站'],
  ['室内停车场,接机服务', ''],
  [undefined, ''],
  [['接机、接站', 'WiFi', '停车场 '], '停车场', '接机、接站', 'WiFi '],
])('a hotel with %j keeps %s', (named, ...held) => {
  Object.assign(globalData.hotelScreen, { Facilities: names.map(name => ({ pk_id: name, name })) })
  // Expected names follow the order of `names`, not of the text, as `facilityIds` filters the
  // option list. An expected '' means that none is held.
  expect(facilityIds(named)).toEqual(held.filter(Boolean))
})
