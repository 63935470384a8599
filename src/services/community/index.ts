export type CommunityEndpoints = Record<never, never>
