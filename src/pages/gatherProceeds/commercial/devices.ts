/*
 * Turns the scene numbers, payment marks and binding status of a device into Chinese labels, and
 * leads to the success page after adding one.
 */
import { text } from '@/common/values/text'
import { redirectTo } from '@/host'

/**
 * A scene's number is its place here, counted from 1, so an entry put in between would rename all
 * that follow.
 */
const scenes = [
  '线下反扫',
  '线下公众号',
  '线下小程序',
  '线上公众号',
  '线上小程序',
  '缴费行业',
  '校园餐饮',
  '教育K12',
  '非在线教培',
  '非盈利费率',
  '保险费率',
]

export const sceneNames = (pay_scene: string | undefined) =>
  text`${pay_scene}`
    .split(',')
    .flatMap(number => scenes[Number(number) - 1] ?? [])
    .join('/')

/**
 * The order comes from this table, not from pay_way.
 */
export const payWayNames = (pay_way: string | undefined) =>
  Object.entries({ W: '微信', A: '支付宝' })
    .flatMap(([mark, name]) => (text`${pay_way}`.includes(mark) ? name : []))
    .join('/')

export const bindingState = (status: string) => ({ Y: '绑定成功', N: '绑定失败' })[status] ?? '未知'

/** How both forms that add something end. */
export const showDeviceAdded = () => redirectTo('/pages/gatherProceeds/commercial/setSuccessfully')
