/*
 * Follows one customer from a photographed card through the order form to the list of contacts.
 * The form is checked on the page, and the number of customers made in the company's records.
 */
import { appForTests, button, see, signIn, tapOn } from './openApp';

const app = appForTests({ width: 360, height: 640 });

const tap = (text: string | RegExp) => tapOn(see(app.page, text).first());

/** One white point. */
const photo = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8/5+hHgAHggJ/PchI7wAAAABJRU5ErkJggg==',
  'base64',
);

test('a business card becomes a customer in the middle of an order, who is then found by his name', async () => {
  const { page, company } = app;
  await signIn(app);
  await tap('大货订单');
  await button(page, '新建订单').click();
  await button(page, '新建客户').click();
  await see(page, '周雅琴').first().waitFor();
  await tap('名片识别');
  // Listening starts before the tap, since a chooser that opens with nobody waiting would be
  // missed. The promise is awaited after the tap, because nothing opens until then.
  const chooser = page.waitForEvent('filechooser');
  await tap('从照片图库中选择...');
  await (await chooser).setFiles({ name: 'card.png', mimeType: 'image/png', buffer: photo });
  // The name read from the card stands in an input's value, which a search for text on the page
  // doesn't find.
  await page.waitForFunction(() =>
    [...document.querySelectorAll('input')].some(({ value }) => value === '杭州云裳服饰有限公司'),
  );
  // A finger in a glove taps twice or more.
  await button(page, '提交').click({ clickCount: 3, delay: 40 });
  await see(page, '创建订单').waitFor();
  await see(page, '杭州云裳服饰有限公司').waitFor();
  await see(page, /浙江省杭州市萧山区金城路358号/).waitFor();
  const made = company.all('Customer').filter(({ phone }) => phone === '13757118826');
  // Three clicks on the button must leave one customer with this phone number, not three.
  expect(made).toHaveLength(1);

  await page.goBack();
  await page.goBack();
  await tap('通讯');
  await page.getByPlaceholder('请输入客户名').filter({ visible: true }).fill('云裳服饰');
  await tap(/^杭州云裳服饰有限公司/);
  await see(page, /金城路358号/).waitFor();
});
