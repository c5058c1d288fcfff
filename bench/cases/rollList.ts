/*
 * Scrolls through 5,000 rolls and records the highest number of elements seen on the way. Divided
 * by the number at first, it shows whether the page grows with the list or keeps only a part of it
 * drawn.
 */
import { openApp, see, signIn, tapOn } from '../../e2e/openApp.ts';
import { seed } from '../../server/seed/company.ts';
import type { Case } from '../measure.ts';

const count = 5000;

/** The company with so many finished rolls in stock, most of them copies. */
const withRolls: typeof seed = (company) => {
  seed(company);
  const { records } = company;
  const rolls = company.all('BatchCloth');
  // The list leaves out what was merged into another roll.
  const models = rolls.filter(
    (roll) => roll.stockStatus === 'in_stock' && roll.variantCategory === 'finished' && !roll.parentId,
  );
  // Rolls that are no models are marked as deleted, so that the list holds `count` rolls and no
  // others.
  for (const roll of rolls) if (!models.includes(roll)) records.put({ ...roll, deletedAt: company.now() });
  // The models are copied in turn: if there were 12, number 12 would copy the first again, with
  // the code 9000000012.
  for (let at = models.length; at < count; at += 1) {
    records.put({ ...models[at % models.length]!, id: company.newId(), code: String(9_000_000_000 + at) });
  }
};

export const run: Case = async () => {
  const app = await openApp({ company: withRolls });
  const { page, hooks } = app;
  await signIn(app);
  await tapOn(see(page, '成品布匹').first());
  await see(page, /^已入仓 - /)
    .first()
    .waitFor();
  const elements = () => page.evaluate(() => document.querySelectorAll('*').length);

  const atFirst = await elements();
  let most = 0;
  await page.mouse.move(200, 600);
  // Twenty rolls make a page, so the loop runs from page 2 to page 250.
  for (let next = 2; next <= count / 20; next += 1) {
    while (!hooks.log.some(({ variables }) => variables.page === next)) {
      await page.mouse.wheel(0, 20_000);
      await page.waitForTimeout(20);
    }
    // Taken after each page, since a peak midway would not show at the end.
    most = Math.max(most, await elements());
  }
  await app.close();
  return [
    { name: 'Elements while 5,000 rolls are scrolled, per one at first', value: most / atFirst, limit: 2 },
  ];
};
