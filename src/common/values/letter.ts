/** The first character of each initial, in the order of pinyin. */
const FIRSTS = [...'吖八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨它穵夕丫帀']
const LETTERS = 'ABCDEFGHJKLMNOPQRSTWXYZ'

/** These are read otherwise in the names of cities than the collation has them. */
const IN_CITY_NAMES: Record<string, string> = { 重: 'C', 长: 'C', 厦: 'X', 亳: 'B' }

const pinyin = new Intl.Collator('zh-u-co-pinyin')

export const $letter = {
  /** The initial of one character, as a capital; "#" when it has none. */
  makePy(character: string) {
    if (/^[a-z]$/i.test(character)) return character.toUpperCase()
    if (!/^[\u4e00-\u9fa5]$/.test(character)) return '#'
    return (
      IN_CITY_NAMES[character] ?? LETTERS[FIRSTS.findLastIndex(first => pinyin.compare(first, character) <= 0)] ?? '#'
    )
  },
}
