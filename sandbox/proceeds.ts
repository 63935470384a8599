import { Answer, type Call } from './endpoint'

/**
 * The payment-code service. No page signs in to it yet, so it knows no token, and answers every call as it answers
 * an unknown one: the login has ended, a shop's when a shop's token came along, else a partner's.
 */
export function proceedsService({ headers }: Call) {
  return new Answer({ StatusCode: 9, Message: '登录已失效，请重新登录', user_type: headers.mzftoken ? 1 : 2 })
}
