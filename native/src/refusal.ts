/** Gives nothing in place of a plugin's error when the user only backed out, or asked anew. The plugins share no code for that. */
export function unlessCancelled(error: unknown) {
  const { code, message } = Object(error) as { code?: string; message?: string }
  if (code === 'OS-PLUG-BARC-0006' || /cancel|superseded/i.test(message ?? '')) return undefined
  throw error
}

export function unavailable(reason: string): never {
  throw new Error(reason)
}
