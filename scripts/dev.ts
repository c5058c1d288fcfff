// Shows an edit in the open browser at once: Metro serves the app, and hands on what is asked of the company's server.
// That runs in a process of its own, which starts again when its code or the contract changes.
import { type ChildProcess, execFile, spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { createServer } from 'node:net';
import { join } from 'node:path';
import { serveCompany } from './serveCompany.ts';

const wanted = Number(process.env.PORT || 8080);
const url = `http://localhost:${wanted}`;

if (process.env.COMPANY_PORT) await serveCompany({ port: Number(process.env.COMPANY_PORT), url });
else await start();

/** Resolves with the port if it is free; 0 finds one. */
async function free(port: number) {
  const probe = createServer().listen(port, '127.0.0.1');
  await once(probe, 'listening');
  const found = (probe.address() as { port: number }).port;
  await new Promise((done) => probe.close(done));
  return found;
}

async function start() {
  try {
    await free(wanted);
  } catch {
    console.error(`Port ${wanted} is taken: choose another one with PORT=8081 npm run dev`);
    process.exitCode = 1;
    return;
  }
  const env = { ...process.env, COMPANY_PORT: String(await free(0)) };

  let company: ChildProcess | undefined;
  async function openCompany() {
    // The former one leaves the port first.
    if (company?.kill()) await once(company, 'exit');
    company = spawn(process.execPath, ['scripts/dev.ts'], { env, stdio: 'inherit' });
  }
  const generate = () =>
    new Promise<void>((done) => {
      execFile(process.execPath, ['scripts/generate.ts'], (error, _, complaint) => {
        console.log(error ? complaint : 'The types of the queries are up to date.');
        done();
      });
    });
  const typed = generate();
  // In a fresh clone a page that is opened before there are types would stay blank.
  if (!existsSync('App/Data/generated')) await typed;
  let last = typed.then(openCompany);
  const next = (job: () => Promise<void>) => {
    last = last.then(job);
  };
  afterEdit('schema', () => next(() => generate().then(openCompany)));
  afterEdit('server', () => next(openCompany));
  afterEdit('App', () => next(generate), asks);

  const metro = spawn('expo', ['start', '--localhost', '--port', String(wanted)], {
    env: {
      ...env,
      // `CI` makes Metro look at each file only once.
      CI: undefined,
      // Settings made for phones would lead the browser to the company's real server.
      EXPO_NO_DOTENV: '1',
      EXPO_NO_TYPESCRIPT_SETUP: '1',
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
    },
    stdio: ['ignore', 'pipe', 'inherit'],
    shell: process.platform === 'win32',
  });
  metro.stdout.pipe(process.stdout);
  const end = () => {
    company?.kill();
    metro.kill();
    process.exit();
  };
  metro.once('exit', end);
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, end);
}

/** Looks once a second: Node's own watching of folders misses files that an editor replaces. */
function afterEdit(folder: string, step: () => void, matters = (_file: string) => true) {
  let known = times(folder);
  setInterval(() => {
    const now = times(folder);
    const edited = [...known.keys(), ...now.keys()].filter((file) => known.get(file) !== now.get(file));
    known = now;
    if (edited.some(matters)) step();
  }, 1000);
}

/** When each file in a folder was last written. */
function times(folder: string) {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file));
  const sources = files.filter((file) => /\.(tsx?|graphql)$/.test(file) && !/\.test\.|generated/.test(file));
  return new Map(sources.map((file) => [file, statSync(file, { throwIfNoEntry: false })?.mtimeMs]));
}

/** Whether a file declares queries. One that is gone may have done so. */
function asks(file: string) {
  return !existsSync(file) || /\bgraphql\(/.test(readFileSync(file, 'utf8'));
}
