/*
 * Takes in new suppliers and serves their home page, profile and password change. callingSupplier
 * resolves a signed-in request to a login account and a supplier record, which are separate
 * objects: payouts and passwords go by the account, name and avatar by the record. The money
 * figures are put together from payouts, the wallet's earnings and goods income.
 */
import type { SupplierApplication } from '../../../src/services/supplier/office'
import { articles } from '../../data/goods'
import { done, refuse, totalAmount, type Handlers } from '../../endpoint'
import { changePassword, issueOfficeToken, manager } from '../../offices'
import { bindPayoutAccount, payoutBalance, payoutsOf } from '../../payouts'
import { World } from '../../world'
import { applyToJoin, joinStatus } from '../office/joining'
import { callingSupplier, suppliers } from './accounts'
import { goodsIncome } from './goods'
import { cardFields, supplierEarned } from './wallet'

/**
 * The payout card is bound under the same id as the new record, and callingSupplier matches a
 * login's owns against that id, so all three must agree.
 */
function openSupplier(world: World, { Proposer, BankName, BankAccountName, BankAccount }: SupplierApplication) {
  const id = world.nextId()
  suppliers(world).push({ id, name: Proposer, avatar: '', carriedOver: 0, wallet: false })
  bindPayoutAccount(world, { role: 'supplier', owns: id }, 'card', {
    name: BankAccountName,
    number: BankAccount,
    bank: BankName,
  })
  return id
}

const AGREEMENT = `<h3>供应商入驻协议</h3>
<p>一、供应商保证所供商品与客房来源合法，描述真实，并按订单及时发货或接待。</p>
<p>二、每笔销售的平台费用为售价的 1.25%，各级推荐奖励从售价中支出。</p>
<p>三、订单完成后收益计入可提现金额；提现时由平台代扣税费。</p>
<p>四、任何一方提前三十日书面通知，即可终止本协议；已生成的订单仍须履行。</p>`

export const supplierOffice: Handlers = {
  'Supplier/Agreement': () => AGREEMENT,

  'Supplier/join': (fields, { world }) => {
    const { Proposer: title, Mobile: mobile, Password: password, BankAccount, BankAccountName } = fields
    if (!/^\d{9,19}$/.test(BankAccount) || !BankAccountName.trim()) refuse('收款人或银行卡号不正确')
    // Handed on uncalled, so this handler creates no supplier itself; the bank details stay in the
    // closure until it runs.
    const open = () => openSupplier(world, fields)
    return applyToJoin(world, fields.MobileCode, { role: 'supplier', mobile, password, title, open })
  },

  'Supplier/JoinStatus': ({ Mobile }, { world }) => joinStatus(world, 'supplier', Mobile),

  'Supplier/Index': (_, call) => {
    const { world } = call
    const { account, supplier } = callingSupplier(call)
    const paid = payoutsOf(world, account).filter(payout => payout.state === 'paid')
    return {
      ID: supplier.id,
      Name: supplier.name,
      AvatarUrl: supplier.avatar,
      CashAmount: payoutBalance(world, account, supplierEarned(call)),
      TotalAmount: totalAmount(paid),
      WaitAmount: goodsIncome(world, supplier.id, false),
    }
  },

  'Supplier/Info': ({ Active, Name }, call) => {
    const { account, supplier } = callingSupplier(call)
    if (Active !== '1') return { ...cardFields(call), Name: supplier.name, Mobile: account.mobile }
    supplier.name = Name.trim() || refuse('供应商名称不能为空')
    // Articles carry their shop's name with them, so a rename has to reach them too. The shop
    // object is replaced, not edited, which leaves other holders of the old one unchanged.
    for (const article of articles(call.world))
      if (article.shop.id === supplier.id) article.shop = { ...article.shop, name: supplier.name }
    return done('保存成功', { ManageToken: issueOfficeToken(call.world, account) })
  },

  'Supplier/ChangePassword': ({ OldPassword, NewPassword }, call) =>
    changePassword(manager(call, 'supplier'), OldPassword, NewPassword),
}
