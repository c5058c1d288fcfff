/*
 * Feeds codes to the app, first through a filmed camera and then as the keystrokes of a code gun,
 * and checks which orders it looks up and opens. The log of requests is the measure for both, and
 * it is emptied between them. A login code comes last, and it must wait for a confirmation.
 */
import { seed } from '../server/seed/company';
import { cameraSees } from './film';
import { appForTests, press, see, signIn, tapOn, told, until } from './openApp';

const app = appForTests(async () => ({
  args: await cameraSees('QRCode', 'https://suolan.example/?Order$0007'),
  company(company) {
    seed(company);
    // Copies of one order give the codes 0008 to 0010 a record to open. 0007 gets none, so the
    // first scan ends in the message that nothing was found.
    const [order] = company.all('Order');
    for (const id of ['0008', '0009', '0010']) {
      company.records.put({ ...order!, id, orderNumber: `XS${id}` });
    }
  },
}));

test('camera and code gun open the record of each code they read, and sign the desktop in after a yes', async () => {
  const { page, hooks } = app;
  const order = (id: string) => see(page, `XS${id}`).first().waitFor();
  const back = () => page.getByLabel('返回').filter({ visible: true }).click();
  const lookUps = () =>
    hooks.log.filter(({ operation }) => operation === 'orderJustId').map(({ variables }) => variables.id);
  await signIn(app);
  // The wait for the message begins before the camera opens, so a short-lived one isn't missed.
  const missing = told(page, '抱歉，没有找到相关订单！');
  await page.getByLabel('扫码', { exact: true }).click();
  await missing;
  await cameraSees('Code128', 'Order$0008');
  await order('0008');
  expect(lookUps()).toEqual(['0007', '0008']);

  await back();
  await tapOn(see(page, '码枪模式'));
  await see(page, '码枪监听中...').waitFor();
  hooks.log.length = 0;
  // The answer to the first look-up is held back until find() is called, so the second code comes
  // in while the first is pending. It must neither get lost nor overtake: 0010 opens after 0009
  // has been left.
  const find = hooks.hold('orderJustId');
  // This gun sends no enter.
  await press(page, 'Order$0009');
  await until(() => lookUps().length);
  // Read while the first one is still looked up.
  await press(page, 'Order$0010');
  find();
  await order('0009');
  await back();
  await order('0010');
  await back();
  expect(lookUps()).toEqual(['0009', '0010']);

  await press(page, 'suolan-login-42');
  await see(page, '确认登录').waitFor();
  // Reading the code alone must not sign anybody in. The request goes out after the tap below.
  expect(hooks.count('signInQR')).toBe(0);
  await tapOn(see(page, '确认登录'));
  await see(page, '扫码登录成功').waitFor();
  expect(hooks.count('signInQR')).toBe(1);
  await tapOn(see(page, '确定'));
  await see(page, '工作').first().waitFor();
});
