import type { Acknowledged, Id } from '../envelope'
import type { MallEndpoints } from './mall'

interface GoodsOrderBase {
  OrderNo: string
  /** 0 unpaid, 1 to ship, 2 shipped, 3 delivered, 4 receipt confirmed, 5 to 8 refund asked, made, failed, refused. */
  status: number | string
  ProductName: string
  Num: number
  TotalAmount: number
}

export interface GoodsOrder extends GoodsOrderBase {
  Id: Id
  Img: string
  /** 0 while no invoice is asked for. */
  invoiced: number | string
  supplierId: Id
}

export interface GoodsSupplierGroup {
  SupplierName: string
  /** `price` is for one. */
  ProductList: { img: string; ProductName: string; pro_number: number; price: number }[]
}

export interface GoodsOrderDetail extends GoodsOrderBase {
  /** The state in words: "未支付" while it is unpaid. */
  Status: string
  SupplierGroups: GoodsSupplierGroup[]
  UserName: string
  UserMobile: string
  address: string
  date_creation: string
}

export interface GoodsEndpoints extends MallEndpoints {
  /** `type`: "0" and "5" all, "1" unpaid, "2" to ship, "3" shipped, "4" refunds. */
  'ManageUser/MallOrderList': {
    form: { type: string; Page: number; PageSize: number }
    reply: { mallOrders: GoodsOrder[] }
  }
  'ManageUser/ElseOrderDetail': { form: { orderid: Id }; reply: GoodsOrderDetail }
  'ManageUser/CancelPOrder': { form: { orderno: string }; reply: Acknowledged }
  'Porder/ConfirmReceipt': { form: { orderid: Id }; reply: Acknowledged }
  /** `status` 1 is paid. */
  POrderStatus: { form: { order_no: string }; reply: { status: number | string } }
}
