/*
 * Sets the lint rules as one list, in which a later entry overrides an earlier one for the files
 * both match. The shared rule sets come first, then `prettier` switches off what would clash with
 * the formatter, and the project's own choices follow. The remaining entries cover certain
 * folders: they keep some newer functions and the browser's globals out, and limit which folders
 * may import from which.
 */
import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/**
 * Builds an entry that bars the files from importing out of the given folders, however many levels
 * up the path goes. Two such entries for one file would not add up, since the later replaces the
 * rule's options, so the file sets must stay apart.
 */
const mayNotImport = (files, ...folders) => ({
  files,
  ignores: ['**/*.test.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ group: folders.map(folder => `**/${folder}`), message: 'Imports flow downwards only.' }] },
    ],
  },
})

/**
 * An entry with nothing but `ignores` leaves those paths out for the whole list. Beside `files`,
 * it narrows that entry alone.
 */
export default ts.config(
  { ignores: ['**/dist', 'test-results', 'public'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  prettier,
  {
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      'no-undef': 'off', // the type check knows better
      'no-irregular-whitespace': ['error', { skipStrings: true, skipTemplates: true }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', ignoreRestSiblings: true }],
      'vue/multi-word-component-names': 'off', // a page is named by its route
      'vue/prop-name-casing': 'off', // props may carry the services' field names
      'vue/attribute-hyphenation': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
    },
  },
  {
    files: ['{src,native/src}/**'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-properties': [
        'error',
        ...['toReversed', 'toSorted', 'toSpliced', 'with'].map(property => ({
          property,
          message: 'Web views lack it before 110.',
        })),
        { object: 'AbortSignal', property: 'timeout', message: 'Some web views lack it: use `endAfter`.' },
      ],
    },
  },
  {
    files: ['src/{pages,components,common,store}/**'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...['window', 'document', 'fetch', 'localStorage', 'navigator', 'location', 'history'].map(name => ({
          name,
          message: 'Only src/platform and src/host touch the device.',
        })),
      ],
    },
  },
  mayNotImport(['src/{components,common,store}/**'], 'pages'),
  mayNotImport(['src/{services,host,platform}/**'], 'pages', 'components', 'common', 'store'),
)
