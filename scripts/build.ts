import { execFileSync } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';

/** Where the browser app is built to. */
export const app = 'dist/web';

const sources = [
  'App',
  'schema',
  'public',
  'app.config.ts',
  'babel.config.cjs',
  'metro.config.cjs',
  'package-lock.json',
];

/** Folders count, too: they change when a file in them goes. */
function newest(path: string): number {
  const stats = statSync(path, { throwIfNoEntry: false });
  if (!stats) return 0;
  const inside = stats.isDirectory() ? readdirSync(path).map((name) => newest(`${path}/${name}`)) : [];
  return Math.max(stats.mtimeMs, ...inside);
}

/** Builds the browser app when its sources have changed. */
export function build() {
  const built = statSync(`${app}/index.html`, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (built > Math.max(...sources.map(newest))) return;
  console.log('Building the browser app…');
  execFileSync(process.execPath, ['scripts/generate.ts'], { stdio: 'inherit' });
  execFileSync('expo', ['export', '--platform', 'web', '--output-dir', app], {
    stdio: ['ignore', 'ignore', 'inherit'],
    // Settings made for phones would lead journeys, and people who try the app out, to the company's real server.
    env: { ...process.env, EXPO_NO_DOTENV: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    shell: process.platform === 'win32',
  });
}
