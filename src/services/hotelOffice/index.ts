export type HotelOfficeEndpoints = Record<never, never>
