/*
 * Chooses a row, swaps the list in its ref and checks which index useChosen then gives.
 */
import { expect, test } from 'vitest'
import { shallowRef } from 'vue'
import { useChosen } from './chosen'

const [a, b, c] = ['a', 'b', 'c'].map(Id => ({ Id })) as [Row, Row, Row]
type Row = { Id?: string }

// The first case puts copies in the list, so only the id can find b again. Rows without ids are
// told apart by identity alone.
test.each([
  ['one before it has gone', [a, b, c], 1, [{ ...b }, { ...c }], 0],
  ['it has gone itself', [a, b, c], 2, [a, b], 0],
  ['the list is as it was, without ids', [{}, {}], 1, undefined, 1],
  ['none was chosen', [a, b], undefined, [b], 0],
])('where the chosen row stands when %s', (_, before: Row[], at, after, now) => {
  const rows = shallowRef(before)
  const current = useChosen(() => rows.value, 'Id')
  if (at !== undefined) current.value = at
  if (after) rows.value = after
  expect(current.value).toBe(now)
})
