/*
 * Signs in a staff member who may only look, and checks that the screens offer nothing which the
 * server would then refuse. Records are made directly in the test company before the page is
 * opened, so that its buttons have something to act on. The first test presses whatever a page
 * offers and searches the reports for a refusal; the others check that rolls can be read and that
 * lists offer no batch changes.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, goBack } from '@/Store/navigation';
import { dialogs } from '@/Utilities/dialog';
import { wait } from '@/Utilities/wait';
import { company, openScreen, reports, signInAs, tap } from './testing';

const create = (type: string, values: object) => company.create(type, values).id;
const data = (id: string) => ({ data: { id } });

/** Makes a record with one line, on which work is still to be done. */
function pending(type: string, values: object, key: string, line?: object) {
  // The line needs a variant to point to. Its type is the record's type plus "Item", and `key`
  // names the field that ties it to the record, such as `shipmentId` on a ShipmentItem.
  const productVariantId = create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const id = create(type, values);
  create(`${type}Item`, { [key]: id, productVariantId, quantityUnit: 'meter', ...line });
  return id;
}

/**
 * Each function makes its records when called and returns the parameters its page is opened with.
 * Some pages take the id inside `data`, others take it bare or take a code.
 */
const pages = {
  OrderDetail() {
    const orderTypeId = create('OrderType', { name: '大货订单' });
    // Two statuses are made, but the order gets the first, so a later one is left for it to move
    // to.
    const [statusId] = ['待确认', '生产中'].map((name) => create('OrderStatus', { name, orderTypeId }));
    const customerId = create('Customer', { name: '云裳服饰' });
    return data(
      pending('Order', { orderNumber: 'XS1', orderTypeId, statusId, customerId }, 'orderId', {
        quantity: 100,
      }),
    );
  },
  OutStorageDetail: () => data(pending('Shipment', { number: 'CK1', status: 'picking' }, 'shipmentId')),
  ProductionDetail() {
    const plan = create('Production', { sn: 'SC1', status: 'working', quantity: 100, quantityUnit: 'meter' });
    const procedureTypeId = create('ProcedureType', { name: '染色' });
    create('Procedure', { productionId: plan, procedureTypeId, status: 'working' });
    return data(plan);
  },
  IncomingStorageDetail: () =>
    data(pending('Reception', { number: 'RK1', status: 'arrived' }, 'receptionId')),
  RawClothReceptionPurchaseDetail: () =>
    data(pending('RawClothsReception', { number: 'CG1', status: 'purchased' }, 'receptionId')),
  TransferShipmentDetail: () =>
    data(pending('TransferShipment', { number: 'DC1', status: 'picking' }, 'shipmentId')),
  RawClothShipmentDetail: () =>
    data(pending('RawClothsShipment', { number: 'FC1', status: 'picking' }, 'shipmentId')),
  PreorderDetail: () => ({ id: pending('Preorder', { number: 'YZ1', status: 'picking' }, 'preorderId') }),
  BatchClothDetail() {
    const productVariantId = create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
    create('BatchCloth', { code: '270101000001', stockStatus: 'in_stock', productVariantId });
    return { code: '270101000001' };
  },
  CustomerDetail: () => ({ id: create('Customer', { name: '云裳服饰' }) }),
};

/** Says yes to whatever is asked, and comes back from wherever that leads. */
async function goThrough(page: string) {
  // Gives the press time to open a dialog or a page before looking for one.
  await act(() => wait(20));
  // An answer can lead to a further question, so it goes on until no dialog is shown. The last
  // button is taken for the yes.
  for (let asked = dialogs.shown(); asked; asked = dialogs.shown()) {
    const { buttons } = asked;
    await act(async () => dialogs.close(asked!, buttons.at(-1)));
    await act(() => wait(20));
  }
  // Stops as soon as the page is shown again, and after three steps back at the latest, so a lost
  // page can't hang the test.
  for (let back = 0; back < 3 && currentRoute()?.name !== page; back++) await act(async () => goBack());
}

test.each(Object.entries(pages))(
  'the server refuses nothing that %s offers to who only looks',
  async (page, open) => {
    const opened = open();
    await signInAs('曹阿姨');
    await openScreen(page, opened);
    await act(() => wait(200));
    // A page that failed would have little to press and would pass without proving anything.
    expect(screen.queryByText('重试')).toBeNull();
    // Queried anew at every use, since a press can change what is on the screen.
    const buttons = () => screen.getAllByRole('button');
    const items = () => screen.queryAllByRole('menuitem');
    // The first one leads back.
    for (let at = 1; at < buttons().length; at++) {
      // A button is pressed once, and once more for each further entry of the menu it opens. With
      // a menu of three, `entries` grows from 1 to 3 at the first press, and the button is pressed
      // three times to reach entries 0, 1 and 2, because choosing one may close the menu.
      let entries = 1;
      for (let entry = 0; entry < entries && buttons()[at]; entry++) {
        await fireEvent.press(buttons()[at]!);
        await act(() => wait(20));
        entries = Math.max(entries, items().length);
        if (items()[entry]) await fireEvent.press(items()[entry]!);
        await goThrough(page);
      }
    }
    // Compares the list instead of its length, so a failure prints the refusals.
    expect(reports.filter((report) => report.includes('暂无权限'))).toEqual([]);
  },
);

test.each([
  ['OutStorageDetail', 'shipmentItemId'],
  ['TransferShipmentDetail', 'transferShipmentItemId'],
  ['RawClothShipmentDetail', 'rawClothsShipmentItemId'],
  ['PreorderDetail', 'preorderItemId'],
] as const)('who only looks at %s reads which rolls are on a line', async (page, key) => {
  const opened = pages[page]();
  // Derives the type of the line from its key: `shipmentItemId` gives "S" plus "hipmentItem", thus
  // ShipmentItem.
  const type = key.charAt(0).toUpperCase() + key.slice(1, -2);
  const [line] = company.all(type);
  const { productVariantId, id } = line!;
  const length = { unifieldLabelValue: 47.5, unifieldLabelUnit: 'meter', quantityUnit: 'meter' };
  // The roll hangs on the line by `key`, and its length of 47.5 is what the screen is searched for
  // afterwards.
  create('BatchCloth', { code: '270101000009', productVariantId, ...length, [key]: id });
  await signInAs('曹阿姨');
  await openScreen(page, opened);
  await tap('查看布匹');
  await screen.findByText(/47\.5/);
  // Reading the rolls must not bring along the scanner for adding some.
  expect(screen.queryByLabelText('码枪')).toBeNull();
});

test.each(['Productions', 'ProductionSubordinates', 'Order', 'IncomingStorageList', 'Payables'])(
  'who only looks at %s ticks nothing for a change that is refused in the end',
  async (list) => {
    await signInAs('曹阿姨');
    await openScreen(list);
    // No records are made here, so this text tells that the list has finished loading. Checked
    // earlier, the missing batch entries would prove nothing.
    await screen.findAllByText('找不到相关信息');
    await act(() => wait(100));
    // Not every list has to have this menu; where there is one, it is opened first, as batch
    // entries may be inside.
    const menu = screen.queryByLabelText('更多');
    if (menu) await fireEvent.press(menu);
    expect(screen.queryAllByText(/^批量/)).toEqual([]);
  },
);
