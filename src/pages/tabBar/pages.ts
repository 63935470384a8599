/**
 * Maps the path of each page to a function that imports it on demand, leaving out component
 * folders and the home page.
 */
export default import.meta.glob(['./**/*.vue', '!**/components/**', '!./home/index.vue'])
