import { openApp, see, signIn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import type { Case } from '../measure.ts';

/** All orders wait for confirmation, so that one tab lists them. */
const allInOneTab: typeof seed = (company) => {
  seed(company);
  const [{ id: orderTypeId }] = company.all('OrderType');
  const [{ id: statusId }] = company.records.leadingTo('OrderStatus', 'orderTypeId', orderTypeId);
  for (const order of company.all('Order')) {
    company.records.put({ ...order, orderTypeId, statusId, completedAt: null });
  }
};

export const run: Case = async () => {
  const app = await openApp({ company: allInOneTab });
  const { page, hooks } = app;
  await signIn(app);
  await see(page, '大货订单').first().click();
  await see(page, /^展开/).first().waitFor();
  const elements = () => page.evaluate(() => document.querySelectorAll('*').length);

  const atFirst = await elements();
  let most = 0;
  const pages = app.company.all('Order').length / 10;
  await page.mouse.move(200, 600);
  while (!hooks.log.some(({ variables }) => variables.page === pages)) {
    await page.mouse.wheel(0, 20_000);
    await page.waitForTimeout(20);
    most = Math.max(most, await elements());
  }
  await app.close();
  return [
    { name: 'Elements while 2,000 orders are scrolled, per one at first', value: most / atFirst, limit: 2 },
  ];
};
