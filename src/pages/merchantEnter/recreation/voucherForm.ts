// What the voucher form holds, and the draft that a new voucher keeps on the phone.
import { reactive, watch } from 'vue'
import { isOneOf, rowsOf, textsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { showRefusal } from '@/common/page/messages'
import { backOr } from '@/common/page/openUrl'
import { useLoad } from '@/common/page/useLoad'
import { recreationRole, VOUCHER_DRAFT } from '@/common/session/backOffice'
import { $_formatTime, $_getDateStr, dayOf, isPast, toDate, type DayRecord } from '@/common/values/dates'
import { asTexts, text } from '@/common/values/text'
import type { DayRange } from '@/components/form/PeriodRow.vue'
import { storage } from '@/platform/storage'
import { hoursOf, hourText } from './productRules'
import { useStock } from './stock'

const choices: { reward: '1' | '2'; ProductStatus: '0' | '1' } = { reward: '1', ProductStatus: '0' }
/**
 * These names belong to the form and its draft. The service calls many of them otherwise, so a new
 * field needs its place in both `done` and `send` below.
 */
const blank = {
  ProductName: '',
  MarketPrice: '',
  Price: '',
  MinNum: '',
  MaxNum: '',
  inventory: '',
  Telephone: '',
  first_cash: '',
  second_cash: '',
  third_cash: '',
  Describe: '',
  ProductDescription: '',
  mainImg: '',
  ...choices,
}

/**
 * Each part may be absent. `confirmMulti` holds the opening hour and the closing hour less one, so
 * 09:00 to 22:00 is kept as [9, 21].
 */
type Draft = Partial<
  typeof blank &
    Record<'come' | 'leave' | 'newCome' | 'newLeave', DayRecord> & { image: string[]; confirmMulti: [number, number] }
>

/** A day that has passed stays unset, so that no check compares it. */
const dayAhead = (moment = '') => (+toDate(text`${moment}`) > Date.now() ? dayOf(moment) : undefined)

/** One that is over stays as it was: saved as today, it would begin anew. */
function storedPeriod(from: string | undefined, to: string): DayRange {
  // A period still under way keeps its last day but loses a first day that has passed, so it is
  // shown and saved as beginning today. One that is over keeps both, with the last day standing in
  // for a missing first.
  const isOver = +toDate(text`${to}`) <= Date.now()
  return isOver ? { come: dayOf(from || to), leave: dayOf(to) } : { come: dayAhead(from), leave: dayAhead(to) }
}

/** A drafted period that is over is asked for again. */
const stillAhead = (come?: DayRecord, leave?: DayRecord): DayRange => (leave && isPast(leave) ? {} : { come, leave })

/** An unset day shows, and is saved, as today. */
const dayText = (day?: DayRecord) => $_formatTime(day ?? $_getDateStr())

export const periodText = ({ come, leave }: DayRange) => `${dayText(come)}到${dayText(leave)}`

/** `listedState` is the product list's, for a reply that does not tell. */
export function useVoucherForm(id: string | undefined, listedState = '0') {
  // Only a new voucher starts from the draft. With an `id` the form is blank until the stored
  // record arrives.
  const draft = (!id && storage.get<Draft>(VOUCHER_DRAFT)) || {}
  const [opens, closes] = Array.isArray(draft.confirmMulti) ? draft.confirmMulti : []
  const form = reactive({
    texts: asTexts(blank, draft),
    image: textsOf(draft.image),
    sale: stillAhead(draft.come, draft.leave),
    valid: stillAhead(draft.newCome, draft.newLeave),
    hours: hoursOf(hourText(opens!), hourText(closes! + 1)),
  })

  // Starts after the form is built, so restoring a draft does not write it back. Watching a
  // reactive object goes deep: a change to a single text or day is enough to run it.
  const stopDrafting = watch(
    form,
    ({ texts, image, sale, valid, hours }) => {
      // Editing a stored voucher must not overwrite the draft of a new one. The closing hour is
      // lowered by one here and raised again when the draft is read: '22:00' is kept as 21, then
      // gives 22 again.
      if (!id)
        storage.set(VOUCHER_DRAFT, {
          ...texts,
          image,
          ...sale,
          newCome: valid.come,
          newLeave: valid.leave,
          validTime: sale.leave && periodText(sale),
          newValidTime: valid.leave && periodText(valid),
          confirmMulti: [parseInt(hours[0]), parseInt(hours[1]) - 1],
        })
    },
    // The last field is read as the page closes.
    { flush: 'sync' },
  )

  // The `id!` holds because a new voucher neither loads at the start nor renews its stock.
  const ask = () => $post('Presell/PmInfo', { pk_id: id! })
  const stock = useStock(ask, reply => rowsOf(reply)[0]?.Inventory)
  const stored = useLoad(ask, {
    lazy: !id,
    read: reply => rowsOf(reply)[0],
    done(one) {
      // The reply is spread first so that the renamed fields after it win. The voucher counts as
      // on sale when either the reply's `State` or the list's is 1.
      form.texts = asTexts(blank, {
        ...one,
        ProductName: one.Product,
        MarketPrice: one.OriginalPrice,
        MinNum: one.MinBuy,
        MaxNum: one.MaxBuy,
        inventory: one.Inventory,
        mainImg: one.HeadImg,
        reward: one.Type,
        first_cash: one.FirstPrice,
        second_cash: one.SecondPrice,
        third_cash: one.ThirdPrice,
        ProductStatus: [one.State, listedState].some(state => isOneOf(state, 1)) ? '1' : '0',
      })
      // Has to follow the new texts: it remembers this inventory, and `renew` asks for a fresh one
      // only if the field still holds the same text.
      stock.filled(form.texts)
      form.image = textsOf(text`${one.ImgList}`.split(','))
      form.sale = storedPeriod(one.SaleTime, one.SaleEndTime)
      form.valid = storedPeriod(one.ValidStartTime, one.ValidEndTime)
      form.hours = hoursOf(one.StartTime, one.EndTime)
    },
    // Leaves the page only after the message has been shown, as there is no record to edit.
    failed: failure => showRefusal(failure).then(() => backOr(recreationRole.home)),
  })

  async function send() {
    const { texts, image, sale, valid, hours } = form
    // `renew` writes into the same `texts` that the request below reads, so it has to finish
    // first. If the user typed another stock, that one goes out unchanged.
    const refusal = id && (await stock.renew(texts))
    if (refusal) return refusal
    // The last day counts to its final second. The first day is sent without a time.
    const endOf = (day?: DayRecord) => `${dayText(day)} 23:59:59`
    const outcome = await $post('Presell/AddPresell', {
      Product: texts.ProductName,
      HeadImg: texts.mainImg,
      OriginalPrice: texts.MarketPrice,
      Price: texts.Price,
      Type: texts.reward,
      FirstPrice: texts.first_cash,
      SecondPrice: texts.second_cash,
      ThirdPrice: texts.third_cash,
      MinBuy: texts.MinNum,
      MaxBuy: texts.MaxNum,
      Inventory: texts.inventory,
      ImgList: image.join(),
      SaleTime: dayText(sale.come),
      SaleEndTime: endOf(sale.leave),
      StartTime: hours[0],
      EndTime: hours[1],
      ValidStartTime: dayText(valid.come),
      ValidEndTime: endOf(valid.leave),
      Refund: 1,
      Telephone: texts.Telephone,
      ProductDescription: texts.ProductDescription,
      Describe: texts.Describe,
      pk_id: id || 0,
      State: texts.ProductStatus,
    })
    // The watcher is stopped before the draft is removed, or a later change to the form would
    // store it again. After a failed save both stay, so nothing typed is lost.
    if (outcome.ok && !id) {
      stopDrafting()
      storage.remove(VOUCHER_DRAFT)
    }
    return outcome
  }

  return { form, stored, send }
}
