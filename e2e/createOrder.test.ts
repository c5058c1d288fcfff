import { appForTests, button, see, signIn, skipSplash, tapOn, told } from './openApp';

const app = appForTests({ width: 360, height: 640 });

const tap = (text: string | RegExp) => tapOn(see(app.page, text).first());
const field = (name: string) =>
  app.page.getByRole('textbox', { name, exact: true }).filter({ visible: true });
const orders = () => app.company.all('Order').length;

/** A finger in a glove taps twice or more, and must not press what the first tap has brought under it. */
const tapInGloves = (text: string) => see(app.page, text).first().click({ clickCount: 3, delay: 40 });

async function openWizard() {
  await tap('大货订单');
  await button(app.page, '新建订单').dblclick();
}

async function choose(field: string, ...options: (string | RegExp)[]) {
  await tap(field);
  for (const option of options) await tap(option);
  await tap('完成');
}

test('an order is taken at the desk, survives restarts and a server that is away, and is made once', async () => {
  const { page, hooks } = app;
  const before = orders();
  await signIn(app);
  await openWizard();
  await tap('请选择客户');
  await page.getByPlaceholder('输入名字筛选').filter({ visible: true }).fill('义乌佳诚');
  await tap(/^义乌佳诚/);
  await see(page, /^1\d{10}$/).waitFor();
  await see(page, /浙江省义乌市/).waitFor();
  await tap('元');
  await page.getByLabel('紧急订单', { exact: true }).dblclick();
  await see(page, '周雅琴').first().waitFor();

  // The app is killed, and the order goes on where it was.
  await page.reload();
  await skipSplash(page);
  await openWizard();
  await see(page, /浙江省义乌市/).waitFor();
  await tapInGloves('下一步');
  await tap('匹装');
  await tap('下一步');

  await choose('请选择货号或品名', /^JC0042/);
  await choose('请选择花色', /C0001/, /C0002/);
  await tap('请填写需求数量');
  await field('需求数量').fill('100.5');
  await button(app.page, '保存').click();
  await tap('米');
  // The cloth is priced by the kilogram.
  await tap('请填写价格');
  await field('价格').fill('27');
  await button(app.page, '保存').click();
  await field('税点').fill('13');
  await tapInGloves('提交');

  await see(page, '订单预览').waitFor();
  await see(page, '数量总计 201 米').waitFor();
  expect(orders()).toBe(before);
  const customer = app.company.all('Customer').find(({ name }) => name.startsWith('义乌佳诚'))!;
  // 2 × 100.5 m at 27, of which, or on top of which, 13 % are tax.
  const [beforeTax, total] = customer.taxInclusive ? ['4,721.48', '5,427'] : ['5,427', '6,132.52'];
  for (const figure of [beforeTax, '705.52', total]) await see(page, figure!).first().waitFor();

  hooks.next({ message: '客户额度不足' }, 'createOrder');
  await tap('完成');
  await see(page, '客户额度不足').waitFor();
  hooks.down = true;
  await tap('完成');
  const lost = see(page, '与服务器断开连接，请检查您的网络状态');
  // The report at the top comes last, and lies above the button.
  await lost.nth(1).waitFor();
  await lost.first().waitFor({ state: 'detached' });
  hooks.down = false;
  expect(orders()).toBe(before);

  await Promise.all([told(page, '创建订单成功'), tapInGloves('完成')]);
  await see(page, '订单详情').first().waitFor();
  expect(orders()).toBe(before + 1);
  const made = app.company.all('Order').at(-1)!;
  expect(made.urgent).toBe(true);
  expect(app.company.list(made, 'items.quantity')).toEqual([100.5, 100.5]);

  await page.reload();
  await skipSplash(page);
  await openWizard();
  await see(page, '请选择客户').waitFor();
});
