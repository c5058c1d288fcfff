import type { Page } from 'playwright-core';

/** Reads codes as a code gun does, so many milliseconds apart. It doesn't wait for the page between its keys. */
export async function shoot(page: Page, codes: readonly string[], apart: number) {
  const gun = await page.context().newCDPSession(page);
  const start = Date.now();
  for (const [index, code] of codes.entries()) {
    await page.waitForTimeout(Math.max(0, start + index * apart - Date.now()));
    const keys = [...code.split('').map((key) => ({ key, text: key })), { key: 'Enter', text: '\r' }];
    await Promise.all(
      keys.flatMap((key) => [
        gun.send('Input.dispatchKeyEvent', { type: 'keyDown', ...key }),
        gun.send('Input.dispatchKeyEvent', { type: 'keyUp', ...key }),
      ]),
    );
  }
}
