// Builds the browser app when its sources have changed, and serves it with the company's server on one port.
import { execFileSync } from 'node:child_process';
import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from '../server/createServer.ts';
import { listen } from '../server/listen.ts';
import { seed } from '../server/seed/company.ts';

const app = 'dist/web';
const sources = ['App', 'public', 'app.config.ts', 'babel.config.cjs', 'package-lock.json', '.env'];

/** Folders count, too: they change when a file in them goes. */
function newest(path: string): number {
  const stats = statSync(path, { throwIfNoEntry: false });
  if (!stats) return 0;
  const inside = stats.isDirectory() ? readdirSync(path).map((name) => newest(`${path}/${name}`)) : [];
  return Math.max(stats.mtimeMs, ...inside);
}

async function build() {
  const built = statSync(`${app}/index.html`, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (built > Math.max(...sources.map(newest))) return;
  console.log('Building the browser app…');
  await import('./generate.ts');
  execFileSync('expo', ['export', '--platform', 'web', '--output-dir', app], {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    shell: process.platform === 'win32',
  });
}

/** Signs the tokens. It is kept, so that people stay signed in when the server starts again. */
function key() {
  const file = '.cache/sign-in-key';
  if (!existsSync(file)) {
    mkdirSync('.cache', { recursive: true });
    writeFileSync(file, randomBytes(32), { mode: 0o600 });
  }
  return readFileSync(file);
}

await build();
const server = createServer({ seed, key: key() });
server.company.sessions.sms = (mobile, code) => console.log(`SMS to ${mobile}: ${code}`);
const port = Number(process.env.PORT || 8080);
try {
  const { url } = await listen(server, { port, app });
  console.log(
    `${url} — sign in with ${server.company.all('Employee')[0].mobile}; the SMS code appears here.`,
  );
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken: choose another one with PORT=8081 npm start`);
  process.exitCode = 1;
}
