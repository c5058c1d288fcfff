// Bundles the app for both phone systems, as the stores' builds do.
import { execFileSync } from 'node:child_process';
import './generate.ts';

for (const platform of ['android', 'ios'])
  execFileSync(
    'expo',
    ['export', '--platform', platform, '--no-bytecode', '--output-dir', `dist/${platform}`],
    {
      stdio: 'inherit',
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
      shell: process.platform === 'win32',
    },
  );
