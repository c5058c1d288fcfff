/*
 * Scrolls a long list of orders until its third page is asked for, opens an order and returns,
 * then takes the server away and gives it back. The log of requests tells which pages were asked
 * for, and measurements of the document before and after the visit tell whether the list kept its
 * place.
 */
import type { Locator } from 'playwright-core';
import { appForTests, see, signIn, tapOn } from './openApp';

const app = appForTests({ width: 360 });

test('orders of a type: a tab, the pages of its list, the lines on a card, and the way back to those in trouble', async () => {
  const { page, hooks } = app;
  await signIn(app);
  await tapOn(see(page, '大货订单').first());
  await tapOn(see(page, /^生产 \(/).first());
  await see(page, /^(配色|制版|染色|印花)$/)
    .first()
    .waitFor();
  await tapOn(see(page, /^展开 \(/).first());
  await see(page, /^数量/).first().waitFor();

  // The wheel turns what lies under the pointer, so the pointer has to be over the list first.
  await page.mouse.move(180, 500);
  const pages = () =>
    hooks.log.filter(({ operation }) => operation === 'orders').map(({ variables }) => variables.page);
  while (!pages().includes(3)) {
    await page.mouse.wheel(0, 2000);
    await page.waitForTimeout(50);
  }
  // The whole sequence is compared, so a page that is skipped or asked for once too often fails
  // here.
  expect(pages()).toEqual([1, 1, 2, 3]);

  // The list waits behind the order as it was, with no more rows than the screen needs.
  const state = () =>
    page.evaluate(() => {
      // The largest scrollTop is the list's place, whichever element does the scrolling. The count
      // of elements stands in for the rows: 1000 before allows up to 1499 after.
      const elements = [...document.querySelectorAll('*')];
      return { place: Math.max(...elements.map(({ scrollTop }) => scrollTop)), rows: elements.length };
    });
  const before = await state();
  const inSight = async (number: Locator) => {
    const box = await number.boundingBox();
    return box && box.y > 200 && box.y < 700 ? box : undefined;
  };
  const places = await Promise.all((await see(page, /^XS\d+$/).all()).map(inSight));
  const place = places.find((box) => box)!;
  // A click by coordinates leaves the list where it is. A locator's click may scroll its target
  // into view first, and the place noted above would no longer hold.
  await page.mouse.click(place.x + 5, place.y + 5);
  await see(page, '订单详情').first().waitFor();
  await page.goBack();
  await see(page, /^展开 \(/)
    .first()
    .waitFor();
  const after = await state();
  expect(after.place).toBe(before.place);
  expect(after.rows).toBeLessThan(1.5 * before.rows);

  hooks.down = true;
  await tapOn(see(page, /^待发货 \(/).first());
  await see(page, '加载失败').waitFor();
  hooks.down = false;
  // Nobody touches the phone: it finds the server by itself.
  await see(page, /^展开 \(/)
    .first()
    .waitFor();

  await page.goBack();
  // The menu stands where it was left, and its tabs cover the top.
  await page.mouse.wheel(0, -5000);
  await tapOn(see(page, '异常订单').first());
  await see(page, /^回款预警（/).waitFor();
});
