/** The colour of an order's state. Told by the words, since a flight's state comes as the service's own text. */
export function statusColour(status = '') {
  if (/^[未待](支付|付款)/.test(status)) return 'text-price'
  return /^(待|未使用|已(确认|支付|付款|发货)|出票完成)|中$/.test(status) ? 'text-brand-deep' : 'text-ink-3'
}
