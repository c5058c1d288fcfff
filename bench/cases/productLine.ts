/*
 * Measures two costs of editing on one page: the draws that a single key causes, and the time to
 * save a draft relative to writing its text alone.
 */
import { type Case, ratio } from '../measure.ts';
import { openPage } from '../openPage.ts';

type Measured = { draws: number; saveDraft: () => Promise<number>; writeText: () => Promise<number> };
declare const measured: Measured;

export const run: Case = async () => {
  const { page, close } = await openPage('/productLine');
  const field = page.getByLabel('客户款号');
  await field.fill('K');
  // Whatever the first letter sets off has a second to finish, so that `before` holds none of it
  // half done.
  await page.waitForTimeout(1000);

  const before = await page.evaluate(() => measured.draws);
  await field.press('7');
  const draws = (await page.evaluate(() => measured.draws)) - before;

  const times = await ratio(
    () => page.evaluate(() => measured.saveDraft()),
    () => page.evaluate(() => measured.writeText()),
    40,
  );
  await close();
  return [
    { name: 'Fields of a product line redrawn by one key', value: draws, limit: 1 },
    {
      name: 'Saving a draft of 200 lines, compared with writing its text',
      value: times,
      limit: 3,
    },
  ];
};
