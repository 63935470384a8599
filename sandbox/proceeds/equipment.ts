// What a shop takes payments with: its channels, its real name, its devices and codes.
import type { PaymentCodeDevice } from '../../src/services/proceeds'
import { addDeskJobs, type DeskJob } from '../desk'
import { refuse, type Call, type Handlers } from '../endpoint'
import { actingShop, codeShops, isBound, NO_DATA, withId, type CodeShop } from './accounts'

/**
 * The ids run from 1 in the order of the names, and a device stores the name: model 2 becomes
 * N950.
 */
const MODELS = ['N920', 'N950', 'P2 Lite', 'A930'].map((name, index) => ({ id: index + 1, name }))

/**
 * Shared by both kinds of device. The caller's fields are spread last and so win over the
 * defaults.
 */
function bindDevice(
  { world }: Call,
  shop: CodeShop,
  device: Pick<PaymentCodeDevice, 'type' | 'sn'> & Partial<PaymentCodeDevice>,
) {
  // Looks through all shops, the acting one included, so a serial number can be bound only once in
  // the whole world.
  if (codeShops(world).some(one => one.devices.some(({ sn }) => sn === device.sn))) refuse('该设备已被绑定')
  shop.devices.push({ id: world.nextId(), uid: shop.id, status: 'Y', ...device })
  return NO_DATA
}

export const codeEquipment: Handlers = {
  'userinfo/busiApplyAgain': ({ id }, call) => {
    const failed = actingShop(call, id).failedChannel ?? refuse('没有入驻失败的通道')
    // `failedChannel` stays until the desk accepts the new request and deletes it, so a second
    // request in between is refused.
    if (failed.appliedAgain) refuse('申请正在处理中，请勿重复提交')
    failed.appliedAgain = true
    return NO_DATA
  },

  'userinfo/getRealNameAuth': ({ id }, call) => {
    // While the request waits for the desk, `reason` and `qrcode` are both empty; the QR code
    // comes only once it is verified.
    const { name = '', mobile = '', id_card_number = '', verified, refusal = '' } = actingShop(call, id).realName ?? {}
    return {
      data: {
        name,
        mobile,
        id_card_number,
        reason: verified ? '请用微信扫码完成授权' : refusal,
        qrcode: verified ? `/qr?text=real-name-${id}` : '',
      },
    }
  },

  'userinfo/realNameAuth': ({ id, name, mobile, id_card_number }, call) => {
    // A fresh object drops an earlier approval or refusal, which puts the request before the desk
    // again.
    actingShop(call, id).realName = { name, mobile, id_card_number }
    return NO_DATA
  },

  'system/getDeviceType': () => ({ data: MODELS }),
  'userinfo/getDevice': ({ id }, call) => ({ data: actingShop(call, id).devices }),
  'bind/codeList': ({ id }, call) => ({ data: actingShop(call, id).codes.map(code => ({ code })) }),

  'userinfo/addDevice': ({ id, sn, tusn, dev_model_code }, call) => {
    const model = (withId(MODELS, dev_model_code) ?? refuse('终端型号不存在')).name
    return bindDevice(call, actingShop(call, id), {
      type: 1,
      sn,
      tusn,
      model,
      name: '智能POS',
      dtype: '手持终端',
      pay_way: 'W,A',
      pay_scene: '1,3',
    })
  },

  'bind/skmBind': ({ id, sn, code }, call) => {
    const shop = actingShop(call, id)
    // A serial number takes precedence: `code` isn't looked at when `sn` is there.
    if (sn) return bindDevice(call, shop, { type: 2, sn })
    // What was scanned may be a link with the number in it.
    const number = /SKM\d+/.exec(code)?.[0] ?? code
    if (isBound(call.world, number)) refuse('该收款码已被绑定')
    // An empty code passes the check above, because no shop holds one, and is refused here before
    // anything is pushed.
    shop.codes.push(number || refuse('请填写收款码'))
    return NO_DATA
  },

  'userinfo/cancelDevice': ({ id, did }, call) => {
    const { devices } = actingShop(call, id)
    // The refusal has to come before `splice`: `indexOf` would give -1 for an unknown device, and
    // `splice(-1, 1)` would remove the last one.
    devices.splice(devices.indexOf(withId(devices, did) ?? refuse('设备不存在')), 1)
    return NO_DATA
  },

  'bind/unbindCode': ({ id, code }, call) => {
    const shop = actingShop(call, id)
    if (!shop.codes.includes(code)) refuse('收款码不存在')
    shop.codes = shop.codes.filter(other => other !== code)
    return NO_DATA
  },
}

// The jobs are worked out from the state of the shops, not stored. A step changes that state, and
// the job is then no longer listed.
addDeskJobs(world =>
  codeShops(world).flatMap(shop => {
    const { failedChannel, realName, phone, name: title } = shop
    const jobs: DeskJob[] = []
    if (failedChannel?.appliedAgain)
      jobs.push({
        group: '收款码：通道入驻',
        number: `TD${phone}`,
        title,
        steps: { 通过: () => delete shop.failedChannel },
      })
    // A request that was answered either way is left out until the shop sends a new one.
    if (realName && !realName.verified && !realName.refusal)
      jobs.push({
        group: '收款码：实名认证',
        number: `SM${phone}`,
        title,
        steps: {
          通过: () => (realName.verified = true),
          驳回: () => (realName.refusal = '身份证号码有误'),
        },
      })
    return jobs
  }),
)
