/*
 * Opens an order from the list and counts the requests logged from that tap until a second after
 * its details show.
 */
import { openApp, see, signIn, tapOn } from '../../e2e/openApp.ts';
import type { Case } from '../measure.ts';

export const run: Case = async () => {
  const app = await openApp();
  const { page, hooks } = app;
  await signIn(app);
  await tapOn(see(page, '大货订单').first());
  // The trial waits until the order can be clicked, so that the log is emptied only once the list
  // stands.
  await see(page, '合计').first().click({ trial: true });
  hooks.log.length = 0;
  await see(page, '合计').first().click();
  await see(page, '展开全部信息').waitFor();
  // What the other tabs show would have been asked for by now.
  await page.waitForTimeout(1000);
  const requests = hooks.log.length;
  await app.close();
  return [{ name: 'Requests when an order is opened: itself and two permits', value: requests, limit: 3 }];
};
