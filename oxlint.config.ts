import { readdirSync } from 'node:fs';
import { defineConfig, type OxlintOverride } from 'oxlint';

/**
 * The rooms of App/, bottom first: code may only import from its own room and from those before it. What an area asks
 * of the server stands open to all that ask the server themselves.
 */
const rooms = [
  'Platform',
  'Theme',
  'Utilities',
  'Store',
  'Data',
  'Components',
  'Forms',
  'Scanning',
  'Screens',
  'Shell',
];

/**
 * Areas share what they ask the server, how a list is filtered, how a record looks and how a name leads to it; routes
 * lead to the screens. So a folder inside an area is its own, and so is every component whose name doesn't end in "Card"
 * or "Link".
 */
const otherScreens = {
  regex: `^(@/Screens/\\w+|(\\.\\./)+(${readdirSync('App/Screens').join('|')}))/(\\w+/|[A-Z]\\w*([^dk]|[^r]d|[^a]rd|[^C]ard|[^n]k|[^i]nk|[^L]ink)$)`,
  caseSensitive: true,
  message: 'This belongs to the screens of another area: go there by its route, or share a card.',
};

/** The rules below know a room by its whole path. */
const roundabout = {
  regex: `^(\\.\\./)+(${rooms.join('|')})/`,
  caseSensitive: true,
  message: 'Name another room from the top: @/Forms/…',
};

const importsGoDown = rooms.slice(0, -1).map(
  (room, level): OxlintOverride => ({
    files: [`App/${room}/**`],
    excludeFiles: ['**/*.test.*'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            {
              group: [
                ...rooms.slice(level + 1).map((above) => `@/${above}/**/*`),
                ...(room === 'Forms' || room === 'Scanning' ? ['!@/Screens/*/*ueries'] : []),
              ],
              message: `${room} stands below this room.`,
            },
            roundabout,
            ...(room === 'Screens' ? [otherScreens] : []),
          ],
        },
      ],
    },
  }),
);

export default defineConfig({
  plugins: ['typescript', 'import', 'react', 'oxc', 'unicorn'],
  ignorePatterns: ['node_modules', 'dist', '**/generated/**', '.expo', '.cache'],
  categories: { correctness: 'error' },
  options: { typeAware: true },
  rules: {
    eqeqeq: ['error', 'smart'],
    'no-console': ['error', { allow: ['warn', 'error'] }],
    'no-unused-vars': 'error',
    'react/exhaustive-deps': 'off',
    'react/react-in-jsx-scope': 'off',
    'import/no-cycle': 'error',
  },
  overrides: [
    { files: ['scripts/**', 'server/**', 'bench/**', 'e2e/**', 'checks/**'], rules: { 'no-console': 'off' } },
    {
      // What is missing must not be written as "合计 null 米".
      files: ['App/**'],
      excludeFiles: ['**/*.test.*', '**/testing.*', 'App/Images/**', 'App/Platform/**'],
      rules: {
        'typescript/restrict-template-expressions': [
          'error',
          {
            allowNullish: false,
            allowAny: true,
            allowArray: true,
            allowBoolean: true,
            allowNumber: true,
            allowRegExp: true,
          },
        ],
      },
    },
    ...importsGoDown,
  ],
});
