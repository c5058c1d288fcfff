/*
 * Sends 1,000 codes to a page at 20 a second, then works out from the page's performance marks
 * which codes showed, in what order and how long after their answers.
 */
import { shoot } from '../gun.ts';
import { type Case, median } from '../measure.ts';
import { openPage } from '../openPage.ts';

const codes = Array.from({ length: 1000 }, (_, index) => String(2_603_000_001 + index));

export const run: Case = async () => {
  const { page, close } = await openPage('/collectCodes');
  await page.getByText('0 匹').waitFor();

  await shoot(page, codes, 1000 / 20);
  await page.waitForTimeout(2000);
  const marks = await page.evaluate(() =>
    performance.getEntriesByType('mark').map(({ name, startTime }) => ({ name, startTime })),
  );
  await close();

  const arrived = marks.filter(({ name }) => /^\d{10}$/.test(name));
  // Compares place by place: one lost or doubled code shifts those behind it, so `wrong` can far
  // exceed one.
  const wrong = codes.filter((code, index) => arrived[index]?.name !== code).length;
  const answers = new Map(marks.map(({ name, startTime }) => [name, startTime]));
  // A roll waits for those that were read before it.
  let answered = 0;
  const costs = arrived.map(({ name, startTime }) => {
    // With answers at 100, 300 and 200 ms, the third roll is measured from 300, when the second
    // stopped holding it up.
    answered = Math.max(answered, answers.get(`answer ${name}`)!);
    return startTime - answered;
  });
  return [
    { name: 'Codes lost, doubled or out of turn, of 1,000 at 20 a second', value: wrong, limit: 0 },
    {
      name: 'From the answer to the last hundred codes until they show, compared with the first',
      value: median(costs.slice(-100)) / median(costs.slice(0, 100)),
      limit: 2,
    },
  ];
};
