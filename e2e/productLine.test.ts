/*
 * Fills in a new order up to its preview, with two colours of one product and one colour of
 * another, then reloads the page and finds the draft again. The helpers hold the steps that are
 * needed twice, and chooseProduct expects the form to be at a line that has no product yet.
 */
import { appForTests, button, see, signIn, skipSplash, tapOn } from './openApp';

const app = appForTests({ width: 360 });

test('lines of several colours, and one added after them, are still there after a restart', async () => {
  const { page } = app;
  const tap = (text: string | RegExp) => tapOn(see(page, text).last());

  async function beginOrder() {
    await tap('大货订单');
    await button(page, '新建订单').click();
    await see(page, '创建订单').waitFor();
  }
  async function chooseProduct(number: string, ...codes: string[]) {
    await tap('请选择货号或品名');
    await page.getByRole('searchbox').filter({ visible: true }).fill(number);
    // The second match is gone once the search has narrowed the list to one product. A tap before
    // that could meet a row that is about to move.
    await see(page, /^JC/).nth(1).waitFor({ state: 'detached' });
    await tap(new RegExp(`^${number} - `));
    await button(page, '完成').click();
    await see(page, '选择花色').waitFor({ state: 'detached' });
    await tap('请选择花色');
    // The space after the code keeps C0018 from matching a longer code that begins the same way.
    for (const code of codes) await tap(new RegExp(`^色号: ${code} `));
    await button(page, '完成').click();
  }

  await signIn(app);
  await beginOrder();
  await tap('请选择客户');
  await tap(/^东莞宏衣/);
  await see(page, '收货地址').waitFor();
  await tap('元');
  await button(page, '下一步').click();
  await see(page, '包装方式').waitFor();
  await button(page, '下一步').click();

  await chooseProduct('JC0003', 'C0018', 'C0002');
  await tap('请填写需求数量');
  await tap('切换到详细模式');
  await page.getByLabel('C0018', { exact: true }).fill('100');
  await page.getByLabel('C0002', { exact: true }).fill('50');
  await button(page, '保存').click();
  await tap('米');
  await button(page, '继续添加产品').click();
  // Two colours of one product number count as two products.
  await see(page, '当前已选择2个产品').waitFor();

  await chooseProduct('JC0001', 'C0029');
  await button(page, '提交').click();
  // The report hangs over the button until it is touched.
  await page.getByRole('alert').filter({ hasText: '请填写需求数量' }).click();
  await button(page, '需求数量全发').click();
  await button(page, '提交').click();
  await see(page, '订单预览').waitFor();

  await page.reload();
  await skipSplash(page);
  await beginOrder();
  // No customer is chosen this time: the step can be passed because the draft still has one.
  await button(page, '下一步').click();
  await see(page, '包装方式').waitFor();
  await button(page, '提交').click();
  await see(page, '数量：100 米').waitFor();
  // nth counts from 0, so this is the third quantity: two colours of the first product and the one
  // added later.
  await see(page, /^数量：/)
    .nth(2)
    .waitFor();
});
