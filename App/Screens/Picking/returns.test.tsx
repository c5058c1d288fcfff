/*
 * Checks how rolls come back from a customer and go back to a supplier, by driving the screens
 * against the records of a test company. Each test seeds records, opens a picking screen, scans or
 * types, and compares the reports with what the records hold. Scanned customer returns gather
 * until 确认退货 is tapped, while supplier returns are sent with each scan. hooks.next makes a named
 * mutation fail or lose its answer, so it is set just before the step that sends it.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  openScreen,
  pressTwice,
  ready,
  reports,
  secondThought,
  shoot,
  tap,
  type,
} from '@/Shell/testing';
import { position, refunded, sold } from '../Refunds/refunds.test.records';

type Values = Record<string, unknown>;

/**
 * Codes of rolls that sold() is relied on to create; the third is of another colour, which is why
 * the tests expect 颜色不一致 for it.
 */
const [first, second, blue] = ['2609000001', '2609000002', '2609000003'] as const;
const meter = { name: 'meter', zh_CN: '米' };
const rollWith = (code: string) => company.records.leadingTo('BatchCloth', 'code', code)[0]!;
const change = (code: string, more: Values) => company.records.put({ ...rollWith(code), ...more });
/** The goods of a line, as its opener lists them. */
const goodsOf = ({ productVariantId }: Values) => {
  const variant = company.need('ProductVariant', productVariantId as string);
  return { ...variant, rawCloth: { id: variant.rawClothId } };
};
/**
 * Reads the line anew from the records, so a line object fetched before the return still leads to
 * the rolls now on it.
 */
const on = (line: { id: string; __typename: string }) =>
  company.list(company.need(line.__typename, line.id), 'batchCloths');
const shows = (figures: string) => screen.findByText(figures);

/** The line of a refund, as the page of the refund hands it over. */
async function openRefund(own = sold()) {
  const { refund, line } = refunded({}, own);
  const product = {
    ...line,
    productVariant: goodsOf(line),
    quantityUnitLabel: meter,
    images: [],
    batchCloths: [],
  };
  await openScreen('RefundPicking', { product, id: line.id, refundId: refund.id, refundType: 'return' });
  await screen.findByText('手动退货');
  return { refund, line };
}

test('only what was sold to this customer is taken back, each roll in its own unit', async () => {
  const own = sold();
  const { productVariantId } = own.lines[0]!;
  const other = company.create('Customer', { name: '华彩' });
  const elsewhere = company.create('Shipment', { number: 'CK2', customerId: other.id });
  const line = company.create('ShipmentItem', { shipmentId: elsewhere.id, productVariantId });
  // Copies the first roll under a new id and code, so each copy differs from an acceptable roll
  // just in the fields passed.
  const like = (code: string, more: Values) =>
    company.records.put({ ...rollWith(first), id: `roll ${code}`, code, ...more });
  like('2609000011', { shipmentItemId: line.id });
  like('2609000012', { shipmentItemId: null, stockStatus: 'in_stock', stockPositionId: position });
  const foreign = company.create('ProductVariant', { name: 'JC2', variantCode: '红', quantityUnit: 'meter' });
  like('2609000013', { productVariantId: foreign.id });
  // 50 yards are 45.72 m, so with the 50 m of the first roll the total has to be 95.72.
  change(second, { unifieldLabelUnit: 'yard' });

  const { line: returned } = await openRefund(own);
  await shoot(first, second, blue, '2609000011', '2609000012', '2609000013', '2609000099');
  await waitFor(() => expect(reports).toContain('error 当前二维码没有相匹配的布匹信息'));
  // Successes are dropped and the second word of each report kept, which leaves the refusals in
  // scan order: blue, sold elsewhere, in stock, foreign cloth, unknown code.
  expect(
    reports.filter((report) => !report.endsWith('布匹录入成功')).map((report) => report.split(' ')[1]),
  ).toEqual([
    '颜色不一致',
    '该布匹售予其他客户',
    '该布匹已在仓库',
    '坯布不一致',
    '当前二维码没有相匹配的布匹信息',
  ]);
  // 50 m and 50 yards.
  await shows('95.72');

  // What isn't sent yet is no matter of the server.
  await fireEvent.press(screen.getAllByLabelText('移除').at(-1)!);
  await tap('确认');
  await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(1));
  expect(hooks.count('batchCancelReturnFromRefund')).toBe(0);
  // A lost answer must end in success without a second call, as the count of 1 shows.
  hooks.next({ lost: true }, 'returnBatchClothToStock');
  await tap('确认退货');
  await waitFor(() => expect(reports.at(-1)).toBe('success 退货成功！'));
  expect(hooks.count('returnBatchClothToStock')).toBe(1);
  expect(on(returned)).toHaveLength(1);
});

test('more than was agreed comes back only when that is meant: all of it is credited', async () => {
  const { line } = await openRefund();
  // The line now wants 48 m, less than one roll of 50 m, so both the 80 m typed here and the 100 m
  // scanned later exceed it.
  company.update('RefundItem', line.id, { quantity: 48 });
  await tap('手动退货');
  await type('长度', '80');
  await tap('创建并退货');
  await screen.findByText('待退数量只有 48 米，本次 80 米');
  await tap('取消');
  await tap('关闭');
  expect(on(line)).toEqual([]);
  // One was weighed, and its label tells its 50 metres, too.
  const asLong = { secondaryLabelValue: 50, secondaryLabelUnit: 'meter' };
  // The total of 100 m below proves that the 50 m of the second label are counted, not the 15 kg.
  change(first, { unifieldLabelValue: 15, unifieldLabelUnit: 'kg', ...asLong });
  await shoot(first, second);
  await screen.findByText('已扫 2 匹');
  await tap('确认退货');
  await screen.findByText('待退数量只有 48 米，本次 100 米');
  await tap('取消');
  await fireEvent.press(screen.getAllByLabelText('移除').at(-1)!);
  await tap('确认');
  await screen.findByText('已扫 1 匹');
  await tap('确认退货');
  await waitFor(() => expect(reports.at(-1)).toBe('success 退货成功！'));
  expect(on(line)).toHaveLength(1);
});

