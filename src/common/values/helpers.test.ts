// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { isNewer } from '@/common/app/update'
import { chooseStay, stayDates, stayForm } from '@/common/hotel/stay'
import { firstUserId, replaceReferrer, storedReferrer, withScene } from '@/common/session/referrer'
import { pageUrl, parseUrl } from '@/host/address'
import { safeAddress } from '@/platform/browser'
import { sanitise } from '@/platform/sanitise'
import {
  $_curTime,
  $_formatTime,
  $_getDateStr,
  $_getManDay,
  $_timeAdjust,
  datePart,
  getFormatDate,
  monthCells,
} from './dates'
import { $_formatDecimal, accAdd, accMul, accSub, formatMoney } from './money'
import {
  $_isEmpty,
  $_isPriceNumber,
  $_mailFormat,
  $_mobilePhoneFormat,
  $_setRich,
  isChineseName,
  utf16toEntities,
} from './text'

// Without this, the clock and time zone that one test sets would carry over into the tests after
// it.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test('money is exact', () => {
  // In plain floating point 0.3 - 0.1 is 0.19999999999999998. "junk" counts as 0, so its sum is 2.
  expect([accAdd(199.9, '299.8'), accSub(0.3, 0.1), accMul(19.9, 3), accAdd('junk', 2)]).toEqual([499.7, 0.2, 59.7, 2])
  // Plain `toFixed` would make 1.005 "1.00", as its binary value lies just below. The second
  // function cuts, so 1.999 doesn't become "2.00".
  expect([formatMoney(1.005), $_formatDecimal(1.999, 2), $_formatDecimal(2.5, 2)]).toEqual(['1.01', '1.99', '2.50'])
})

test('days roll over the year, and are written as asked', () => {
  // The days expected below are local ones in a zone eight hours ahead of UTC, where it is still
  // 30 December, 21:59.
  vi.setSystemTime('2026-12-31T05:59:00+08:00')
  expect($_getDateStr(1)).toEqual({ year: 2027, month: 1, day: 1, week: '周五' })
  expect([$_formatTime({ year: 2024, month: 5, day: 3 }, '00.00'), $_formatTime({})]).toEqual(['05.03', '2026-12-31'])
  // The second range ends at this very moment, so it holds only because the ends are included.
  expect([$_curTime('06:00', '23:59'), $_curTime('00:00', '05:59:00')]).toEqual([false, true])
  expect(getFormatDate('2024-05-03T08:05:09.123', 'yy.M.d hh:mm')).toBe('24.5.3 08:05')
  expect(getFormatDate('soon')).toBe('NaN')
  expect($_timeAdjust('2024-05-03T14:20:00.123')).toBe('2024-05-03 14:20:00')
  expect(['2024-05-03T14:20:00', '2024/5/3 14:20', null].map(datePart)).toEqual(['2024-05-03', '2024/5/3', ''])
  // The offset goes together with the fraction: the hours are not converted.
  expect($_timeAdjust('2024-05-03T14:20:00.123+08:00')).toBe('2024-05-03 14:20:00')
  // Both begin with digits and hold a blank and a dot, but no four-digit year, so they must stay
  // whole.
  expect(['2 1.5米床', '10-20 8.5折'].map($_timeAdjust)).toEqual(['2 1.5米床', '10-20 8.5折'])
})

test('a change of the clocks loses no night', () => {
  // Berlin loses an hour on 28 March 2027, so the two local midnights are only 47 hours apart.
  // Dividing that by 24 and cutting would give 1.
  vi.stubEnv('TZ', 'Europe/Berlin')
  expect($_getManDay('2027-3-27', '2027-03-29')).toBe(2)
})

// Starting from the 31st shows that the months are counted from their first days, and no short
// month is skipped. February 2100 has 28 days, as 2100 is divisible by 100 but not by 400.
test('months know their leap years and first week-days', () => {
  const months = (year: number) =>
    monthCells({ year, month: 12, day: 31 }, 3).map(one => [one.year, one.month, one.blanks, one.days.length])
  expect(months(2027)).toEqual([
    [2027, 12, 3, 31],
    [2028, 1, 6, 31],
    [2028, 2, 2, 29],
  ])
  expect(months(2099)[2]![3]).toBe(28)
})

