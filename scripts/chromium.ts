/*
 * Finds the path of an installed Chromium or Chrome by trying known names in known folders, and
 * throws if there is none even after the attempt to install one.
 */
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome.exe'];
const folders = [
  ...(process.env.PATH ?? '').split(delimiter),
  '/usr/bin',
  '/Applications/Google Chrome.app/Contents/MacOS',
  'C:\\Program Files\\Google\\Chrome\\Application',
];

/**
 * CHROMIUM comes first and so beats whatever is on the PATH; if no such file exists, the search
 * goes on.
 */
const find = () =>
  [
    process.env.CHROMIUM,
    ...folders.flatMap((folder) => [...names, 'Google Chrome'].map((name) => `${folder}/${name}`)),
  ].find((path) => path && existsSync(path));

/** The browser in which the journeys run. Root on Debian gets one, with the font for Chinese; others are told. */
export function chromium() {
  if (!find() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    // A command that fails throws, so a broken update stops before the install.
    const aptGet = (...args: string[]) =>
      execFileSync('apt-get', ['-qq', ...args], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      });
    aptGet('update');
    aptGet('install', '-y', 'chromium', 'fonts-noto-cjk');
  }
  // Searches again, as the install may just have added one.
  const path = find();
  if (!path)
    throw new Error(
      'The journeys need Chromium or Chrome: install one, or name it in the variable CHROMIUM.',
    );
  return path;
}
