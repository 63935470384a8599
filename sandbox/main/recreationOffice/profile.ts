/*
 * Handles the sign-up of a recreation venue and the profile that its manager sees and edits.
 * myVenue leads from a call to the manager's account and on to the venue it owns; the neighbouring
 * modules use it to keep to that venue's rows. The sign-up hands the account's data to applyToJoin
 * together with `open`, which creates the venue row. Later edits are written straight into that
 * row.
 */
import { plainCity } from '../../data/cities'
import { venueById, venues } from '../../data/venues'
import { done, type Call, type Handlers } from '../../endpoint'
import { manager } from '../../offices'
import { applyToJoin, joinStatus } from '../office/joining'
import { SAMPLE_ID_PHOTOS } from '../office/shared'

/**
 * Fun/UpdateProductpois writes into the result, so this has to hand out the stored row and not a
 * copy.
 */
export const myVenue = (call: Call) => venueById(call.world, manager(call, 'recreation').owns)

/**
 * The status request and the sign-up use the world alone, as an applicant has no account to look
 * up yet. The class numbers sent by Fun/NewClass start at 1.
 */
export const profileHandlers: Handlers = {
  'Fun/ApplicationStatus': ({ LoginTel }, { world }) => joinStatus(world, 'recreation', LoginTel),

  'Fun/NewClass': () => ['桑拿沐足', '棋牌KTV', '餐饮健身', '其他'].map((text, index) => ({ value: index + 1, text })),

  'Fun/AddProductpois': (form, { world }) =>
    applyToJoin(world, form.CerificationCode, {
      role: 'recreation',
      mobile: form.LoginTel,
      password: form.Pwd,
      title: form.PoisName,
      // Creates the venue and returns its id, the value by which myVenue finds a venue again. The
      // second part of City, split at commas, becomes the plain city, while the whole text is kept
      // as the area.
      open() {
        const id = world.nextId()
        venues(world).push({
          id,
          name: form.PoisName,
          phone: form.ServiceTel,
          city: plainCity(form.City.split(',')[1] ?? ''),
          area: form.City,
          kind: +form.Class,
          address: form.Address,
          lat: +form.Latitude,
          lng: +form.Longitude,
          pictures: [form.headimgurl],
          description: '',
          opens: form.BusinessTime,
          idCard: [form.IdCardi, form.IdCardf],
        })
        return id
      },
    }),

  'Fun/ShowInfo': (_, call) => {
    // Venues without ID photos of their own show the sample ones, and those without an area show
    // their city with 市 added.
    const { name, area, city, idCard = SAMPLE_ID_PHOTOS, pictures, phone, address, lat, lng } = myVenue(call)
    return {
      PoiName: name,
      City: area ?? `${city}市`,
      IdCardi: idCard[0],
      IdCardf: idCard[1],
      LoginTel: manager(call, 'recreation').mobile,
      headimgurl: pictures[0] ?? '',
      ServiceTel: phone,
      Address: address,
      Latitude: lat,
      Longitude: lng,
    }
  },

  'Fun/UpdateProductpois': ({ Address, Latitude, Longitude, ServiceTel, headimgurl }, call) => {
    // These four fields are overwritten on each save. An empty headimgurl keeps the old picture,
    // and a new one replaces the first and leaves the others.
    const venue = Object.assign(myVenue(call), { address: Address, lat: +Latitude, lng: +Longitude, phone: ServiceTel })
    if (headimgurl) venue.pictures[0] = headimgurl
    return done('保存成功')
  },

  'Fun/UpdatePwd': ({ Pwd }, call) => {
    manager(call, 'recreation').password = Pwd
    return done('修改成功')
  },
}
