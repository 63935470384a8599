// A hotel's VIP cards: how one looks, what it gives, and how it is bought.
import { failedWith, sameId, wasRefused } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { submitOnce } from '@/common/page/forms'
import { $_showToast, toastRefusal } from '@/common/page/messages'
import { usePayment } from '@/common/purchase/payment'
import { getFormatDate } from '@/common/values/dates'
import { accDiv } from '@/common/values/money'
import { pageUrl, type PageUrl } from '@/host'
import type { OrderKeys } from '@/services/hotel/booking'
import type { VipCard, VipCardBenefits, VipCardOrder } from '@/services/hotel/vip'
import { OrderType } from '@/services/payment'
import { useUserStore } from '@/store/user'

/** The face of a card, by its grade. The emblem is at the upper right: text goes left. */
export function cardPicture({ iSystemVIPCardId }: Pick<VipCard, 'iSystemVIPCardId'>) {
  const grade = Number(iSystemVIPCardId)
  return `static/images/member/card-${[1, 2, 3, 4].includes(grade) ? grade : 0}.jpg`
}

/** 10 without a discount. */
const tenths = (card: VipCardBenefits) => accDiv(card.iDiscountRate, 10) || 10

/** The one line that advertises a card. */
export const cardTip = (card: VipCardBenefits) =>
  Number(card.iTotalCashCouponAmount) ? `赠送${card.iTotalCashCouponAmount}元现金券` : `享受${tenths(card)}折优惠`

/** What a card gives; a card order says the same of the card that it bought. */
export const cardBenefits: { label: string; icon: string; text(card: VipCardBenefits): string }[] = [
  { label: '升级转换', icon: 'icon-[ri--vip-crown-2-line]', text: card => `扣除积分${card.iUpgradeIntegral ?? 0}` },
  { label: '积分累积倍率', icon: 'icon-[ri--coins-line]', text: () => '1:1' },
  { label: '赠送现金卷', icon: 'icon-[ri--coupon-3-line]', text: card => `${card.iTotalCashCouponAmount ?? 0}元` },
  {
    label: '住店押金',
    icon: 'icon-[ri--shield-check-line]',
    text: card => (Number(card.iHotelDeposit) ? `押金${card.iHotelDeposit}元` : '免押金'),
  },
  {
    label: '延迟退房',
    icon: 'icon-[ri--time-line]',
    text: card =>
      String(card.dLateCheckOutTime ?? '')
        .split(':', 2)
        .join(':'),
  },
  {
    label: '房价优惠',
    icon: 'icon-[ri--discount-percent-line]',
    text: card => (tenths(card) === 10 ? '无' : `门市价${tenths(card)}折`),
  },
]

export const paidAt = ({ dModifyTime }: Partial<VipCardOrder>) =>
  dModifyTime ? getFormatDate(dModifyTime, 'yyyy-MM-dd hh:mm:ss') : ''

type CardOrder = OrderKeys & { OrderType: OrderType }

/**
 * `buy(card)` orders a card, once per card and page, and has it paid. `showResult` is `navigateTo` or `redirectTo`.
 * Place `<PaymentPitch :show="payment.show" @click="payment.pay" @close="payment.close" />`.
 */
export function useBuyCard(showResult: (url: PageUrl) => unknown) {
  const user = useUserStore()
  const orders = new Map<VipCard['Id'], CardOrder>()

  const done = ({ OrderNumber, OrderId }: CardOrder) =>
    showResult(pageUrl('/pages/member/buy/paySuccess', { OrderNumber, OrderId }))

  const payment = usePayment<CardOrder>({
    async isPaid({ OrderId }) {
      const order = await $post('VIPCard/GetHotelVIPCardOrderAsync', { Id: OrderId })
      if (order.ok) return sameId(order.data.iState, 1)
      // Somebody else's, by an address that was passed on.
      return order.failure && wasRefused(order.failure) ? false : undefined
    },
    done,
    refused: () => $_showToast('支付失败，请重新下单'),
    recalls: true,
  })

  const settle = (order: CardOrder, card: VipCard) => (Number(card.iPrice) === 0 ? done(order) : payment.open(order))

  const create = submitOnce({
    indicator: '创建订单...',
    async send(card: VipCard) {
      const form = { iVIPCardId: card.Id, iNum: 1, iShareUserId: user.memberShareId } as const
      const reply = await $post('VIPCard/AddHotelVIPCardOrderAsync', form)
      return reply.ok && !(reply.data.OrderId && reply.data.OrderNumber) ? failedWith() : reply
    },
    done({ OrderNumber, OrderId }, card) {
      const order = { OrderNumber, OrderId, OrderType: OrderType.vipCard }
      orders.set(card.Id, order)
      settle(order, card)
    },
    failed: toastRefusal,
    again: true,
  })

  function buy(card: VipCard) {
    const order = orders.get(card.Id)
    void (order ? settle(order, card) : create(card))
  }

  return { buy, payment }
}
