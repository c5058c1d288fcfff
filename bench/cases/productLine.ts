import { type Case, median } from '../measure.ts';
import { openPage } from '../openPage.ts';

type Measured = { draws: number; saveDraft: () => Promise<number> };
declare const measured: Measured;

export const run: Case = async () => {
  const { page, close } = await openPage('/productLine');
  const field = page.getByLabel('客户款号');
  await field.fill('K');
  await page.waitForTimeout(1000);

  const before = await page.evaluate(() => measured.draws);
  await field.press('7');
  const draws = (await page.evaluate(() => measured.draws)) - before;

  const times = await page.evaluate(async () => {
    const all = [];
    for (let round = 0; round < 15; round += 1) all.push(await measured.saveDraft());
    return all;
  });
  await close();
  return [
    { name: 'Fields of a product line redrawn by one key', value: draws, limit: 1 },
    {
      name: 'Milliseconds for saving a draft of 200 lines',
      value: median(times),
      limit: 16,
    },
  ];
};
