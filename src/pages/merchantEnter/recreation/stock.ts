import { failedWith, type Outcome } from '@/common/calls/reply'
import { text } from '@/common/values/text'

interface Stocked {
  inventory: string
}

/**
 * Travellers go on buying while a product's form is open. A stock that was left as it was read goes out as it is now, also
 * when the page is left meanwhile.
 */
export function useStock<Reply>(ask: () => Promise<Outcome<Reply>>, stockOf: (reply: Reply) => unknown) {
  let left: string | undefined
  return {
    /** For a form that was just filled. */
    filled: ({ inventory }: Stocked) => void (left = inventory),
    /** Gives a failure when it cannot go out. */
    async renew(form: Stocked) {
      if (form.inventory !== left) return undefined
      const now = await ask()
      if (!now.ok) return now
      const stock = stockOf(now.data)
      if (stock == null) return failedWith()
      form.inventory = left = text`${stock}`
      return +left > 0 ? undefined : failedWith('库存必须大于 0')
    },
  }
}
