import { chromium } from 'playwright-core';
import { chromium as installed } from '../scripts/chromium.ts';
import { createServer } from '../server/createServer.ts';
import { listen } from '../server/listen.ts';

/** Opens a page of the browser app in `pages/` by its path, with a company of its own. */
export async function openPage(path: string, server = createServer()) {
  const pages = await listen(server, { app: 'dist/bench' });
  const browser = await chromium.launch({ executablePath: installed() });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(pages.url + path);
  return {
    page,
    close: async () => {
      await browser.close();
      await pages.close();
    },
  };
}
