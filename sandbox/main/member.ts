import type { Handlers } from '../endpoint'
import { traveller } from '../users'

export const member: Handlers = {
  'ManageUser/GetMember': (_, call) => {
    const { id, nickname, avatar, mobile } = traveller(call)
    return { UserId: id, NickName: nickname, Avatar: avatar, mobile, VIPName: '普通', VIPLevel: 0 }
  },
}
