/*
 * Tests two screens through the app's own navigation: the quality report of an order, against
 * records created in the test company, and the list of recommended rolls, which gets its data from
 * the route alone. They look for the texts a user reads, and the first also counts queries.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, tap } from '@/Shell/testing';

/**
 * Creates one merged roll of 90.5 metres and its two parts, 50.5 in stock and 40 shipped and
 * defective, with one flaw on the latter. All three belong to the order.
 */
function setup() {
  const { id: orderTypeId } = company.create('OrderType', { name: '大货订单' });
  const order = company.create('Order', { orderNumber: 'XS-1', orderTypeId });
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const roll = (code: string, value: number, more: object) =>
    company.create('BatchCloth', {
      code,
      orderId: order.id,
      productVariantId: variant.id,
      unifieldLabelValue: value,
      unifieldLabelUnit: 'meter',
      sample: false,
      ...more,
    });
  // Both were merged, and count once.
  const { id: parentId } = roll('2601000003', 90.5, { stockStatus: 'in_stock' });
  roll('2601000001', 50.5, { stockStatus: 'in_stock', parentId });
  const flawed = roll('2601000002', 40, { stockStatus: 'shipped', qcStatus: 'defective', parentId });
  company.create('Defect', { batchClothId: flawed.id, location: 3, deductPoints: 4 });
  return order;
}

test('the report of an order tells how sound its rolls are, and is new after a look at one of them', async () => {
  // The parts are what is counted: 2 rolls, 50.5 + 40 = 90.5 metres, 40 of them defective. Had the
  // parent been counted too, it would be 3 rolls and 181 metres.
  const order = setup();
  await openScreen('OrderQcReport', { data: { id: order.id } });
  await screen.findByText('共计 2 匹布，合 90.5 米，0 公斤， 含 40 米 次品，计 1 个瑕疵');
  expect(screen.getByText('剩余在库 1 匹')).toBeOnTheScreen();
  expect(screen.getByText('已发货 1 匹')).toBeOnTheScreen();
  await tap('1 个瑕疵');
  await screen.findByText('No.2601000002');
  // Emptied just before going back, so that the count of 1 covers only the query sent on return
  // and not the one that first filled the report.
  hooks.log.length = 0;
  await tap('返回');
  await waitFor(() => expect(hooks.count('orderBatchCloths')).toBe(1));
});

// Also pins two details: 45.254 is shown with two decimals as 45.25, and a roll without a quality
// state is called 正常.
test('recommended rolls tell what, how much and where', async () => {
  const label = (zh_CN: string) => ({ name: zh_CN, zh_CN });
  const roll = {
    id: '1',
    code: '2601000001',
    createdAt: '2026-03-09T14:05:00+08:00',
    unifieldLabelValue: 45.254,
  };
  await openScreen('RecommendBatchCloth', {
    data: {
      batchCloths: [
        {
          ...roll,
          unifieldLabelUnitLabel: label('米'),
          stockFullName: '成品仓 A-01-01',
          qcStatusLabel: null,
        },
      ],
    },
  });
  for (const text of [
    '编号：2601000001',
    '入仓时间：2026-03-09',
    '数量：45.25 米',
    '位置：成品仓 A-01-01',
    '正常',
  ]) {
    await screen.findByText(text);
  }
});
