import { seed } from '../server/seed/company';
import { cameraSees } from './film';
import { appForTests, see, signIn } from './openApp';

const app = appForTests(async () => ({
  args: await cameraSees(['QRCode', 'https://suolan.example/?Order$0007'], ['Code128', 'Order$0008']),
  company(company) {
    seed(company);
    const [order] = company.all('Order');
    for (const id of ['0008', '0009', '0010']) {
      company.records.put({ ...order!, id, orderNumber: `XS${id}` });
    }
  },
}));

test('camera and code gun open the record of each code they read, and sign the desktop in after a yes', async () => {
  const { page, hooks, problems } = app;
  const order = (id: string) => see(page, `XS${id}`).first().waitFor();
  const back = () => page.getByLabel('返回').filter({ visible: true }).click();
  const lookUps = () => hooks.log.filter(({ operation }) => operation === 'orderJustId');
  await signIn(app);
  await page.getByLabel('扫码', { exact: true }).click();
  await see(page, '抱歉，没有找到相关订单！').waitFor();
  await order('0008');
  expect(lookUps().map(({ variables }) => variables.id)).toEqual(['0007', '0008']);

  await back();
  await see(page, '码枪模式').click();
  await see(page, '码枪监听中...').waitFor();
  hooks.log.length = 0;
  hooks.next({ delay: 1500 }, 'orderJustId');
  await page.keyboard.type('Order$0009', { delay: 20 });
  const lastKey = Date.now();
  await page.waitForTimeout(500);
  expect(lookUps()).toHaveLength(1);
  expect(lookUps()[0]!.at - lastKey).toBeGreaterThan(300);

  // Read while the first one is still looked up.
  await page.keyboard.type('Order$0010', { delay: 20 });
  await order('0009');
  await back();
  await order('0010');
  await back();

  await page.keyboard.type('suolan-login-42', { delay: 20 });
  await see(page, '确认登录').waitFor();
  expect(hooks.count('signInQR')).toBe(0);
  await see(page, '确认登录').click();
  await see(page, '扫码登录成功').waitFor();
  expect(hooks.count('signInQR')).toBe(1);
  await see(page, '确定').click();
  await see(page, '工作').first().waitFor();
  expect(problems).toEqual([]);
});
