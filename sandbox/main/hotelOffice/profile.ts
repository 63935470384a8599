/*
 * Handles a hotel's own account: joining, profile, password, members and reward shares. myHotel
 * leads from the signed-in manager to the hotel, and the other parts of the back office use it
 * too. Values without a field on the hotel live in extras and are laid over the profile when it is
 * read. New reward shares wait in schemes until a desk job approves or rejects them.
 */
import type { Id } from '../../../src/services/envelope'
import type { HotelProfile, RewardShares } from '../../../src/services/hotelOffice/profile'
import { cityNamed, sampleCities } from '../../data/cities'
import { cycle, screenConditions } from '../../data/hotels'
import { reviewers } from '../../data/reviews'
import { addDeskJobs } from '../../desk'
import { done, escapeHtml, pageOf, picture, refuse, type Call, type Handlers } from '../../endpoint'
import { issueOfficeToken, manager } from '../../offices'
import { table } from '../../world'
import { hotelById, hotelsOf, hotelToEdit } from '../hotel/stay'
import { applyToJoin, joinStatus } from '../office/joining'
import { providerHotels } from '../provider/providers'

export const myHotel = (call: Call) => hotelById(manager(call, 'hotel').owns, call.world)

/** What only the back office shows of a hotel. */
const extras = table(() => new Map<number, Partial<HotelProfile>>())

/**
 * Ids come as numbers or as text, so both sides are compared as numbers. An unknown id gives
 * undefined.
 */
const optionOf = (options: { pk_id: Id; name: string }[], id: Id) => options.find(one => +one.pk_id === +id)?.name
/**
 * Blank and unknown ids drop out of the comma-separated list, so an empty text gives an empty
 * list.
 */
export const facilityNames = (ids: string) =>
  ids.split(',').flatMap(id => (id && optionOf(screenConditions.Facilities, id)) || [])

/**
 * shares are the ones in force; wanted is set only while a request waits for an answer.
 */
const schemes = table(() => new Map<number, { shares: RewardShares; wanted?: RewardShares }>())

/**
 * Stores the starting shares 3, 1 and 0 at the first call and returns the stored object, which
 * AddRebateRatioAsync changes directly.
 */
function schemeOf(call: Call) {
  const { id } = myHotel(call)
  if (!schemes(call.world).has(id))
    schemes(call.world).set(id, { shares: { first_ratio: 3, second_ratio: 1, third_ratio: 0 } })
  return schemes(call.world).get(id)!
}

// The jobs are derived from the schemes, so answering one clears wanted and thereby removes it
// from the list.
addDeskJobs(world =>
  [...schemes(world)]
    .filter(([, scheme]) => scheme.wanted)
    .map(([id, scheme]) => ({
      group: '奖励制度',
      number: `JL${id}`,
      title: hotelById(id, world).name,
      steps: {
        通过() {
          // Both values are read before either is assigned, so shares receives the request
          // although wanted is cleared in the same step. The reward rate has to follow, as it
          // reads the new shares.
          Object.assign(scheme, { shares: scheme.wanted, wanted: undefined })
          hotelToEdit(world, id).rewardRate = +scheme.shares.first_ratio
        },
        // Drops the request and leaves the shares in force.
        拒绝: () => void (scheme.wanted = undefined),
      },
    })),
)

/**
 * Sees only plain p elements that stand on one line; text outside them is ignored.
 */
const paragraphsOf = (html: string) => html.match(/<p>.*?<\/p>/g) ?? []
const hasPicture = (paragraph: string) => paragraph.includes('<img')

/** The form holds the introduction as text, a paragraph a line. */
const introductionText = (html: string) =>
  paragraphsOf(html)
    .filter(one => !hasPicture(one))
    .map(one => one.replace(/<[^>]*>/g, ''))
    .join('\n')

/** The pictures of the former one stay in their places. */
function introductionHtml(text: string, former: string) {
  // Blank lines yield no paragraph. The text is escaped, so typed tags show as text.
  const paragraphs = text.split('\n').flatMap(line => (line.trim() ? `<p>${escapeHtml(line)}</p>` : []))
  // Each picture goes back to its former index, in rising order, so earlier ones are already
  // counted. A picture that was second stays second among three new lines; if the text is now
  // shorter, it goes to the end.
  for (const [index, one] of paragraphsOf(former).entries()) if (hasPicture(one)) paragraphs.splice(index, 0, one)
  return paragraphs.join('')
}

/**
 * Everything follows from the position, so repeated calls give the same people. With from 0, index
 * 8 gets avatar 3, is_concern 1 and 56 % 5 = 1 child.
 */
const members = (count: number, from: number) =>
  Array.from({ length: count }, (_, index) => ({
    img: picture(`avatar-${1 + ((from + index) % 6)}`),
    nickname: cycle(reviewers, from + index),
    is_concern: index % 3 ? '1' : '0',
    child_count: (index * 7) % 5,
  }))

