/*
 * Checks that the rights of a staff member decide what the screens draw, and that a screen already
 * open follows when somebody else signs in. Each test begins as the one who may do everything,
 * makes its own records on the server in this process, and then signs in a person with fewer
 * rights. What must be gone is checked together with something that must still be there, so that
 * an empty or unfinished screen can't pass for a discreet one.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, openScreen, signInAs, tap } from './testing';

/** A keeper sees neither customers nor prices, whatever list he gets to. */
test.each([
  [
    'Refunds',
    'Refund',
    { number: 'TH1', refundType: 'return', status: 'pending', sumMoney: 200, currencyUnit: 'rmb' },
  ],
  ['Offers', 'Offer', { number: 'XY1', status: 'pending' }],
  ['StrikeOffs', 'StrikeOff', { number: 'DY1', status: 'pending_approval' }],
  ['PreorderList', 'Preorder', { number: 'YZ1', status: 'picking', variantCategory: 'finished' }],
])(
  '%s calls its records by their numbers for those who may not see customers',
  async (route, type, record) => {
    const customer = company.create('Customer', { name: '华彩' });
    company.create(type, { ...record, customerId: customer.id });
    await openScreen(route);
    await screen.findByText(/华彩/);
    await signInAs('马小军');
    // The screen stays open through the change of staff, so the name may linger until it is drawn
    // anew.
    await waitFor(() => expect(screen.queryByText(/华彩/)).toBeNull());
    await screen.findAllByText(record.number);
    // Of the four records only the refund, with its `sumMoney` of 200, has an amount to give away.
    expect(screen.queryByText(/200 /)).toBeNull();
  },
);

test('the turnover is for those who may see amounts', async () => {
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  const customer = company.create('Customer', { name: '华彩' });
  const kept = { customerId: customer.id, warehouseId: warehouse.id, batchCategory: 'goods' };
  const shipment = company.create('Shipment', { ...kept, status: 'shipped', shippedAt: company.now() });
  const variant = company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished' });
  company.create('ShipmentItem', { shipmentId: shipment.id, productVariantId: variant.id, price: 2 });
  const opened = { defaultFilterValue: { showShippedPrice: true } };
  await openScreen('CustomerShipmentReport', opened);
  await screen.findByText(/已回款金额/);
  await signInAs('马小军');
  await waitFor(() => expect(screen.queryByText(/已回款金额/)).toBeNull());
  // One shipment was made, hence the 1: the count has to stay when the amount goes.
  await screen.findByText(/共计 1 个出仓单/);
});

test('goods of a plan go to somebody without a name for those who may not see customers', async () => {
  const customer = company.create('Customer', { name: '华彩' });
  const variant = company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished' });
  const goods = { productVariantId: variant.id, quantity: 100, quantityUnit: 'meter' };
  const plan = company.create('Production', { ...goods, sn: 'SC1', status: 'working', flowType: 'outer' });
  // The item names the plan, which is what ties the shipment to it.
  const items = [{ ...goods, productionId: plan.id }];
  company.create('Shipment', { number: 'CK1', status: 'pending', customerId: customer.id, items });
  // Signed in before the screen opens, unlike above: nothing was drawn for anybody else.
  await signInAs('马小军');
  await openScreen('ProductionDetail', { data: { id: plan.id } });
  await tap('出入仓');
  await screen.findAllByText('CK1');
  expect(screen.queryByText('华彩')).toBeNull();
});

test('who may make no customers is led to no form for one, which would be refused at its end', async () => {
  await openScreen('CreateShipmentWithoutOrder');
  // It has to be there first, or its absence after the sign-in would prove nothing.
  await screen.findByLabelText('新建客户');
  const role = company.create('Role', { name: 'newcomer', appMenu: [], appMenuAllowed: ['Products'] });
  company.create('Employee', { name: '新人', roleId: role.id });
  await signInAs('新人');
  await waitFor(() => expect(screen.queryByLabelText('新建客户')).toBeNull());
  // The prompt to choose a customer stays.
  expect(screen.getByText('请选择客户')).toBeOnTheScreen();
});
