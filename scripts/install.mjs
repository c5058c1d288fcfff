// Installs the packages when the lock file and what is installed differ. Runs on any Node, before the project's own is there.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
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

/** An install that was broken off leaves its lock behind. */
function isHeld() {
  try {
    return process.kill(Number(readFileSync(lock, 'utf8')), 0);
  } catch (error) {
    return error.code === 'EPERM';
  }
}

async function takeLock() {
  mkdirSync(at('.cache'), { recursive: true });
  for (;;) {
    try {
      return writeFileSync(lock, String(process.pid), { flag: 'wx' });
    } catch {
      if (isHeld()) await setTimeout(500);
      else rmSync(lock, { force: true });
    }
  }
}

async function install() {
  console.log('Installing packages…');
  const npm = spawn('npm', ['ci', '--loglevel=error', '--ignore-scripts'], {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  // It may outlive this process.
  writeFileSync(lock, String(npm.pid));
  const [code] = await once(npm, 'exit');
  process.exitCode = code ?? 1;
}

if (!installed()) {
  await takeLock();
  if (!installed()) await install();
  rmSync(lock, { force: true });
}
