/*
 * Plays the working day of a warehouse through the screens: receiving and shelving rolls, picking
 * and shipping them, counting a position, and voiding a shipment. Each journey finds its records
 * in the company's data or on the screen, acts through taps and scanned codes, and then compares
 * the company's records with what was done. The small helpers join the two sides, some finding
 * things on the page and others reading the records.
 */
import type { Page } from 'playwright-core';
import type { Row } from '../server/engine/records.ts';
import { lies } from '../server/rules/batchCloths.ts';
import { appForTests, button, see, shoot, signIn, tapOn } from './openApp';

const app = appForTests({ width: 360 });

beforeEach(() => signIn(app));

/**
 * The default is evaluated at each call, so app.page is read when a tap happens and not when this
 * line runs. A second phone's page can be passed instead.
 */
const tap = (text: string | RegExp, page: Page = app.page) => tapOn(see(page, text).first());
const field = (name: string) => app.page.getByLabel(name, { exact: true }).filter({ visible: true }).first();
const back = () => app.page.getByLabel('返回', { exact: true }).filter({ visible: true }).last().click();
/**
 * Finds the records of a type that point at the given one through the named field, such as the
 * rolls whose receptionItemId is that of a delivery's line.
 */
const leading = (type: string, name: string, { id }: Row) => app.company.records.leadingTo(type, name, id);
/**
 * Looks a record up again by its type and id, so that an expectation reads its present state and
 * not that of a row taken earlier.
 */
const now = ({ __typename, id }: Row) => app.company.need(__typename, id);

/** Waits until the report has gone: a tap right after a success is taken for the second one of a double tap. */
const gone = (report: string) => see(app.page, report).first().waitFor({ state: 'detached' });

/** Turns to a status, and opens the record that is on top there. */
async function openFirst(type: string, status: string, number: RegExp) {
  await tap(status);
  // Its cards name the status as its tab does.
  await see(app.page, status).nth(1).waitFor();
  // The number on the top card ties the page to the data: it is tapped here and then looked up
  // among the company's records, so no journey needs a fixed number.
  const shown = await see(app.page, number).first().innerText();
  await tap(shown);
  return app.company.all(type).find((record) => record.number === shown)!;
}

test('a delivery is signed for, entered roll by roll, and put away', async () => {
  const { page, company } = app;
  await tap('入仓单');
  const delivery = await openFirst('Reception', '待入仓', /^RK\d+$/);
  await tap('签收');
  await field('实际收货正品匹数').fill('2');
  await tap('提交产品信息');

  await tap('录入布匹');
  await field('缸号').fill('7');
  // Metres or kilograms, as the day's first delivery has it: more than usual would be asked about.
  for (const [index, quantity] of ['20.5', '18'].entries()) {
    await field('主单位数量').fill(quantity);
    await tap('保存');
    // The next roll has the next number.
    await page.locator(`input[aria-label="卷号"][value="${index + 2}"]`).waitFor();
    await gone('手动入仓成功');
  }
  await back();
  await see(page, /2 \/ 2\s匹$/).waitFor();
  const [line] = company.list(delivery, 'items');
  const rolls = leading('BatchCloth', 'receptionItemId', line);
  expect(now(delivery).status).toBe('arrived');
  // Against an array toMatchObject also compares the length, so a roll saved twice would fail
  // here. The vat is shared, and vatCount numbers the rolls within it.
  expect(rolls).toMatchObject([
    { unifieldLabelValue: 20.5, dyeVat: { vatNum: '7', vatCount: 1 } },
    { unifieldLabelValue: 18, dyeVat: { vatNum: '7', vatCount: 2 } },
  ]);

  await page.reload();
  await tap('布匹上架');
  const position = company.called('StockPosition', 'B-06-08');
  await see(page, '请扫描要放入布匹的仓位').waitFor();
  await shoot(page, position.id);
  await see(page, position.name).waitFor();
  await tap('下一步');
  await see(page, '请扫描要放入该仓位的布匹').waitFor();
  await shoot(page, ...rolls.map(({ code }) => code));
  // Both rolls together: 20.5 + 18 = 38.5.
  await see(page, /^当前扫码布匹共计\s2\s匹，.*38\.5\s/).waitFor();
  await tap('确认入仓');
  await see(page, '请扫描要放入该仓位的布匹').waitFor({ state: 'detached' });
  await see(page, '下一步').waitFor();
  expect(rolls.map((roll) => now(roll).stockPositionId)).toEqual([position.id, position.id]);
});

