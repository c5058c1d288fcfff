/*
 * Plays approvals through from an opened screen to the stored result. Each test puts records into
 * a mock company, opens a screen by its route name, taps by the visible labels, then checks three
 * places: the reports shown, the current route and the records left in the company. `waiting`
 * prepares the state that the tests share, a record and its approval tied to each other.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

const me = () => company.called('Employee', '周雅琴');
const variant = () => company.create('ProductVariant', { name: 'JC01', variantCode: 'C0012' }).id;

/** A record that waits for approval, under the field that tells of what. */
function waiting(type: string, values: object, field: string) {
  // The order matters: the approval needs the record's id, and the record then needs the
  // approval's. With the field 'delAuditing' the record is stored again with `delAuditingId`.
  const record = company.create(type, values);
  const about = { auditableId: record.id, auditableType: type };
  const approval = company.create('Auditing', { approverIds: [me().id], ...about });
  return { approval, record: company.records.put({ ...record, [`${field}Id`]: approval.id }) };
}

function order() {
  // The type comes first, since the status carries its id as well as the order.
  const orderTypeId = company.create('OrderType', { name: '大货' }).id;
  const statusId = company.create('OrderStatus', { name: '待确认', orderTypeId }).id;
  return {
    orderNumber: 'XS1',
    orderTypeId,
    statusId,
    customerId: company.create('Customer', { name: '云裳' }).id,
  };
}
/**
 * The code must equal the one in the BatchCloth row of the table below, because that screen is
 * opened by code and not by id.
 */
const roll = () => ({
  code: '2601000001',
  productVariantId: variant(),
  unifieldLabelValue: 64.6,
  unifieldLabelUnit: 'meter',
  stockStatus: 'in_stock',
});

// `values` are functions, so that their records are created inside the running test and not while
// the table is built. `params` gives each screen its id in the shape it reads.
test.each<[string, type: string, values: () => object, field: string, params: (id: string) => object]>([
  ['AuditingOrderDetail', 'Order', order, 'creationAuditing', (id) => ({ data: { id } })],
  ['AuditingOrderDetail', 'Order', order, 'delAuditing', (id) => ({ data: { id } })],
  [
    'AuditingShipmentDetail',
    'Shipment',
    () => ({ number: 'CK1', status: 'picking' }),
    'delAuditing',
    (id) => ({ data: { id } }),
  ],
  ['AuditingCustomerDetail', 'Customer', () => ({ name: '云裳服饰' }), 'creationAuditing', (id) => ({ id })],
  [
    'AuditingProductDetail',
    'Product',
    () => ({ name: 'JC01', variantCategory: 'finished' }),
    'creationAuditing',
    (productId) => ({ productId }),
  ],
  ['AuditingBatchClothDetail', 'BatchCloth', roll, 'delAuditing', () => ({ code: '2601000001' })],
])('%s decides on the %s, and leads back to the list', async (name, type, values, field, params) => {
  const { record, approval } = waiting(type, values(), field);
  await openScreen(name, { ...params(record.id) });
  await tap('审批通过');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 审核通过']));
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(company.find('Auditing', approval.id)!.status).toBe('approved');
  // An approved void is carried out.
  expect(!!company.find(type, record.id)).toBe(field !== 'delAuditing');
});

test('who comes from the card of an order reads why it was handed in again', async () => {
  const { record, approval } = waiting('Order', order(), 'creationAuditing');
  await openScreen('AuditingOrderDetail', {
    data: { id: record.id },
    approval: { id: approval.id, canApprove: true, reason: '客户压价' },
  });
  // The stored approval has no reason, so this text can only come from the route params.
  await screen.findByText('提交订单：客户压价');
});

test('a failure leaves the record open; who comes after a colleague finds nothing left to decide', async () => {
  const { record, approval } = waiting('Customer', { name: '云裳服饰' }, 'creationAuditing');
  await openScreen('AuditingCustomerDetail', { id: record.id });
  hooks.next({ message: '请稍后再试' }, 'updateAuditingStatus2');
  await tap('拒绝审批');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 请稍后再试']));
  // The form is still open, which lets the second 提交 below go out from the same screen.
  expect(currentRoute()?.name).toBe('AuditingEdit');

  // Written straight to the company, so the open form does not learn of the decision before it
  // sends.
  company.update('Auditing', approval.id, { status: 'refused' });
  await tap('提交');
  // Only the last report is compared, as the first error is still in the list.
  await waitFor(() => expect(reports.at(-1)).toBe('error 该审核已处理：审核未通过'));
  await act(async () => goBack());
  await screen.findAllByText('云裳服饰');
  // The name is awaited first; a screen that has not loaded would lack the button too.
  await waitFor(() => expect(screen.queryByText('审批通过')).toBeNull());
});

test('who comes from the card of a changed price decides that, and voids nothing', async () => {
  const { record, approval: toVoid } = waiting(
    'Shipment',
    { number: 'CK1', status: 'picking' },
    'delAuditing',
  );
  // The shipment now has two approvals. Its own field points at the void, and this one is tied to
  // it only by `auditableId`, so the route param has to settle which is decided.
  const price = company.create('Auditing', {
    approverIds: [me().id],
    auditableId: record.id,
    auditableType: 'Shipment',
    reason: '老客户',
  });
  const approval = {
    id: price.id,
    canApprove: true,
    reason: '老客户',
    editChanges: [{ currentValue: '12' }],
  };
  await openScreen('AuditingShipmentDetail', { data: { id: record.id }, approval });
  await screen.findByText(/修改为 12：老客户/);
  await tap('审批通过');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 审核通过']));
  expect(company.need('Auditing', price.id).status).toBe('approved');
  expect(company.need('Auditing', toVoid.id).status).toBe('pending');
  expect(company.find('Shipment', record.id)).toBeDefined();
});
