import { cameraSees } from './film';
import { type App, openApp, see, signIn } from './openApp';

let app: App;

afterEach(() => app.close());

test('try', async () => {
  const args = await cameraSees(['QRCode', '2603090001'], ['Code128', '2603090002']);
  for (const width of [360, 430]) {
    app = await openApp({ args, width });
    const { page, hooks } = app;
    page.on('console', (m) => console.log(m.text()));
    await signIn(app);
    await page.getByLabel('扫码', { exact: true }).click();
    await page.waitForTimeout(300);
    await page.screenshot({ path: `/tmp/codes/a0-${width}.png` });
    await page.waitForTimeout(2500);
    await page.screenshot({ path: `/tmp/codes/a1-${width}.png` });
    console.log(hooks.log.filter(({ operation }) => /JustId/.test(operation)));
    await see(page, '仓位').click();
    await page.waitForTimeout(300);
    await page.screenshot({ path: `/tmp/codes/a2-${width}.png` });
    await see(page, '码枪模式').click();
    await page.waitForTimeout(300);
    await page.screenshot({ path: `/tmp/codes/a3-${width}.png` });
    hooks.reset();
    await see(page, '普通').click();
    await page.keyboard.type('2603000001', { delay: 20 });
    await page.waitForTimeout(300);
    console.log(
      'early',
      hooks.log.map((l) => l.operation),
    );
    await page.waitForTimeout(300);
    console.log(hooks.log.map((l) => [l.operation, l.variables]));
    await page.screenshot({ path: `/tmp/codes/a4-${width}.png` });
    await page.keyboard.type('suolan-login-1', { delay: 20 });
    await page.waitForTimeout(1200);
    await page.screenshot({ path: `/tmp/codes/a5-${width}.png` });
    await see(page, '确认登录').click();
    await page.waitForTimeout(600);
    await page.screenshot({ path: `/tmp/codes/a6-${width}.png` });
    await app.close();
  }
});
