// A provider's way in, profile, cards and upgrade to a region agent.
import { OrderType } from '../../../src/services/payment'
import { AgentKind } from '../../../src/services/provider'
import { addDeskJobs } from '../../desk'
import { done, picture, refuse, yuan, type Handlers } from '../../endpoint'
import { changePassword, issueOfficeToken, manager, officeAccounts } from '../../offices'
import { addOrder, ordersOf, type OrderKind } from '../../orders'
import { payoutAccount, payoutBalance } from '../../payouts'
import { pageLink, posterPicture } from '../../qr'
import { spendCode } from '../../users'
import { World } from '../../world'
import { providerIncome } from './income'
import { callingProvider, governedBy, newProvider, providerById, providers, servedBy, type Provider } from './providers'

const ENTRY_FEE = 298

const UPGRADE_NOTICE =
  '<h3>成为区域代理</h3><p>区域代理负责一个区或一座城市的酒店拓展，所辖区域内每一笔酒店订单都可获得代理收益。</p>' +
  '<p>区代理：管辖一个行政区。&lt;br&gt;市代理：管辖整座城市。</p><p>同一区域只设一名代理，平台将在三个工作日内完成审核。</p>'

/**
 * Matches the mobile as exact text. The same question is asked when applying, when paying and
 * again once paid, because a provider exists only after payment.
 */
const hasAccount = (world: World, mobile: string) => providers(world).some(one => one.mobile === mobile)

/**
 * The complete applicant travels inside the order, with the password, and enters the provider
 * table only in onPaid. Until then the order is the sole trace of the application, which is why
 * JoinStatus searches the orders.
 */
const entryOrder: OrderKind<{ applicant: Provider; password: string; code: string }> = {
  name: '服务商入驻',
  OrderType: OrderType.serviceEntry,
  title: () => '服务商教程',
  // One mobile may have several unpaid applications. Once one of them is paid, the others stop
  // being payable.
  payable: ({ paid, details }, world) => !paid && !hasAccount(world, details.applicant.mobile),
  // Adds the provider and its login together. The login's owns must equal the provider's id, since
  // callingProvider finds the record through it.
  onPaid({ details: { applicant, password } }, world) {
    if (hasAccount(world, applicant.mobile)) return
    providers(world).push(applicant)
    officeAccounts(world).push({ role: 'provider', mobile: applicant.mobile, password, owns: applicant.id })
  },
}

/**
 * A region of two parts is a city, one of three a district: "广东省,广州市" counts, "广东省,广州市,天河区" does
 * not.
 */
const governsCity = ({ regions }: Provider) => regions.some(region => region.split(',').length === 2)

const cardOf = ({ id, name, position, avatar, card }: Provider) => ({
  ServiceId: id,
  ServiceName: name,
  Position: position,
  BackImage: picture('lobby-1'),
  UserHeaderImage: avatar,
  ...card,
})

// The jobs are derived from wanted and not stored, so clearing wanted is what takes an application
// off the desk.
addDeskJobs(world =>
  providers(world)
    .filter(one => one.wanted)
    .map(one => ({
      group: '代理升级',
      number: `DL${one.id}`,
      title: `${one.name} 申请代理 ${one.wanted}`,
      steps: {
        // Adds the new region to those already held. The new list is built before Object.assign
        // clears wanted, so the value is still there to be read.
        通过: () => void Object.assign(one, { regions: [...one.regions, one.wanted], wanted: undefined }),
        // Regions stay untouched, and with wanted empty the provider may apply again.
        拒绝: () => void (one.wanted = undefined),
      },
    })),
)

/**
 * The Join handlers take a mobile from the form, since an applicant has no login yet. The others
 * find their provider through callingProvider.
 */
