const LONGEST = 7

/** The amount after a key: a digit, "." or "back". It stays the text that was typed. */
export function afterKey(amount: string, key: string) {
  if (key === 'back') return amount.slice(0, -1)
  if (key === '.') return amount.includes('.') || amount.length >= LONGEST - 1 ? amount : `${amount || '0'}.`
  return amount.length >= LONGEST || (amount === '0' && key === '0') ? amount : amount + key
}
