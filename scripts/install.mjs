// Installs the packages when the lock file and what is installed differ. Runs on any Node, before the project's own is there.
import { execFileSync } from 'node:child_process';
import { closeSync, existsSync, mkdirSync, openSync, readFileSync, rmSync, statSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';

const root = new URL('../', import.meta.url);
const at = (path) => new URL(path, root);
const lock = at('.cache/installing');

/** npm writes its own lock last, so a difference also tells of an install that was broken off. */
function installed() {
  if (!existsSync(at('node_modules/.package-lock.json'))) return false;
  const wanted = JSON.parse(readFileSync(at('package-lock.json'), 'utf8')).packages;
  const present = JSON.parse(readFileSync(at('node_modules/.package-lock.json'), 'utf8')).packages;
  return Object.entries(wanted).every(
    ([path, { version, optional, peer }]) =>
      path === '' ||
      ((optional || peer) && !present[path]) ||
      (present[path]?.version === version && existsSync(at(path))),
  );
}

async function alone(work) {
  mkdirSync(at('.cache'), { recursive: true });
  for (;;) {
    try {
      closeSync(openSync(lock, 'wx'));
      break;
    } catch {
      const age = Date.now() - (statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? 0);
      if (age > 10 * 60_000) rmSync(lock, { force: true });
      else await setTimeout(500);
    }
  }
  try {
    work();
  } finally {
    rmSync(lock, { force: true });
  }
}

if (!installed()) {
  await alone(() => {
    if (installed()) return;
    console.log('Installing packages…');
    execFileSync('npm', ['ci', '--loglevel=error', '--ignore-scripts'], {
      cwd: root,
      stdio: ['ignore', 'inherit', 'inherit'],
      shell: process.platform === 'win32',
    });
  });
}
