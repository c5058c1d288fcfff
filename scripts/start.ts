// Builds the browser app when its sources have changed, and serves it with the company's server on one port.
import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from '../server/createServer.ts';
import { listen } from '../server/listen.ts';
import { seed } from '../server/seed/company.ts';
import { app, build } from './build.ts';

/** Signs the tokens. It is kept, so that people stay signed in when the server starts again. */
function key() {
  const file = '.cache/sign-in-key';
  if (!existsSync(file)) {
    mkdirSync('.cache', { recursive: true });
    writeFileSync(file, randomBytes(32), { mode: 0o600 });
  }
  return readFileSync(file);
}

build();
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
