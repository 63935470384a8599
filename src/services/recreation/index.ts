/*
 * Merges the area's three endpoint maps into one.
 */
import type { RecreationOrderEndpoints } from './orders'
import type { PresellEndpoints } from './presell'
import type { VenueEndpoints } from './venues'

/**
 * A path declared in two maps must satisfy both.
 */
export type RecreationEndpoints = VenueEndpoints & PresellEndpoints & RecreationOrderEndpoints
