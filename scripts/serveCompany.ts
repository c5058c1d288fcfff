import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer } from '../server/createServer.ts';
import { listen } from '../server/listen.ts';
import { seed } from '../server/seed/company.ts';

/** Signs the tokens. It is kept, so that people stay signed in when the server starts again. */
function key() {
  const file = '.cache/sign-in-key';
  if (!existsSync(file)) {
    mkdirSync('.cache', { recursive: true });
    writeFileSync(file, randomBytes(32), { mode: 0o600 });
  }
  return readFileSync(file);
}

/** Puts a fresh company behind a port, and says how to sign in. `url` is where people open the app. */
export async function serveCompany(at: { port: number; app?: string; url?: string }) {
  const server = createServer({ seed, key: key() });
  server.company.sessions.sms = (mobile, code) => console.log(`SMS to ${mobile}: ${code}`);
  const { url } = await listen(server, at);
  const { mobile } = server.company.all('Employee')[0];
  console.log(`${at.url ?? url} — sign in with ${mobile}; the SMS code appears here.`);
}
