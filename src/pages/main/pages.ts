/**
 * Maps each page's path to a function that imports it on demand.
 */
export default import.meta.glob(['./**/*.vue', '!**/components/**', '!./team-meeting/**'])
