/*
 * Opens a day's report in the app, switches between its tabs and compares the largest number of
 * page elements seen after a switch with the number at first. The result is a ratio: 1,000
 * elements at first and 1,500 at most give 1.5, within the limit of 2.
 */
import { openApp, see, signIn, tapOn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import type { Case } from '../measure.ts';

/** The company on a day when all its rolls were inspected. */
const inspectedToday: typeof seed = (company) => {
  seed(company);
  const createdAt = company.now();
  // The time is read once, before the loop, so the rolls can't fall on two sides of midnight.
  for (const roll of company.all('BatchCloth')) company.records.put({ ...roll, createdAt, manual: false });
};

export const run: Case = async () => {
  const app = await openApp({ company: inspectedToday });
  const { page } = app;
  await signIn(app);
  await tapOn(see(page, '打卷日报').first());
  await see(page, /^NO\./).first().waitFor();
  await see(page, '查看报告').click();
  await see(page, '货号').first().waitFor();
  const elements = () => page.evaluate(() => document.querySelectorAll('*').length);

  const atFirst = await elements();
  let most = 0;
  for (const tab of [/^全部布匹/, '查看报告', /^全部布匹/]) {
    await see(page, tab).first().click({ timeout: 120_000 });
    // Gives the tab half a second to draw before its elements are counted.
    await page.waitForTimeout(500);
    most = Math.max(most, await elements());
  }
  await app.close();
  return [{ name: "Elements beside a day's 5,000 rolls, per one at first", value: most / atFirst, limit: 2 }];
};
