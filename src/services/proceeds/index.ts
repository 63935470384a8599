export type ProceedsEndpoints = Record<never, never>