// The rows expect a hotel's day to last until 06:00. At 05:59 on 6 March the 5th still stands; by
// the 10th it is past, and the rule decides whether the night just ending may be the new start.
test.each([
  ['2027-03-10T05:59', 'yesterday', '2027-03-09'],
  ['2027-03-10T05:59', 'today', '2027-03-10'],
  ['2027-03-10T06:00', 'yesterday', '2027-03-10'],
  ['2027-03-06T05:59', 'today', '2027-03-05'],
] as const)('at %s, by the rule %s, a stay chosen for 5 March starts on %s', (now, rule, StartDate) => {
  vi.setSystemTime(`${now}+08:00`)
  // The choice is kept between the calls, as `stayDates` is given only the rule. The late end
  // leaves just the start to be moved.
  chooseStay({ come: { year: 2027, month: 3, day: 5 }, leave: { year: 2027, month: 3, day: 20 } })
  expect(stayForm(stayDates(rule)).StartDate).toBe(StartDate)
})

test.each<[(text: string) => boolean, string[], string[]]>([
  [$_mobilePhoneFormat, ['13800138000'], ['12800138000', '1380013800', '13800138000\n']],
  [
    $_mailFormat,
    ['a_b@qq.com', 'li@vip.163.com', 'lin@company.com.cn', 'zhang.san@qq.com', 'x+trip@my-mail.travel'],
    ['', 'ab@qq', '@qq.com', 'a b@qq.com', 'ab@qq..com', 'ab@-qq.com', '.ab@qq.com', 'ab@qq.com,cd@qq.com', 'a@b.cn\n'],
  ],
  [
    isChineseName,
    ['张三', '呼和巴特尔', '阿依古丽·买买提', '䶮华', '𬀩明'],
    ['', '张', '𬀩', 'Li Na', '张三·', '·张三', '张·', '张 三', '阿依古丽··买买提', '张三\n'],
  ],
  [$_isPriceNumber, ['0', '0.', '0.5', '12.', '99.99'], ['', '01', '00.5', '1.234']],
  [$_isEmpty, ['', '  '], ['0']],
])('format check %#', (check, good, bad) => {
  // One wrongly accepted text fails the row as much as a refused good one. The texts ending in a
  // line break guard the `$` of the patterns, and the lone 𬀩, two UTF-16 units long, must still
  // count as one character.
  expect([...good, ...bad].filter(check)).toEqual(good)
})

test('emoji and line breaks survive the way to the service and back', () => {
  const sent = utf16toEntities('好😀')
  // The emoji is a surrogate pair, yet must become one reference, not two.
  expect(sent).toBe('好&#128512;')
  expect($_setRich(`<p>${sent}&nbsp;\n</p>`, true)).toBe('好😀')
  expect($_setRich('a\r\nb&lt;br&gt;c')).toBe('a<br>b<br>c')
  // Line ends beside block tags vanish, and only the one between d and e becomes a break. The wide
  // blank U+3000 is an indent and stays.
  expect($_setRich('<p>\u3000a</p>\r\n<ul>\n\t<li>b </li>\n</ul>\nc<br>\nd\ne')).toBe(
    '<p>\u3000a</p><ul><li>b</li></ul>c<br>d<br>e',
  )
  expect($_setRich('<p>a</p><ul><li>b</li></ul>c<br/>d', true)).toBe('a\nb\nc\nd')
  // A cell ends in a blank and a row in a line end. Only the ends of the whole text are trimmed,
  // so the blank behind 239元 remains.
  expect($_setRich('<tr><td>平日</td><td>239元</td></tr><tr><td>周末</td></tr>', true)).toBe('平日 239元 \n周末')
  expect($_setRich('<p>&ldquo;火锅&amp;烧烤&rdquo;&middot;身高&lt;a<b</p>', true)).toBe('“火锅&烧烤”·身高<a<b')
  // A picture is shown as a block, so the first break behind it would add an empty line and is
  // dropped.
  expect($_setRich('<img src="a.png">\n<br/><br>b')).toMatch(/^<img [^>]*><br>b$/)
  // The first pass unwraps both links. Only then does the span hold nothing but a picture, which
  // the second pass needs.
  expect($_setRich('<a href="b"><img></a>\n<span>\n<a><img></a></span><br>\n<img>')).toMatch(/^(<img [^>]*>){3}$/)
})

