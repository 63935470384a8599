import { rowsOf } from '@/common/calls/reply'
import { $post } from '@/common/calls/request'
import { shieldRows } from '@/common/page/shieldRows'
import { useLoad } from '@/common/page/useLoad'
import { onShow } from '@/host'

/** The traveller's addresses, loaded on each show: a list that lay below a form would offer the old one. */
export function useAddresses() {
  const addresses = shieldRows(
    useLoad(() => $post('ManageUser/ReceivingAddressList'), {
      lazy: true,
      read: reply => rowsOf(reply.AddressList),
    }),
  )
  onShow(addresses.reload)
  return addresses
}
