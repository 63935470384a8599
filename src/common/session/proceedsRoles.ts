/** The two logins of the payment-code service: the storage keys of token and account, and where each signs in. */
export const proceedsRoles = {
  shop: {
    user_type: 1,
    token: 'mzfToken',
    account: 'commercialInfo',
    login: '/pages/gatherProceeds/login/commercialLogin',
  },
  partner: { user_type: 2, token: 'azfToken', account: 'proceedsInfo', login: '/pages/gatherProceeds/login/login' },
} as const
