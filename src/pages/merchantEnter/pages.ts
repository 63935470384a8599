/**
 * Maps each page's path to a function that imports it on demand. The last pattern leaves out four
 * folders by exact name, so a sibling such as `hotel-withdrawals` is still taken in.
 */
export default import.meta.glob(['./**/*.vue', '!**/components/**', '!./{hotel,recreation,service,supplier}/**'])
