import { reactive, ref, type Ref } from 'vue'
import { $proceeds } from '@/common/calls/proceeds'
import { submitOnce, type Check } from '@/common/page/forms'
import { toastAndLeave } from '@/common/page/messages'
import { text } from '@/common/values/text'
import { navigateBack, usePage } from '@/host'
import type { Dictionary } from '../dictionary'
import { pictureAddresses, regionNames, savedFields } from './fields'
import { useSavedRecord, type Filing } from './filing'

interface IdentityKind<Form> {
  blank: Form
  /** By the field that is chosen from each. */
  lists: { company_industry: Dictionary } & Record<string, Dictionary>
  pictures: Record<string, string>
  checks(form: Form): Check[]
}

/** Loads and saves the business data of either kind of shop. `next` goes on to the settlement account. */
export function useIdentityStep<Form extends Record<string, string>>(
  filing: Filing,
  next: () => void,
  { blank, lists, pictures, checks }: IdentityKind<Form>,
) {
  const page = usePage()
  const known = [...Object.keys(blank), 'region', 'reg_region']
  const form = ref(blank) as Ref<Form>
  const areas = reactive({ business: [] as string[], registration: [] as string[] })
  const isLast = filing.family === 'partner' && filing.named.length > 0

  const saved = useSavedRecord(filing, 'system/getIdentity', lists.company_industry, record => {
    // What the form does not know goes back as it came.
    const fields = savedFields(record, name => name === 'legal_credentials_type' || !known.includes(name))
    if (!fields.dealin_type) delete fields.dealin_type
    Object.assign(form.value, fields)
    Object.assign(areas, { business: regionNames(fields.region), registration: regionNames(fields.reg_region) })
  })

  function filled(): Form {
    const chosen = Object.entries(lists).map(([field, list]) => [field, text`${list.listed(form.value[field])}`])
    return { ...form.value, ...Object.fromEntries(chosen), ...pictureAddresses(form.value, pictures) }
  }

  const submit = submitOnce({
    checks: () => checks(filled()),
    indicator: '提交中',
    send: () =>
      $proceeds('userinfo/identity', {
        ...filled(),
        merchant_type: filing.kind,
        into_type: filing.kind === 2 ? 1 : undefined,
        ...filing.actor,
      }),
    done() {
      if (!isLast) return next()
      toastAndLeave(page, '保存成功', navigateBack)
    },
  })

  return { form, areas, saved, submit, button: isLast ? '保存' : '保存并下一步' }
}