test('a shipment is picked by gun, shipped with its waybill, and received', async () => {
  const { page, company } = app;
  await tap('出仓单');
  const shipment = await openFirst('Shipment', '待配货', /^CK\d+$/);
  const lines: Row[] = company.list(shipment, 'items');
  // Takes up to two rolls for each line of the shipment, of the product variant it asks for, and
  // just those that are in stock and free to be picked.
  const codes = lines.flatMap((line) =>
    company.records
      .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
      .filter(({ stockStatus, allocStatus }) => stockStatus === 'in_stock' && allocStatus === 'pickable')
      .slice(0, 2)
      .map(({ code }) => code as string),
  );
  await tap('批量配货');
  await see(page, /^总计已配/).waitFor();
  // One code comes twice and one belongs to no roll. With four codes, six are shot: four rolls are
  // picked, one number is reported as failed, and the repeat adds to neither.
  await shoot(page, codes[0]!, codes[1]!, codes[0]!, '9999999999', ...codes.slice(2));
  await see(page, new RegExp(`^总计已配.*，${codes.length}匹$`)).waitFor();
  await page.getByLabel('1 个编号未成功').waitFor();
  const picked = lines.flatMap((line) => leading('BatchCloth', 'shipmentItemId', line));
  // The equal length and the containment below together mean that exactly these rolls were picked,
  // in whatever order.
  expect(picked).toHaveLength(codes.length);
  expect(picked.map(({ code }) => code)).toEqual(expect.arrayContaining(codes));

  await back();
  await button(page, '完成配货').click();
  await button(page, '确定').click();
  await button(page, '同意发货').waitFor();
  await gone('配货完成');
  await button(page, '同意发货').click();
  await button(page, '确定').click();
  await button(page, '确认发货').waitFor();
  await gone('同意发货成功');
  await button(page, '确认发货').click();
  // The dialog's button has the same words as the one behind it, so it is looked for inside the
  // dialog.
  await page.getByRole('alertdialog').getByText('确认发货', { exact: true }).click();
  await tap('请选择物流公司');
  await tap('顺丰速运');
  await tap('完成');
  await tap('请输入物流单号或扫码输入');
  // The code gun types into it at once.
  await field('编辑物流单号').waitFor();
  await page.keyboard.type('SF1234567890');
  await tap('保存');
  await see(page, 'SF1234567890').waitFor();
  await button(page, '确认发货').click();
  await button(page, '确认收货').click();
  await button(page, '确定').click();
  // The button goes when the receipt has been taken in. The records are compared after that.
  await button(page, '确认收货').waitFor({ state: 'detached' });
  expect(now(shipment)).toMatchObject({ status: 'delivered', logisticsNumber: 'SF1234567890' });
  expect(picked.map((roll) => now(roll).stockStatus)).toEqual(codes.map(() => 'delivered'));
});

test('a stock check is left half-way, taken up again, and approved by a colleague', async () => {
  const { page, company } = app;
  const position = company.called('StockPosition', 'A-05-02');
  // The server's own rule decides which rolls count as lying in the position, so the total
  // expected on the screen follows the same rule.
  const codes = leading('BatchCloth', 'stockPositionId', position)
    .filter(lies)
    .map(({ code }) => code as string);
  const counted = (count: number) => see(page, `${count} / ${codes.length}`).waitFor();
  await tap('仓位盘点');
  await tap('创建');
  await see(page, '盘仓人').waitFor();
  await shoot(page, position.id);
  await see(page, position.name).waitFor();
  await tap('下一步');
  await counted(0);
  await shoot(page, ...codes.slice(0, 3));
  await counted(3);

  await page.reload();
  await tap('仓位盘点');
  await tap(position.name);
  await tap('下一步');
  // The three rolls scanned before the reload still count, so the check was kept while it was
  // unfinished.
  await counted(3);
  // One roll isn't found.
  await shoot(page, ...codes.slice(2, -1));
  await tap('提交');
  await see(page, /^待审核/).waitFor();
  const check = company.all('StockCheck').at(-1)!;
  expect(check).toMatchObject({ stockPositionId: position.id, checkedCount: codes.length - 1 });
  expect(check.uncheckedBatchClothIds).toHaveLength(1);

  const [manager] = company.list(position, 'warehouse.managers');
  const phone = await app.openPhone();
  // The second phone's page takes the place of the first one's, while the rest of app stays the
  // same. The colleague is a manager of the warehouse that the position belongs to.
  await signIn({ ...app, ...phone }, manager.mobile);
  await tap('仓位盘点', phone.page);
  await tap(/^待审核/, phone.page);
  await tap(position.name, phone.page);
  await tap('审批通过', phone.page);
  await tap('提交', phone.page);
  await see(phone.page, '审批通过').waitFor({ state: 'detached' });
  await see(phone.page, /^盘点中/).waitFor();
  expect(company.read(check, 'creationAuditing.status')).toBe('approved');
  await phone.context.close();
});

test('a shipment is voided after the refund that keeps it, and a to-do about it is made and ticked', async () => {
  const { page, company } = app;
  // Looks for a shipment that a refund keeps from being voided, and nothing else does. With a
  // second blocker, voiding the refund wouldn't be enough to let the shipment go.
  const shipment = company.all('Shipment').findLast((each) => {
    const [blocker, ...others] = company.blockers(each);
    return blocker?.__typename === 'Refund' && !others.length;
  })!;
  const [refund] = company.blockers(shipment);
  await page.getByLabel('扫码', { exact: true }).click();
  await tap('码枪模式');
  await shoot(page, `Shipment$${shipment.id}`);
  await see(page, `出仓单号 ${shipment.number}`).waitFor();
  await field('更多').click();
  await tap('作废出仓单');
  await button(page, '否').click();
  await tap('查看关联数据');
  await tap('退货单（1）');
  await field(`作废 ${refund!.number}`).click();
  await button(page, '确认').click();
  await button(page, '作废数据').click();
  // The refund has to be gone before the shipment's own confirmation below, which it was blocking.
  expect(company.find('Refund', refund!.id)).toBeUndefined();
  await button(page, '确认作废').click();
  await see(page, '您当前处于码枪模式').waitFor();
  expect(company.find('Shipment', shipment.id)).toBeUndefined();

  await back();
  await page.getByRole('tab', { name: '待办' }).click();
  await tap('创建任务');
  await field('写下你的任务').fill('告诉客户出仓单已作废');
  await tap('创建');
  await page.getByLabel('完成：告诉客户出仓单已作废').click();
  await page.getByLabel('完成：告诉客户出仓单已作废').waitFor({ state: 'detached' });
  // A ticked to-do leaves the list but stays in the records, with the time of its completion.
  expect(company.all('Todo').at(-1)).toMatchObject({
    desc: '告诉客户出仓单已作废',
    completedAt: expect.any(String),
  });
});
