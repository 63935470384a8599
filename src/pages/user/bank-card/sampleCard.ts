/** Travellers have no bank channel yet: its pages show this card, call no service, and nothing links to them. */
export const sampleCard = { bank: '招商银行', lastDigits: '8866' }