export const hotelProfile: Handlers = {
  'HotelAdmin/JoinStatus': ({ Mobile }, { world }) => joinStatus(world, 'hotel', Mobile),

  'HotelAdmin/Join': (form, { world }) =>
    applyToJoin(world, form.MobileCode, {
      role: 'hotel',
      mobile: form.Mobile,
      password: form.Password,
      title: form.HotelName,
      open() {
        // The area is a comma-separated list whose second and third parts are city and district;
        // the first is skipped.
        const [, city = '', district = ''] = form.HotelArea.split(',')
        // Counting gives a free id only while ids run from 1 without gaps and no hotel is removed.
        const id = hotelsOf(world).length + 1
        const theme = optionOf(screenConditions.Theme, form.HotelType)
        hotelsOf(world).push({
          id,
          name: form.HotelName,
          city: cityNamed(city) ?? sampleCities[0]!,
          district,
          street: '',
          streetNum: '',
          address: form.Address,
          landmark: district,
          lat: +form.Lat,
          lng: +form.Lng,
          stars: +form.HotelLevel,
          themes: theme ? [theme] : [],
          facilities: [],
          pictures: [form.HotelLogoUrl],
          description: '',
          telephone: form.HotelTel,
          manager: { name: form.ServicerName, mobile: form.ServicerTel },
          source: 0,
          guests: 0,
          rooms: [],
        })
        // Info spreads these last, so the applicant from the form is shown instead of the hotel's
        // manager.
        extras(world).set(id, { Applicant: form.Proposer, Area: form.HotelArea, Nickname: '' })
        // A blank or zero ServiceId means no provider. The entry below then starts as waiting,
        // otherwise as toAudit.
        const provider = +form.ServiceId || undefined
        providerHotels(world).push({
          id,
          name: form.HotelName,
          picture: form.HotelLogoUrl,
          stars: +form.HotelLevel,
          contact: form.Proposer,
          mobile: form.Mobile,
          telephone: form.HotelTel,
          area: form.HotelArea,
          address: form.Address,
          joined: world.now(),
          orders: 0,
          provider,
          state: provider ? 'toAudit' : 'waiting',
        })
        return id
      },
    }),

  'HotelAdmin/Info': (_, call) => {
    const hotel = myHotel(call)
    // The extras close the record and win: after a save, Description is the text as it was typed,
    // not the one derived from the hotel's HTML.
    return {
      Name: hotel.name,
      Applicant: hotel.manager.name,
      Star: optionOf(screenConditions.Star, hotel.stars) ?? '无',
      Type: hotel.themes[0] ?? '无',
      Cashback: 1.3,
      Area: `${hotel.city.name}市,${hotel.district}`,
      Nickname: '云栖前台',
      OpenId: '',
      Teamcashback: 1.3,
      Logo: hotel.pictures[0],
      Images: hotel.pictures.slice(1),
      Description: introductionText(hotel.description),
      RouteDes: '',
      Telephone: hotel.telephone,
      CustomerService: hotel.manager.name,
      CustomerServiceMobile: hotel.manager.mobile,
      HoteQRCode: '',
      Address: hotel.address,
      Lat: hotel.lat,
      Lng: hotel.lng,
      Facilities: hotel.facilities,
      Account: manager(call, 'hotel').mobile,
      AgentUser: '梁顾问',
      AgentUserMobile: '13700000001',
      ...extras(call.world).get(hotel.id),
    }
  },

  'HotelAdmin/SaveChange': (form, call) => {
    const account = manager(call, 'hotel')
    const { Teamcashback, HoteQRCode, RouteDes } = form
    const hotel = hotelToEdit(call.world, account.owns)
    // The new description is built from the old one before Object.assign replaces it, which is how
    // the pictures survive.
    Object.assign(hotel, {
      pictures: [form.Logo, ...form.Images.split(',').filter(Boolean)],
      description: introductionHtml(form.Remark, hotel.description),
      facilities: facilityNames(form.Facilities),
      telephone: form.Telephone,
      manager: { name: form.CustomerService, mobile: form.CustomerServiceMobile },
      address: form.Address,
      lat: +form.Lat,
      lng: +form.Lng,
    })
    // Merged over the earlier extras, so the applicant and area from joining are kept.
    extras(call.world).set(account.owns, {
      ...extras(call.world).get(account.owns),
      Teamcashback,
      HoteQRCode,
      RouteDes,
      Description: form.Remark,
    })
    return done('保存成功', { ManageToken: issueOfficeToken(call.world, account) })
  },

  'HotelAdmin/ChangePassword': ({ NewPassword, OldPassword }, call) => {
    const account = manager(call, 'hotel')
    if (account.password !== OldPassword) refuse('原始密码不正确')
    account.password = NewPassword
    return done('修改成功')
  },

  'HotelAdmin/MyUserCustomer': ({ Page, PageSize }, call) => {
    // A hotel without guests, such as one that has just joined, has no members. The counts cover
    // the whole lists, while the lists are cut to the page.
    const [direct, promoted] = myHotel(call).guests ? [members(23, 0), members(6, 3)] : [[], []]
    return {
      LowerMemberCount: direct.length,
      PromotionMemberCount: promoted.length,
      LowerMemberList: pageOf(direct, Page, PageSize),
      PromotionMemberList: pageOf(promoted, Page, PageSize),
    }
  },

  'HotelAdmin/RadtioShow': (_, call) => {
    const { shares, wanted } = schemeOf(call)
    // A waiting request is shown in place of the shares in force, with StatusCode 1.
    return {
      ...(wanted ?? shares),
      pk_id: myHotel(call).id,
      name: '默认方案',
      service_ratio: 0.6,
      platform_ratio: 0.7,
      StatusCode: wanted ? 1 : 0,
      Message: wanted && '审核中',
    }
  },

  'HotelAdmin/AddRebateRatioAsync': ({ first_ratio, second_ratio, third_ratio }, call) => {
    const scheme = schemeOf(call)
    // One request at a time, so a second cannot replace the one that the desk is looking at.
    if (scheme.wanted) refuse('已有申请正在审核中')
    // A negative share fails, and so does text that is no number, because NaN >= 0 is false.
    if (![first_ratio, second_ratio, third_ratio].every(share => +share >= 0)) refuse('奖励比例不正确')
    scheme.wanted = { first_ratio, second_ratio, third_ratio }
    return done('提交成功，请等待审核')
  },
}
