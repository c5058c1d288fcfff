/*
 * Times how long the app takes to draw its Work screen against a page with next to nothing on it,
 * both opened in the signed-in browser context. It also counts requests that one start sends more
 * than once. Sign-in and some untimed visits have to come first, and the log is emptied just
 * before the visit whose requests are counted.
 */
import { openApp, signIn } from '../../e2e/openApp.ts';
import { createServer } from '../../server/createServer.ts';
import { listen } from '../../server/listen.ts';
import { type Case, ratio } from '../measure.ts';

export const run: Case = async () => {
  const app = await openApp();
  const { context, company, hooks } = app;
  await signIn(app);
  for (const splash of company.all('SplashScreen')) company.void('SplashScreen', splash.id);
  const pages = await listen(createServer(), { app: 'dist/bench' });

  /** The time from the request for a page until `text` is drawn. */
  async function opened(url: string, text: string, rest = 0) {
    const page = await context.newPage();
    // Goes on as soon as the navigation is committed, so the wait for the text begins while the
    // page still loads. `performance.now()` counts from the start of the navigation, so the time
    // before the commit is included.
    await page.goto(url, { waitUntil: 'commit' });
    const time = await page.evaluate(async (awaited) => {
      while (!document.body?.innerText.includes(awaited)) await new Promise(requestAnimationFrame);
      return performance.now();
    }, text);
    // The time is already taken, so this rest adds nothing to it and merely leaves the page open
    // for late work.
    await page.waitForTimeout(rest);
    await page.close();
    return time;
  }
  const work = (rest?: number) => opened(app.url, '异常订单', rest);
  const emptyScreen = (rest?: number) => opened(`${pages.url}/emptyScreen`, '空', rest);

  // A phone holds the app compiled; the browser does after some visits.
  for (let visit = 0; visit < 3; visit += 1) {
    await work(1000);
    await emptyScreen(1000);
  }
  hooks.log.length = 0;
  await work(2000);
  // Name and variables together make a request: the same operation with other variables is no
  // repeat. Five requests, two of them alike, give 5 - 4 = 1.
  const asked = hooks.log.map(({ operation, variables }) => operation + JSON.stringify(variables));

  const value = await ratio(work, emptyScreen, 40);
  await app.close();
  await pages.close();
  return [
    { name: 'Start to Work, compared with an empty screen', value, limit: 1.6 },
    { name: 'Requests sent twice at the start', value: asked.length - new Set(asked).size, limit: 0 },
  ];
};
