import sortImports from '@ianvs/prettier-plugin-sort-imports'
import * as sortClasses from 'prettier-plugin-tailwindcss'

/** Both plugins bring a parser for .vue files, and only the last one would run. */
const vue = { ...(await sortClasses.parsers.vue()), preprocess: sortImports.parsers.vue.preprocess }

export default {
  semi: false,
  singleQuote: true,
  printWidth: 120,
  arrowParens: 'avoid',
  plugins: ['@ianvs/prettier-plugin-sort-imports', 'prettier-plugin-tailwindcss', { parsers: { vue } }],
  importOrder: ['<BUILTIN_MODULES>', '<THIRD_PARTY_MODULES>', '^@/', '^[.]'],
  importOrderTypeScriptVersion: '5.0.0',
  tailwindStylesheet: './src/styles/theme.css',
}