test('of a return that names no quantity any roll is taken', async () => {
  const { line } = await openRefund();
  // Zero means that no quantity was agreed, so it must not be read as a limit that 50 m exceed.
  company.update('RefundItem', line.id, { quantity: 0 });
  await shoot(first);
  await screen.findByText('已扫 1 匹');
  await tap('确认退货');
  await waitFor(() => expect(reports.at(-1)).toBe('success 退货成功！'));
  expect(on(line)).toHaveLength(1);
});

test('a roll that two keepers have scanned is counted once', async () => {
  const { line } = await openRefund();
  await shoot(first, second);
  await screen.findByText('已扫 2 匹');
  // Plays the other keeper: the first roll is put on the line and into stock behind the screen's
  // back, after it was scanned here.
  company.records.put({ ...company.need('RefundItem', line.id), batchClothIds: [rollWith(first).id] });
  change(first, { stockStatus: 'in_stock' });
  await tap('确认退货');
  await waitFor(() => expect(reports.at(-1)).toBe(`error 布匹 ${first} 已在仓库`));
  // The refused roll has left the list, so the second try sends just the other one; with the other
  // keeper's roll the line ends with 2.
  await screen.findByText('已扫 1 匹');
  await tap('确认退货');
  await waitFor(() => expect(reports.at(-1)).toBe('success 退货成功！'));
  expect(on(line)).toHaveLength(2);
});

test('a roll without a label comes back once by its length, and leaves again when it is taken off', async () => {
  const { line } = await openRefund();
  await tap('手动退货');
  await tap('创建并退货');
  await waitFor(() => expect(reports).toEqual(['error 请输入长度']));
  await type('长度', '12,5');
  await tap('创建并退货');
  expect(reports.at(-1)).toBe('error 长度只能填写数字');
  await type('长度', '48');
  hooks.next({ lost: true }, 'allocReturnToStock');
  // Two presses and a lost answer together must still leave one roll of 48 m.
  await pressTwice('创建并退货');
  await screen.findByText('当前已退货 1 匹 48 米');
  expect(on(line)).toMatchObject([{ unifieldLabelValue: 48, stockPositionId: position }]);
  await tap('关闭');
  await secondThought();
  await tap('移除');
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toBe('success 取消配货成功'));
  expect(on(line)).toEqual([]);
});

test('rolls go back to their supplier as they are scanned, or made by their length', async () => {
  const { warehouse, lines } = sold();
  for (const code of [first, second, blue]) {
    // sold() leaves the rolls sold to a customer; to go to a supplier they have to be off the
    // shipment and in stock.
    change(code, {
      shipmentItemId: null,
      stockStatus: 'in_stock',
      allocStatus: 'pickable',
      stockPositionId: position,
    });
  }
  const refund = company.create('PurchaseRefund', {
    number: 'CT1',
    status: 'picking',
    warehouseId: warehouse.id,
  });
  const { productVariantId } = lines[0]!;
  const line = company.create('PurchaseRefundItem', {
    purchaseRefundId: refund.id,
    productVariantId,
    quantity: 200,
    quantityUnit: 'meter',
  });
  const product = {
    id: line.id,
    productVariant: goodsOf(line),
    quantity: 200,
    quantityUnitLabel: meter,
  };
  await openScreen('PurchaseRefundPicking', {
    product,
    id: line.id,
    refundId: refund.id,
    warehouse: { id: warehouse.id, name: '', defaultPosition: null, firstPosition: { id: position } },
  });
  await ready('手动退货');
  // The first scan loses its answer, yet the two good rolls of 50 m still make 100; blue is
  // refused before anything is sent for it.
  hooks.next({ lost: true }, 'returnBatchClothToShipper');
  await shoot(first, second, blue);
  await waitFor(() => expect(reports.at(-1)).toBe('error 颜色不一致'));
  await shows('100');
  expect(on(line)).toHaveLength(2);

  await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
  await tap('确认');
  await shows('50');
  await tap('手动退货');
  await type('长度', '30');
  await tap('创建并退货');
  // 50 m left on the line plus the 30 m just made.
  await shows('80');
  expect(on(line)).toHaveLength(2);

  // A roll that was made and then refused waits for another try, so that nobody makes it again.
  await secondThought();
  await type('长度', '8');
  // The refusal hits the sending, not the making: the 8 m roll exists, and its code is shown in
  // place of the length field.
  hooks.next({ message: '退货单已锁定' }, 'returnBatchClothToShipper');
  await tap('创建并退货');
  await waitFor(() => expect(reports.at(-1)).toMatch(/已创建，但没有退货：退货单已锁定/));
  const made = company.all('BatchCloth').find(({ unifieldLabelValue }) => unifieldLabelValue === 8)!;
  expect(screen.queryByLabelText('长度')).toBeNull();
  await screen.findByDisplayValue(made.code);
});