export const providerAccountHandlers: Handlers = {
  'Servicer/JoinStatus': ({ Mobile }, { world }) => {
    // Three outcomes: an existing provider is sent to log in, a mobile without an application is
    // refused, and what remains is an application still waiting for payment.
    if (hasAccount(world, Mobile)) return done('您已是服务商，请登录服务商管理')
    if (!ordersOf(world, entryOrder).some(order => order.details.applicant.mobile === Mobile))
      refuse('该手机号暂无申请记录')
    return done('申请已提交，尚未完成支付')
  },

  'Servicer/JoinPay': (form, { world }) => {
    if (hasAccount(world, form.Mobile)) refuse('该手机号已是服务商')
    // Seventeen digits, then a digit or an X in either case.
    if (!/^\d{17}[\dX]$/i.test(form.IdNumber)) refuse('身份证号码不正确')
    // Whoever closed the payment sheet applies again with the code that the form still holds.
    const again = ordersOf(world, entryOrder).some(
      ({ details }) => details.applicant.mobile === form.Mobile && details.code === form.MobileCode,
    )
    if (!again) spendCode(world, form.Mobile, form.MobileCode)
    // What the form leaves out, such as regions, card and hasWallet, comes from the defaults of
    // newProvider. An inviter id that matches no provider gives undefined, so the applicant simply
    // has no inviter.
    const applicant = newProvider({
      id: world.nextId(),
      name: form.UserName,
      mobile: form.Mobile,
      avatar: form.HeadImgUrl,
      idNumber: form.IdNumber,
      idPhotos: [form.CidFront, form.CidBack],
      area: form.HotelArea,
      inviter: providerById(world, form.ServiceId)?.id,
    })
    const details = { applicant, password: form.Password, code: form.MobileCode }
    // The order has owner 0; later lookups go by the mobile in its details.
    return { OrderNo: addOrder(world, entryOrder, { owner: 0, amount: ENTRY_FEE, details }).number }
  },

  'Servicer/Index': (_, call) => {
    // The balance is worked out from settled income alone, while TotalAmount adds the waiting
    // part. AgentType is 2 with a city among the regions, 1 with districts only, however many, and
    // 0 with none.
    const { world } = call
    const [account, me] = [manager(call, 'provider'), callingProvider(call)]
    const { settled, waiting } = providerIncome(world, me.id)
    const alipay = payoutAccount(world, account, 'alipay')
    return {
      ID: me.id,
      Img: me.avatar,
      Name: me.name,
      Mobile: me.mobile,
      CashAmount: payoutBalance(world, account, settled),
      TotalAmount: yuan(settled + waiting),
      WaitAmount: waiting,
      HotelCount: servedBy(world, me.id).length,
      AgentType: governsCity(me) ? 2 : Math.min(me.regions.length, 1),
      ServicerHotelCount: governedBy(world, me).length,
      AgentHotelList: me.regions.map(area => ({ area })),
      HasOpenid: me.hasWallet ? 0 : 1,
      Account: alipay.number,
      AccountName: alipay.name,
    }
  },

  'Servicer/Info': (_, call) => {
    const { name, idNumber, area, idPhotos, mobile, avatar, address, position } = callingProvider(call)
    return {
      Name: name,
      IdNumber: idNumber,
      Area: area,
      CidFront: idPhotos[0],
      CidBack: idPhotos[1],
      Mobile: mobile,
      Headimgurl: avatar,
      Address: address,
      Position: position,
    }
  },

  'Servicer/SaveChange': ({ OldPassword, NewPassword, Headimgurl, Address, Position }, call) => {
    const account = manager(call, 'provider')
    // A request does one thing or the other: with a new password, the profile fields sent along
    // are ignored.
    if (NewPassword) return changePassword(account, OldPassword, NewPassword)
    Object.assign(callingProvider(call), { avatar: Headimgurl, address: Address, position: Position })
    return done('保存成功', { ManageToken: issueOfficeToken(call.world, account) })
  },

  'Servicer/UpgradeCheck': (_, call) => {
    const me = callingProvider(call)
    // A pending application is reported before city rank. A district agent gets past both tests,
    // so it can still move up to a city.
    const bar = me.wanted ? '您的申请正在审核中，请耐心等待。' : governsCity(me) && '您已是市代理，无需再次升级。'
    return { Status: bar ? 0 : 1, Message: UPGRADE_NOTICE + (bar ? `<p><b>${bar}</b></p>` : '') }
  },

  'Servicer/Upgrade': ({ AgentType, Province, City, Area }, call) => {
    const me = callingProvider(call)
    // The parts are joined in the form that Provider.regions uses and that governedBy compares
    // with the start of a hotel's area. A city gives "广东省,广州市"; a district adds its name as a
    // third part.
    const region = (AgentType === AgentKind.city ? [Province, City] : [Province, City, Area]).join()
    if (me.wanted) refuse('您已提交申请，请等待审核')
    // Compares whole strings, over all providers including the caller.
    if (providers(call.world).some(one => one.regions.includes(region))) refuse('该区域已有代理商')
    // Nothing is granted yet: the region moves into regions when the desk job approves it.
    me.wanted = region
    return done('申请已提交，请等待审核')
  },

  'Servicer/ServicerPromoteQrCode': (_, call) => {
    const { id, name } = callingProvider(call)
    const link = pageLink(call, 'pages/merchantEnter/service/service-enter', { id })
    return { QrCode: posterPicture('服务商邀请', `${name}邀请您成为Vennor服务商`, link), UserId: id }
  },

  'Servicer/Card': ({ url }, call) => {
    const { id, name } = callingProvider(call)
    // The provider's id goes into the link as fk_service_id, the same name by which ServicerCard
    // looks a card up.
    const card = posterPicture('酒店入驻邀请', `服务商${name}为您服务`, `${url}?fk_service_id=${id}`)
    return { backImage: picture('hotel-1'), card, ServiceId: id }
  },

  'Servicer/ServicerLoginCard': (_, call) => cardOf(callingProvider(call)),
  'Servicer/ServicerCard': ({ fk_service_id }, { world }) =>
    cardOf(providerById(world, fk_service_id) ?? refuse('名片不存在')),

  'Servicer/SaveCard': ({ CardMobile, WxAccount, Email, Telephone, Address }, call) => {
    // Replaces the whole card, so a field left out is not kept from the old one. The card's Mobile
    // is separate from the provider's own mobile, which stays as it is.
    callingProvider(call).card = { Mobile: CardMobile, Wx: WxAccount, Email, Telephone, Address }
    return done('保存成功')
  },
}
