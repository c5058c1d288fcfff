import { appForTests, see, signIn } from './openApp';

const app = appForTests({ width: 360 });

test('the phone remembers where and how it prints, and looks after its printer', async () => {
  const { page } = app;
  const back = () => page.getByLabel('返回', { exact: true }).filter({ visible: true }).last().click();
  await signIn(app);
  await see(page, '我的').click();

  await see(page, '打印设备').click();
  await see(page, '一号验布台').click();
  await see(page, '样布间 QR-380A').click();
  await page.getByRole('radio', { name: /QR-380A/, checked: true }).waitFor();
  await back();
  await see(page, '打印尺寸').click();
  await see(page, '布匹大标签 - 100mm x 80mm').click();
  await back();
  await see(page, '语音播报').click();
  await see(page, '播报序号').click();
  await page.getByRole('switch', { name: '启用新版PDA扫码语音播报' }).click();
  // The disk gets it a moment later.
  await page.waitForTimeout(500);

  await page.reload();
  await see(page, '我的').click();
  await see(page, '语音播报').click();
  await page.getByRole('radio', { name: '播报序号', checked: true }).waitFor();
  await page.getByRole('switch', { name: '启用新版PDA扫码语音播报', checked: true }).waitFor();
  await back();
  await see(page, '打印尺寸').click();
  await page.getByRole('checkbox', { name: /布匹大标签/, checked: true }).waitFor();
  expect(await page.getByRole('checkbox', { checked: true }).count()).toBe(1);
  await back();

  await see(page, '一号验布台').click();
  await see(page, '当前已链接').click();
  await see(page, '设备重启').click();
  await see(page, '确定').click();
  await see(page, '重启成功').waitFor();
  expect(app.problems).toEqual([]);
});
