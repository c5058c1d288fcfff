// Prints how the app's speed compares with what it is held to, both measured in this run.
//   npm run bench            all cases
//   npm run bench -- start   those whose name begins so
import { execFileSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { build } from '../scripts/build.ts';
import type { Case } from './measure.ts';

const [wanted = ''] = process.argv.slice(2);

build();
execFileSync('expo', ['export', '--platform', 'web', '--output-dir', '../../dist/bench'], {
  cwd: 'bench/pages',
  stdio: ['ignore', 'ignore', 'inherit'],
  env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  shell: process.platform === 'win32',
});

for (const file of readdirSync('bench/cases').sort()) {
  if (!file.startsWith(wanted)) continue;
  const { run } = (await import(`./cases/${file}`)) as { run: Case };
  for (const { name, value, limit } of await run()) {
    const fits = value <= limit;
    if (!fits) process.exitCode = 1;
    console.log(`${name}: ${Number(value.toFixed(2))} (at most ${limit})${fits ? '' : '  ← too much'}`);
  }
}
process.exit();
