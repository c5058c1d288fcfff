/*
 * Checks the first start and a restart on the same phone, and counts token refreshes on the
 * server: none after signing in, one after the reload.
 */
import { appForTests, see, signIn, skipSplash, tapOn } from './openApp';

const app = appForTests();

test('a new phone leads through intro and sign-in to Work, and a restart opens Work directly', async () => {
  const { page, hooks } = app;
  await signIn(app);
  await tapOn(see(page, '编辑'));
  await page.getByLabel('添加大货订单').click();
  await page.getByLabel('移除大货订单').waitFor();
  expect(hooks.count('refreshToken')).toBe(0);

  await page.reload();
  await skipSplash(page);
  await see(page, '工作').first().waitFor();
  // Once among the favourites, once in its section.
  await see(page, '大货订单').nth(1).waitFor();
  // Lets the requests settle first, so that a second, later refresh would be counted too.
  await page.waitForLoadState('networkidle');
  expect(hooks.count('refreshToken')).toBe(1);
});
