/*
 * Signs travellers and office staff in, and lets them leave or recover an account. A traveller is
 * recognised by device, by mobile number and code, or by WeChat union id, and each of these ways
 * ends in `signedIn`, which issues the token that later calls carry. Asking for deletion drops the
 * caller's token and leaves a key on the user, by which the deletion can be looked up and
 * withdrawn. Office accounts are told apart by mobile number together with role.
 */
import { randomUUID } from 'node:crypto'
import { done, refuse, type Call, type Handlers } from '../endpoint'
import { officeAccounts, roles, signInOffice } from '../offices'
import { timeText } from '../time'
import { addUser, bindMobile, issueToken, sendCode, spendCode, traveller, users, type User } from '../users'

const signedIn = (user: User) => ({ UserId: user.id, LoginUserToken: issueToken(user), Mobile: user.mobile, Status: 1 })

/**
 * Looks the user up by key and not by token, since CancelAccount has already taken away the token
 * it was called with.
 */
function beingDeleted({ world }: Call, key: string) {
  return users(world).find(user => user.deletion?.key === key) ?? refuse('没有找到注销申请')
}

export const account: Handlers = {
  'Base/SendVerificationCode': ({ mobile }, { world }) => {
    sendCode(world, mobile)
    return done('发送成功')
  },

  'Person/Login': ({ LoginType, UserName, CerificationCode, AppClientId, DeviceNumber, SaleUserId }, { world }) => {
    // A field that was not sent reads as "", which must not count as a device that several users
    // share.
    const devices = [AppClientId, DeviceNumber].filter(Boolean)
    if (LoginType === '0') {
      // Signing in by device asks for no code. An unknown device gets Status 0 instead of a
      // refusal, and no user is added.
      const known = users(world).find(user => devices.some(device => user.devices.has(device)))
      return known ? signedIn(known) : { Status: 0 }
    }
    // Comes before the search, so that a refused code leaves no new user behind.
    spendCode(world, UserName, CerificationCode)
    const user =
      users(world).find(user => user.mobile === UserName) ??
      addUser(world, { mobile: UserName, nickname: `旅行者${UserName.slice(-4)}`, referrer: +SaleUserId })
    const result = signedIn(user)
    // A device belongs to the user who signed in on it last. Without removing it from the others,
    // signing in by device would find whichever user stands first in the list.
    for (const device of devices) {
      for (const other of users(world)) other.devices.delete(device)
      user.devices.add(device)
    }
    return result
  },

  'Person/SignIn': ({ Unionid }, { world }) => {
    if (!Unionid) refuse('微信授权失败')
    return signedIn(
      users(world).find(user => user.unionId === Unionid) ??
        addUser(world, { mobile: '', nickname: '微信用户', unionId: Unionid }),
    )
  },

  'Person/ModifyInfo': (_, call) => {
    traveller(call)
    return done('修改成功')
  },

  'Person/BindUserMobile': ({ mobile, CerificationCode }, call) =>
    bindMobile(call.world, traveller(call), mobile, CerificationCode),

  'Person/Logout': (_, call) => {
    traveller(call).tokens.delete(String(call.headers.loginusertoken))
    return done('已退出登录')
  },

  'Person/CancelAccount': (_, call) => {
    const user = traveller(call)
    user.tokens.delete(String(call.headers.loginusertoken))
    // Real keys are Base64: they hold marks that a careless route would garble.
    user.deletion = { key: `${randomUUID().slice(0, 8)}+${user.id}/==`, since: call.world.now() }
    return done('注销申请已提交')
  },

  'Person/CancelAccountDetail': ({ key }, call) => timeText(beingDeleted(call, key).deletion!.since),

  'Person/ResumeAccount': ({ key }, call) => {
    beingDeleted(call, key).deletion = undefined
    return done('账号已恢复')
  },

  'Base/Login': ({ UserName, PassWord, LoginType }, { world }) => {
    const found = officeAccounts(world).find(one => one.mobile === UserName && roles[one.role].type === LoginType)
    // An unknown account has no password to compare, so it fails here with the same message as a
    // wrong password.
    if (found?.password !== PassWord) refuse('账号或密码错误')
    return signInOffice(world, found)
  },

  'Base/ForgetPassword': ({ ActiveType, Mobile, Code, Password }, { world }) => {
    const found = officeAccounts(world).find(one => one.mobile === Mobile && roles[one.role].reset === ActiveType)
    if (!found) refuse('该手机号尚未入驻')
    // Spent only once the account is found, so a number without one does not use up its code.
    spendCode(world, Mobile, Code)
    found.password = Password
    return done('密码修改成功')
  },
}
