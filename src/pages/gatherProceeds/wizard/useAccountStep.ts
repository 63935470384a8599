import { computed, ref } from 'vue'
import { $proceeds } from '@/common/calls/proceeds'
import { rowsOf, sameId } from '@/common/calls/reply'
import { submitOnce } from '@/common/page/forms'
import { $_showToast } from '@/common/page/messages'
import { useLoad } from '@/common/page/useLoad'
import { text } from '@/common/values/text'
import { redirectTo } from '@/host'
import type { OcrResult } from '@/services/onboarding'
import type { PaymentCodeDictItem } from '@/services/proceeds/call'
import { useDictionary } from '../dictionary'
import { fillRecognised, pictureAddresses, regionNames, savedFields } from './fields'
import { useSavedRecord, type Filing } from './filing'
import {
  blankSettlement,
  dropOtherType,
  isCorporate,
  recognisedBank,
  settlementChecks,
  settlementPictures,
} from './settlement'

/** Loads and saves the settlement account, and keeps its bank and branch in step. */
export function useAccountStep(filing: Filing) {
  const { kind } = filing
  const licensed = kind === 2
  const form = ref(blankSettlement(kind))
  const area = ref<string[]>([])

  const accountTypes = useDictionary('getAccountType', '获取账号类型失败')
  const documentTypes = useDictionary('getCredentialsType', '获取证件类型失败')
  const banks = useDictionary('getBank', '获取归属银行失败')
  const accountType = computed(() => (licensed ? accountTypes.listed(form.value.account_type) : undefined))

  /** The code of a branch that was chosen from the list. It goes with its name; one that was typed stays. */
  let listedCode = ''
  const branches = useLoad(
    () => $proceeds('system/getBankCode', { bank: form.value.bank_name, city: area.value[1] ?? '' }),
    {
      lazy: true,
      read: rowsOf,
      done(rows) {
        // A saved one may be of either kind.
        const { bank_branch, bank_code } = form.value
        if (rows.some(row => row.name === bank_branch && sameId(row.id, bank_code))) listedCode = bank_code
      },
      failed: () => $_showToast('获取支行列表失败'),
    },
  )
  const hasBankAndArea = computed(() => !!form.value.bank_name && area.value.length > 0)
  const findBranches = () => licensed && hasBankAndArea.value && branches.restart()

  /** The bank to which the branch belongs. It outlasts typing, which empties `bank_id`. */
  let formerBank = ''

  function chooseBank(bank?: PaymentCodeDictItem) {
    const isNew = !sameId(bank?.id, form.value.bank_id)
    form.value.bank_id = text`${bank?.id}`
    if (!bank) return
    form.value.bank_name = bank.name
    if (licensed && formerBank && !sameId(bank.id, formerBank))
      Object.assign(form.value, { bank_branch: '', bank_code: '' })
    formerBank = form.value.bank_id
    if (isNew) void findBranches()
  }

  function chooseBranch(branch?: PaymentCodeDictItem) {
    if (branch) form.value.bank_code = listedCode = text`${branch.id}`
    else if (form.value.bank_code === listedCode) form.value.bank_code = ''
  }

  function takeCard({ bank_card_number, bank_name = '' }: OcrResult) {
    const former = form.value.bank_no.slice(0, 6)
    fillRecognised(form.value, { bank_no: bank_card_number })
    const bank = recognisedBank(banks.rows, bank_name, kind)
    if (bank) return chooseBank(bank)
    // The first six digits are the bank's own. A card may name it at greater length than the list.
    if (form.value.bank_no.startsWith(former) || bank_name.includes(form.value.bank_name)) return
    Object.assign(form.value, { bank_name: '', bank_id: '' })
    $_showToast('请选择归属银行')
  }

  const saved = useSavedRecord(filing, 'system/getAccount', banks, record => {
    const fields = savedFields(record, name => name === 'account_type' || name === 'credentials_type')
    Object.assign(form.value, fields, { settle_type: fields.settle_type || 'D1' })
    area.value = regionNames(fields.region)
    formerBank = form.value.bank_id
    form.value.bank_name = banks.rows.find(bank => sameId(bank.id, formerBank))?.name ?? form.value.bank_name
    void findBranches()
  })

  const filled = () => ({
    ...form.value,
    ...pictureAddresses(form.value, settlementPictures(kind)),
    ...(licensed && { account_type: text`${accountType.value}` }),
    credentials_type: isCorporate(accountType.value) ? '' : text`${documentTypes.listed(form.value.credentials_type)}`,
  })

  const submit = submitOnce({
    checks() {
      dropOtherType(form.value, accountType.value)
      return settlementChecks(kind, filled())
    },
    indicator: '提交中',
    send: () => $proceeds('userinfo/account', { ...filled(), ...filing.actor }),
    done: () => redirectTo('/pages/gatherProceeds/partnership/submitSuccess'),
  })

  return {
    form,
    area,
    licensed,
    accountTypes,
    documentTypes,
    banks,
    accountType,
    branches,
    hasBankAndArea,
    findBranches,
    chooseBank,
    chooseBranch,
    takeCard,
    saved,
    submit,
  }
}
