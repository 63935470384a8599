export type AgentEndpoints = Record<never, never>
