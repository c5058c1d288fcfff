/*
 * Scrolls through a list of 2,000 orders page by page, noting the processor time and the number of
 * elements at each step, then opens the last order and counts what stays hidden behind it. Each
 * result is a ratio within the same run, so the speed of the machine matters little.
 */
import { openApp, see, signIn, tapOn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import { type Case, median } from '../measure.ts';

/** All orders wait for confirmation, so that one tab lists them. */
const allInOneTab: typeof seed = (company) => {
  seed(company, 2000);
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
  await tapOn(see(page, '大货订单').first());
  await see(page, /^展开/).first().waitFor();
  const elements = () => page.evaluate(() => document.querySelectorAll('*').length);

  const browser = await app.context.newCDPSession(page);
  // Thread ticks count the time spent computing, so the pauses between scrolls and the wait for
  // the server add nothing.
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  /** For how long the page has kept its processor busy. */
  async function busy() {
    const { metrics } = await browser.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value;
  }

  const atFirst = await elements();
  let most = 0;
  // Ten orders make a page: 2,000 give 200 pages, of which the first is there already, so the loop
  // gathers 199 costs.
  const pages = app.company.all('Order').length / 10;
  /** What each further page took, with the scroll to its end. */
  const costs: number[] = [];
  let before = await busy();
  await page.mouse.move(200, 600);
  while (costs.length < pages - 1) {
    // While `costs` is empty this looks for page 2, and after the first cost for page 3.
    const asked = () => hooks.log.some(({ variables }) => variables.page === costs.length + 2);
    // One turn of the wheel may come before the list has grown, so it is repeated until the next
    // page is asked for.
    while (!asked()) {
      await page.mouse.wheel(0, 20_000);
      await page.waitForTimeout(20);
    }
    most = Math.max(most, await elements());
    const now = await busy();
    costs.push(now - before);
    before = now;
  }
  const uncovered = await elements();
  await see(page, '合计').last().click();
  await see(page, '展开全部信息').waitFor();
  await page.waitForTimeout(1000);
  const behind = await page.evaluate(() => {
    const all = [...document.querySelectorAll('*')];
    // An element also counts as hidden when one that holds it is not displayed.
    return all.filter((element) => !element.checkVisibility()).length;
  });
  await app.close();
  return [
    {
      name: 'Elements of 2,000 orders behind an opened one, per one before',
      value: behind / uncovered,
      limit: 1.2,
    },
    { name: 'Elements while 2,000 orders are scrolled, per one at first', value: most / atFirst, limit: 2 },
    {
      name: 'The last pages of 2,000 orders, compared with the first',
      value: median(costs.slice(-20)) / median(costs.slice(0, 20)),
      limit: 1.5,
    },
  ];
};
