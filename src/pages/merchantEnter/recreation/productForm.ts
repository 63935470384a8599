// What the product form holds, checks and sends.
import { computed, ref } from 'vue'
import { recordOf, rowsOf, textsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import type { Check } from '@/common/page/forms'
import { useLoad } from '@/common/page/useLoad'
import { $_formatTime, inDayOrder } from '@/common/values/dates'
import { $_isPriceNumber, asTexts, text } from '@/common/values/text'
import type { DayRange } from '@/components/form/PeriodRow.vue'
import { deductions, hoursOf, mostCheck, USUAL_HOURS } from './productRules'
import { useStock } from './stock'

/**
 * Typed apart from `blank`, where a plain '1' would widen to string and no longer fit what the
 * service accepts.
 */
const choices: { RefundType: '0' | '1'; AdmissionType: '0' | '1' } = { RefundType: '1', AdmissionType: '0' }
const blank = {
  HeadImg: '',
  first_cash: '',
  second_cash: '',
  third_cash: '',
  inventory: '',
  ProductName: '',
  BookAheadMin: '',
  MinNum: '',
  MaxNum: '',
  MarketPrice: '',
  ProductStatus: '1',
  UseMinute: '',
  ProductDescription: '',
  ...choices,
  RefundNote: '',
  Price: '',
}

/** Without an `id` the product is new. Its `price` is the one that the list showed. */
export function useProductForm(id: string | undefined, price: string, type: string) {
  // The service is told '0' for a product that does not exist yet.
  const fun_product_id = id || '0'
  const form = ref({ ...blank, Price: price })
  const hours = ref(USUAL_HOURS)
  const period = ref<DayRange>({})
  const ImageList = ref<string[]>([])

  const prices = useLoad(() => $post('Fun/SelectPriceById', { fun_product_id }), {
    lazy: !id,
    // Put in day order because `storedPeriod` takes the first and the last row as the bounds.
    read: reply => inDayOrder(rowsOf(reply), one => one.day),
  })
  // Only a text to show. It does not fill `period`, which stays empty after loading, so the check
  // on its last day fails until one is set.
  const storedPeriod = computed(() =>
    prices.data?.length ? text`${prices.data[0]!.day}到${prices.data.at(-1)!.day}` : undefined,
  )

  // Used twice: to fill the form, and by `stock` to read the present inventory again just before a
  // save.
  const ask = () => $post('Fun/FunProductDetails', { fun_product_id })
  const stock = useStock(ask, reply => reply.inventory)
  const product = useLoad(ask, {
    lazy: !id,
    read: reply => recordOf(reply, 'ProductName'),
    // The list's price replaces the one in the reply. `stock.filled` has to follow the new form
    // value, as it remembers that inventory text to tell later whether the user changed it.
    done(loaded) {
      form.value = { ...asTexts(blank, loaded), Price: price }
      stock.filled(form.value)
      // As `send` writes the end of the day.
      hours.value = hoursOf(loaded.OpeningTime, text`${loaded.ClosingTime}`.replace(/^23:30/, '24:00'))
      ImageList.value = textsOf(text`${loaded.ImageList}`.split(','))
    },
  })

  // The price must exceed the rewards plus the platform's share. At a price of 100, rewards of 50,
  // 30 and 18 take 99.3 and pass; with 19 as the last they take 100.3 and fail. A reward that is
  // no number gives Infinity, so it fails at any price.
  const checksOf = (now: typeof blank): Check[] => [
    [now.HeadImg, '请上传产品主图'],
    [now.ProductName, '产品名称必填'],
    [$_isPriceNumber(now.Price), '销售价格式错误'],
    [+now.Price > 0, '销售价必须大于 0'],
    [$_isPriceNumber(now.MarketPrice), '原价格式错误'],
    [+now.MarketPrice >= +now.Price, '原价不能小于销售价'],
    [+now.inventory > 0, '库存必须大于 0'],
    [period.value.leave, '请选择销售时间'],
    [ImageList.value.length, '请添加产品图片'],
    [now.ProductDescription, '请填写产品描述'],
    [now.RefundNote, '请填写退改说明'],
    [+now.Price > deductions(now, +now.Price), '销售价格必须大于,直邀奖、间接奖、次接奖返佣加上销售价格*0.013'],
    [+now.MinNum >= 1, '最低购买份数不能小于 1 份'],
    mostCheck(now.MinNum, now.MaxNum),
  ]

  async function send() {
    // Must run before the fields are spread below, because it may write a newer inventory into the
    // form. A failure is returned in place of the save's outcome, and a new product skips the
    // step.
    const refusal = id && (await stock.renew(form.value))
    if (refusal) return refusal
    const [opens, closes] = hours.value
    return $post('Fun/AddFunProduct', {
      ...form.value,
      fun_product_id,
      floor_price: '0',
      OpeningTime: opens,
      ClosingTime: closes === '24:00' ? '23:30' : closes,
      Class: type,
      ImageList: ImageList.value,
      start_date: $_formatTime(period.value.come!),
      end_date: $_formatTime(period.value.leave!),
    })
  }

  return { form, hours, period, ImageList, prices, storedPeriod, product, checks: () => checksOf(form.value), send }
}
