/*
 * Fills one field, then counts how many draws a single further key adds.
 */
import type { Case } from '../measure.ts';
import { openPage } from '../openPage.ts';

declare const measured: { draws: number };

export const run: Case = async () => {
  const { page, close } = await openPage('/sixteenFields');
  const field = page.getByLabel('第 8 项');
  await field.fill('K');
  // Draws that the first letter sets off late must not count for the key.
  await page.waitForTimeout(500);
  const drawn = () => page.evaluate(() => measured.draws);
  const before = await drawn();
  await field.press('7');
  const draws = (await drawn()) - before;
  await close();
  return [{ name: 'Fields of a form of 16 redrawn by one key', value: draws, limit: 1 }];
};
