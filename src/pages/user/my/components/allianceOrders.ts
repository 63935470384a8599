import type { AllianceOrderPage } from '@/services/wallet'

/** How `usePagedList` reads the pages of `Meituan/MemberOrders`. */
export const alliancePaging = {
  rows: (reply: AllianceOrderPage) => reply.Data,
  isLast: ({ number, reply }: { number: number; reply: AllianceOrderPage }) => !(number < reply.Pages),
}
