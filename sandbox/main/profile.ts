/*
 * Keeps the receiving addresses and edits the personal details of the signed-in traveller. All
 * addresses share one table per world, and reading, editing and deleting go through myAddresses,
 * which narrows it to the caller's own. The rows it gives are the stored objects, so an edit
 * changes the table directly.
 */
import type { AddressFields, ReceivingAddress } from '../../src/services/profile'
import { done, refuse, type Call, type Handlers } from '../endpoint'
import { bindMobile, traveller, travellers } from '../users'
import { table } from '../world'

const { id: regular, nickname: name, mobile } = travellers.regular

/** Newest first. */
export const addresses = table<(ReceivingAddress & { owner: number })[]>(() => [
  { owner: regular, pk_id: 1, name, mobile, area: '广东省,广州市,天河区', address: '体育西路 103 号 1602 室' },
  {
    owner: regular,
    pk_id: 2,
    name: '林建国',
    mobile: '13600136000',
    area: '福建省,厦门市,思明区',
    address: '湖滨南路 58 号凤凰花园 3 栋 502',
  },
])

export function myAddresses(call: Call) {
  const { id } = traveller(call)
  return addresses(call.world).filter(({ owner }) => owner === id)
}

/**
 * An address of another traveller is answered just like one that doesn't exist.
 */
export const myAddress = (call: Call, id: string) =>
  myAddresses(call).find(({ pk_id }) => String(pk_id) === id) ?? refuse('地址不存在')

/**
 * Picks out the four fields, so an id or owner sent along can't overwrite that of the stored row.
 */
const complete = ({ name, mobile, area, address }: AddressFields) =>
  name && mobile && area && address ? { name, mobile, area, address } : refuse('请填写完整的收货信息')

export const profile: Handlers = {
  'ManageUser/GetICP': (_, { world }) => ({
    Year: world.now().getFullYear(),
    Enterprise: 'Vennora 平台运营方',
    ICP: '粤ICP备00000000号',
  }),

  'ManageUser/PersonalInformationEdit': ({ NickName, HeaderImageUrl, Mobile, CerificationCode }, call) => {
    const user = traveller(call)
    if (!NickName.trim()) refuse('昵称不能为空')
    // Runs before the name and picture are written, so a refused mobile leaves the user unchanged.
    // Without a mobile nothing is bound and the answer carries null.
    const renewed = Mobile ? bindMobile(call.world, user, Mobile, CerificationCode) : null
    Object.assign(user, { nickname: NickName, avatar: HeaderImageUrl })
    return done('修改成功', renewed)
  },

  'ManageUser/ReceivingAddressList': (_, call) => ({ AddressList: myAddresses(call).map(({ owner, ...row }) => row) }),

  'ManageUser/ReceivingAddressAdd': (fields, call) => {
    const added = { owner: traveller(call).id, ...complete(fields), pk_id: call.world.nextId() }
    // Added at the front to keep the newest first.
    addresses(call.world).unshift(added)
    return { addressid: added.pk_id }
  },

  'ManageUser/ReceivingAddressEdit': (fields, call) => {
    Object.assign(myAddress(call, fields.pk_id), complete(fields))
    return done('修改成功')
  },

  'ManageUser/ReceivingAddressDelete': ({ pk_id }, call) => {
    const all = addresses(call.world)
    // The position must come from the whole table, not the caller's filtered list. myAddress
    // refuses an unknown id first; otherwise indexOf would give -1 and splice would remove the
    // last row.
    all.splice(all.indexOf(myAddress(call, pk_id)), 1)
    return done('删除成功')
  },
}
