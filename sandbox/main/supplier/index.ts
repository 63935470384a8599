/*
 * Gathers the supplier handler tables and the two resource tables into one exported area, adding
 * no logic of its own.
 */
import type { Area } from '../../endpoint'
import { demoMerchant, demoMerchantResources } from './demoMerchant'
import { supplierGoods } from './goods'
import { supplierHotels } from './hotels'
import { supplierOffice } from './office'
import { payLinkResources, payLinks } from './payLinks'
import { supplierWallet } from './wallet'

export const supplier: Area = {
  handlers: [supplierOffice, supplierHotels, supplierGoods, supplierWallet, payLinks, demoMerchant],
  resources: [payLinkResources, demoMerchantResources],
}
