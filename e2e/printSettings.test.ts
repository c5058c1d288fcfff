/*
 * Chooses a printer, a label size and a way of speaking, reloads the page, and looks for the same
 * choices again before it restarts the printer. What is checked after the reload rests on the taps
 * before it, so the two halves can't be swapped.
 */
import { appForTests, see, signIn, tapOn } from './openApp';

const app = appForTests({ width: 360 });

test('the phone remembers where and how it prints, and looks after its printer', async () => {
  const { page } = app;
  // More than one screen may hold a button of this name, so the last visible one is taken.
  const back = () => page.getByLabel('返回', { exact: true }).filter({ visible: true }).last().click();
  await signIn(app);
  await tapOn(see(page, '我的'));

  await tapOn(see(page, '打印设备'));
  await tapOn(see(page, '一号验布台'));
  await tapOn(see(page, '样布间 QR-380A'));
  await page.getByRole('radio', { name: /QR-380A/, checked: true }).waitFor();
  await back();
  await tapOn(see(page, '打印尺寸'));
  await tapOn(see(page, '布匹大标签 - 100mm x 80mm'));
  await back();
  await tapOn(see(page, '语音播报'));
  await tapOn(see(page, '播报序号'));
  await page.getByRole('switch', { name: '启用新版PDA扫码语音播报' }).click();
  // Whoever has left a screen finds its settings on the disk.
  await back();
  await page.getByRole('radio', { name: '播报序号' }).waitFor({ state: 'detached' });

  await page.reload();
  await tapOn(see(page, '我的'));
  await tapOn(see(page, '语音播报'));
  await page.getByRole('radio', { name: '播报序号', checked: true }).waitFor();
  await page.getByRole('switch', { name: '启用新版PDA扫码语音播报', checked: true }).waitFor();
  await back();
  await tapOn(see(page, '打印尺寸'));
  await page.getByRole('checkbox', { name: /布匹大标签/, checked: true }).waitFor();
  // Choosing a size must replace the former one, although these are checkboxes. count() doesn't
  // wait, so it relies on the wait just above.
  expect(await page.getByRole('checkbox', { checked: true }).count()).toBe(1);
  await back();

  await tapOn(see(page, '一号验布台'));
  await tapOn(see(page, '当前已链接'));
  await tapOn(see(page, '设备重启'));
  await tapOn(see(page, '确定'));
  await see(page, '重启成功').waitFor();
});
