import { computed, reactive, ref, watch } from 'vue'
import { onChangedElsewhere } from '@/common/page/changes'
import type { Load } from '@/common/page/useLoad'
import { actionsOf, useOrderActions, type OrderAction } from './actions'

/** The buttons of an order's own page. They change what `order` holds; `gone` follows a deletion. */
export function useOrderPage<Row extends object, Order extends Row>(
  order: Load<Order>,
  all: OrderAction<Row>[],
  gone?: () => unknown,
) {
  const removed = ref(false)
  onChangedElsewhere(order.reload)
  watch(
    () => order.failed,
    // Read anew in vain, it may be gone, or in another state than it shows.
    failed => failed && (order.data = undefined),
  )
  const act = useOrderActions<Row>((_, effect) => {
    if (effect === 'reload') void order.reload()
    else if (effect !== 'remove') order.change({ ...order.data!, ...effect })
    else {
      removed.value = true
      gone?.()
    }
  })
  return reactive({
    actions: computed(() => (order.data && !removed.value ? actionsOf<Row>(all, order.data) : [])),
    busy: computed(() => act.busy),
    onAct: (action: OrderAction<Row>) => act(action, order.data!),
  })
}
