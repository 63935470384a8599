export type OnboardingEndpoints = Record<never, never>
