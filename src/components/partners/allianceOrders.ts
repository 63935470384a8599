import type { CountedPage } from '@/services/wallet'

/** How `usePagedList` reads the replies of `Meituan/`, which tell their number of pages. */
export const alliancePaging = <Row>() => ({
  rows: (reply: CountedPage<Row>) => reply.Data,
  isLast: ({ number, reply }: { number: number; reply: CountedPage<Row> }) => !(number < reply.Pages),
})
