import { openApp, signIn } from '../../e2e/openApp.ts';
import { createServer } from '../../server/createServer.ts';
import { listen } from '../../server/listen.ts';
import { type Case, ratio } from '../measure.ts';

export const run: Case = async () => {
  const app = await openApp();
  const { page, company, hooks } = app;
  await signIn(app);
  for (const splash of company.all('SplashScreen')) company.void('SplashScreen', splash.id);
  const pages = await listen(createServer(), { app: 'dist/bench' });

  /** From the request for the page until `text` is drawn. */
  async function opened(url: string, text: string) {
    await page.goto(url);
    return page.evaluate(async (awaited) => {
      while (!document.body.innerText.includes(awaited)) await new Promise(requestAnimationFrame);
      return performance.now();
    }, text);
  }
  const work = () => opened(app.url, '异常订单');

  await work();
  await page.waitForTimeout(2000);
  hooks.log.length = 0;
  await work();
  await page.waitForTimeout(2000);
  const asked = hooks.log.map(({ operation, variables }) => operation + JSON.stringify(variables));

  const value = await ratio(work, () => opened(`${pages.url}/emptyScreen`, '空'));
  await app.close();
  await pages.close();
  return [
    { name: 'Start to Work, compared with an empty screen', value, limit: 1.5 },
    { name: 'Requests sent twice at the start', value: asked.length - new Set(asked).size, limit: 0 },
  ];
};
