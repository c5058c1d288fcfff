import { spawnSync } from 'node:child_process';

/** What the tools of the project say about the whole tree, as cases of the suite. */
test.each([
  ['types', 'tsc', ['-p', '.']],
  ["the app's types, more strictly", 'tsc', ['-p', 'App']],
  ['lint', 'oxlint', []],
  ['format', 'biome', ['format', '.']],
])('%s', (_, tool, args) => {
  const { status, stdout, stderr } = spawnSync(tool, args, { encoding: 'utf8' });
  if (status !== 0) throw new Error(`${stdout}\n${stderr}`);
});