test('what a word processor brings along does not show, and no text takes seconds', () => {
  const head = '<!--[if gte mso 9]><xml>\n<w:View>0</w:View></xml><![endif]-->\n<style>\np{}</style>\n'
  // The line end within the `p` tag must not become a break, and "<1" begins no tag, as no letter
  // follows.
  const text = '<p\nclass=a><![if !vml]>1、<![endif]>身高<1.2米<o:p></o:p></p>'
  expect($_setRich(`${head}${text}<!-- b`)).toBe(text)
  expect($_setRich(`${head}${text}<!-- b`, true)).toBe('1、身高<1.2米')
  // None of these tags is ever closed. A pattern that searched the whole rest from each of the
  // 200,000 starts would exceed the time limit.
  expect($_setRich('<p '.repeat(200_000))).toHaveLength(600_000)
})

// White text is kept only on a background: in the `font` row the white moves to the `b` that has
// one. With the third value set, colours and pictures go, too.
test.each<[string, string, boolean?]>([
  ['<img src=x onerror=alert(1)>', '<img src="x">'],
  ['<script>alert(1)</script><b>好</b>', '<b>好</b>'],
  ['<a href="javascript:alert(1)">点</a>', '点'],
  ['<iframe src="//x"></iframe><form><input></form><style>*{}</style>', ''],
  ['<p class="fixed" style="position:fixed;color:red">x</p>', '<p style="color: red;">x</p>'],
  ['<p width="9"><img src="x" width="90"></p>', '<p><img src="x" width="90"></p>'],
  [
    '<font color="#FFF">早<b style="background-color: red">餐</b></font>',
    '<font>早<b style="background-color: red; color: white;">餐</b></font>',
  ],
  [
    '<p style="background-color:#333"><b style="background-color:rgba(255,255,255,.15);color:#fff">早</b></p>',
    '<p style="background-color:#333"><b style="background-color:rgba(255,255,255,.15);color:#fff">早</b></p>',
  ],
  ['<ul><li style="color: red">近</li></ul><img src="x">', '<ul><li>近</li></ul>', true],
])('%s is shown as %s', (html, shown, byUser) => {
  expect(sanitise(html, byUser)).toBe(shown)
})

// The list names the app schemes allowed besides web addresses. Even "any" excludes scripts, data
// and files, also when blanks, a tab or mixed case disguise the scheme, which browsers ignore.
test.each<[string, string[] | 'any', boolean]>([
  ['https://a.cn/?x=1&y=2', [], true],
  ['alipays://pay', [], false],
  ['alipays://pay', ['alipays'], true],
  ['taobao://item', 'any', true],
  [' JaVa\tScript:alert(1)', 'any', false],
  ['data:text/html,x', 'any', false],
  ['file:///etc/passwd', 'any', false],
  ['//a.cn', [], false],
])('%s with %j may be opened: %s', (address, apps, safe) => {
  expect(!!safeAddress(address, apps)).toBe(safe)
})

test('any value comes through a route unchanged, and odd links still read', () => {
  const query = { name: '大床&早餐=#1+100%', json: '[{"a":"%20"}]' }
  expect(parseUrl(pageUrl('/pages/web/web', { ...query, absent: undefined })).query).toEqual(query)
  // Only the first "?" begins the query, a broken escape stays as written, and a name without "="
  // reads as an empty text.
  expect(parseUrl('/p?url=/pages/a?id=3&bad=%E4%&flag').query).toEqual({ url: '/pages/a?id=3', bad: '%E4%', flag: '' })
  // The scene decodes to "a=1&fk_user_id=12", and its id wins over the 5 given beside it.
  expect(withScene({ fk_user_id: '5', scene: 'a%3D1%26fk_user_id%3D12' }).fk_user_id).toBe('12')
})

test('whoever shared a link is known although a text right behind it came along', () => {
  expect(firstUserId(undefined, '0', '好', '1002快来看看', 7)).toBe('1002')
  replaceReferrer('1002快来看看')
  // A text without leading digits names nobody and must not displace the 1002 stored before.
  replaceReferrer('好')
  expect(storedReferrer()).toBe('1002')
})

test('versions compare by their numbers', () => {
  // Compared as text, "1.2.10" would come before "1.2.9". An equal version is not newer.
  expect(['1.2.10', '1.3', '1.2.9.1', '1.2.9', '1.1.99', 'undefined'].filter(one => isNewer(one, '1.2.9'))).toEqual([
    '1.2.10',
    '1.3',
    '1.2.9.1',
  ])
})
