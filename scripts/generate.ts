// Checks every operation in App/ against schema/, and schema/ against the company's server; writes the operations' types.
import { existsSync, globSync, readFileSync, writeFileSync } from 'node:fs';
import { relative } from 'node:path';
import { generate } from '@graphql-codegen/cli';
import config from '../codegen.ts';
import { createServer } from '../server/createServer.ts';
import { giveUp } from './giveUp.ts';

try {
  await generate({ ...config, silent: true, errorsOnly: true }, true);
} catch (error) {
  giveUp(error);
}

// An operation may name a fragment whose module no screen has loaded yet: this tells where to find it.
const generated = 'App/Data/generated';
const loaders = globSync('App/**/*.{ts,tsx}', { exclude: ['**/*.test.*', `${generated}/**`] })
  .sort()
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/\bfragment (\w+) on \w+\s*\{/g)].map(
      ([, name]) =>
        `  ${name}: () => require('${relative(generated, file)
          .replace(/\.tsx?$/, '')
          .replaceAll('\\', '/')}'),\n`,
    ),
  );
const file = `${generated}/fragments.ts`;
const table = `export const loadFragment: Record<string, () => unknown> = {\n${loaders.join('')}};\n`;
// An untouched file spares the next start a build.
if (!existsSync(file) || readFileSync(file, 'utf8') !== table) writeFileSync(file, table);

try {
  createServer();
} catch (error) {
  giveUp(error);
}
