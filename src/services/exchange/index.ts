export interface PointsExchangeOrder {
  OrderNo: string
  /** 0 unused, 1 used. */
  IsUsed: number | string
  /** Both with a "T" between date and time. */
  StartDate: string
  ExpriationDate: string
  Number: number
  ImageUrl: string
  ShopName: string
  ShopTel: string
  ProductName: string
  /** Points for one. */
  Price: number
  UserName: string
  LinkTel: string
}

export interface ExchangeEndpoints {
  /** An empty `iState` asks for all. */
  'MembershipPointOrder/MembershipPointOrders': {
    form: { PageNumber: number; PageSize: number; iState: string }
    reply: { Data: PointsExchangeOrder[] }
  }
}
