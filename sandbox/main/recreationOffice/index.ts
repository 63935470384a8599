import type { Area } from '../../endpoint'
import { shopCounter } from './counter'
import { shopMoney } from './money'
import { shopProducts } from './products'
import { shopProfile } from './profile'

export const recreationOffice: Area = { handlers: [shopProfile, shopProducts, shopCounter, shopMoney] }
