/*
 * Feeds codes to the scan screens through camera events and the text field of the gun, then checks
 * which route is on top of the navigation store, which requests went out and which messages were
 * reported. Records are created in `company` before their code is scanned, since the look-up asks
 * for them. A typical test goes through `openScanner`, `see` and `shown` in that order. `hooks`
 * logs the requests and can also hold an answer back or replace it.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import * as ImagePicker from 'expo-image-picker';
import { SITE_URL } from '@/Platform/settings';
import { company, hooks, openScreen, reports, tap } from '@/Shell/testing';
import { goBack, navigate } from '@/Store/navigation';
import type { Routes } from '@/Store/routes';
import store from '@/Store/store';

/** The screens to which codes lead, those of later areas among them. */
const records: Routes = Object.fromEntries(
  [
    'BatchClothDetail',
    'BatchCloths',
    'IncomingStorageDetail',
    'NewProductionDetail',
    'OrderDetail',
    'OutStorageDetail',
    'PackageDetail',
    'PreorderDetail',
    'ProductDetail',
    'ProductionDetail',
    'ProductVariantDetail',
    'PurchaseRefundDetail',
    'RefundDetail',
    'SpotOrderShipmentDetail',
  ].map((name) => [name, { getComponent: () => () => null }]),
);

/**
 * Gives name and params of the top route as a pair, so one comparison covers both, such as
 * `['PackageDetail', { id }]`.
 */
const shown = () => {
  const { routeName, params } = store.getState().nav.routes.at(-1)!;
  return [routeName, params];
};

/**
 * Waiting for the title also waits out the half second in which the screen shows nothing but its
 * loading overlay. Before that there is neither a camera nor a tab to press.
 */
async function openScanner(routes = records) {
  await openScreen('QrCodeScan', undefined, routes);
  await screen.findByText('扫描二维码');
}

/**
 * The camera is looked up anew for each code, and waited for, because the screen takes it away
 * while it isn't listening.
 */
const see = async (data: string) =>
  fireEvent(await screen.findByTestId('camera'), 'barcodeScanned', { data });

const id = '9f86d081-884c-4d65-9a2f-eaa0c55ad015';
/**
 * Differs from `id` because a `Product$` code is looked up as a variant first. Under an id of its
 * own, the product can't be taken for the variant of the row before.
 */
const productId = '3c9909af-ec25-464a-8a3c-41a3f1b8c1d0';
const code = '2603090001';

/**
 * The type is what `company` creates, and needn't be the kind in the text: a Package is printed as
 * `P$…`, and a ProductVariant as `Product$…`. The first two rows name the same roll, once bare and
 * once behind the address of the site.
 */
const targets: [type: string, text: string, route: string, params: object][] = [
  ['BatchCloth', code, 'BatchClothDetail', { code }],
  ['BatchCloth', `${SITE_URL}?${code}`, 'BatchClothDetail', { code }],
  ['Package', `P$${id}`, 'PackageDetail', { id }],
  ['Order', `${SITE_URL}?Order$${id}`, 'OrderDetail', { data: { id } }],
  // Printed when the company had another address.
  ['Shipment', `http://former.example/?Shipment$${id}`, 'OutStorageDetail', { data: { id } }],
  [
    'SpotOrderShipment',
    `${SITE_URL}?SpotOrderShipmentDetail$${id}`,
    'SpotOrderShipmentDetail',
    { shipmentId: id },
  ],
  ['Preorder', `${SITE_URL}?Preorder$${id}`, 'PreorderDetail', { id }],
  ['Reception', `${SITE_URL}?Reception$${id}`, 'IncomingStorageDetail', { data: { id } }],
  ['Refund', `${SITE_URL}?Refund$${id}`, 'RefundDetail', { id }],
  ['PurchaseRefund', `${SITE_URL}?PurchaseRefund$${id}`, 'PurchaseRefundDetail', { id }],
  ['ProductVariant', `${SITE_URL}?Product$${id}`, 'ProductVariantDetail', { data: { productVariantId: id } }],
  ['Product', `${SITE_URL}?Product$${productId}`, 'ProductDetail', { productId }],
  ['Production', `${SITE_URL}?Production$${id}`, 'ProductionDetail', { data: { id } }],
];

// One scanner reads all rows in turn. Going back at the end of a row gives it the focus again,
// which it waits for before it is done with a code.
test('every code leads to the screen of its record', async () => {
  await openScanner();
  for (const [type, text, route, params] of targets) {
    // The status of a reception decides its route, so it has to be set for the row to be
    // predictable. A roll is found by its code and not by its id.
    const record = company.create(type, {
      id: type === 'Product' ? productId : id,
      ...(type === 'BatchCloth' && { code }),
      ...(type === 'Reception' && { status: 'arrived' }),
    });
    await see(text);
    await waitFor(() => expect(shown()).toEqual([route, params]));
    // Nearly all rows share one id, so each record is voided before the next row creates its own.
    company.void(type, record.id);
    await act(async () => goBack());
  }
});

// The code is the same as in the Production row above; only the menu that the role allows makes
// the difference between the two pages.
test('a role that works with the newer plans sees the newer page of one', async () => {
  const { roleId } = company.called('Employee', '周雅琴');
  company.update('Role', roleId, { appMenuAllowed: ['NewProductions'] });
  company.create('Production', { id });
  await openScanner();
  await see(`${SITE_URL}?Production$${id}`);
  await waitFor(() => expect(shown()).toEqual(['NewProductionDetail', { data: { id } }]));
});

// The text has no kind, so the tab alone decides what it is looked up as. Under the first tab, the
// same ten digits would be asked for as a roll.
test('a position is read under its own tab', async () => {
  company.create('StockPosition', { id: '8000000001', name: 'A-01-01' });
  await openScanner();
  await tap('仓位');
  await see('8000000001');
  const position = { stockPositionId: '8000000001', stockPositionName: 'A-01-01' };
  await waitFor(() => expect(shown()).toEqual(['BatchCloths', { data: position }]));
});

// Three scans hold two different texts, and the repeated one counts once: two messages and two
// requests.
test('what nobody knows is told once while it is in sight, and asked for only where it can be ours', async () => {
  await openScanner();
  for (const text of ['9999999999', '9999999999', '8888888888']) await see(text);
  const unknown = 'error 抱歉，没有找到相关订单！';
  await waitFor(() => expect(reports).toEqual([unknown, unknown]));
  expect(hooks.count('clothJustId')).toBe(2);

  // Log and reports are emptied so that the second half counts only its own. A foreign address and
  // an unheard-of kind are reported without a request, hence the single operation in the log.
  // `constructor` stands for names that every plain object inherits and that mustn't be found as a
  // kind.
  hooks.reset();
  reports.length = 0;
  const elsewhere = 'https://elsewhere.example/2603090001';
  for (const text of [elsewhere, `${SITE_URL}?constructor$${id}`]) await see(text);
  await see(`${SITE_URL}?Production$${id}`);
  await waitFor(() => expect(reports).toEqual([unknown, unknown, 'error 抱歉，没有找到相关生产计划！']));
  expect(hooks.log.map(({ operation }) => operation)).toEqual(['productionJustId']);
});

test('the camera has a torch, and says so when it may not be used', async () => {
  await openScanner();
  expect((await screen.findByTestId('camera')).props.enableTorch).toBe(false);
  await tap('手电筒');
  expect(screen.getByTestId('camera').props.enableTorch).toBe(true);

  // The refusal holds for one request only and has to be in place before the switch. Going to the
  // gun and back mounts the camera anew, which makes it ask for the permission again.
  jest.spyOn(ImagePicker, 'requestCameraPermissionsAsync').mockResolvedValueOnce({ granted: false } as never);
  await tap('码枪模式');
  await tap('普通模式');
  await screen.findByText(/未获得相机权限/);
  expect(screen.getByText('去设置')).toBeVisible();
  expect(screen.queryByTestId('camera')).toBeNull();
});

// The first look-up is held back, so the second code arrives while the first is still being worked
// on.
test('codes that the gun reads while another is looked up open one after another', async () => {
  for (const code of ['2603090001', '2603090002']) company.create('BatchCloth', { code });
  const answer = hooks.hold('clothJustId');
  await openScanner();
  await tap('码枪模式');
  expect(screen.getByRole('header')).toHaveTextContent('码枪监听中...');
  const gun = await screen.findByLabelText('码枪');
  await fireEvent(gun, 'change', { nativeEvent: { text: '2603090001' }, timeStamp: 0 });
  // The event carries the whole text of the field, not just the new keys: the first ten digits are
  // the code from before, the last ten are the second one.
  await fireEvent(gun, 'change', { nativeEvent: { text: '26030900012603090002' }, timeStamp: 500 });
  answer();
  await waitFor(() => expect(shown()).toEqual(['BatchClothDetail', { code: '2603090001' }]));
  // The second code has to wait for this: the first is finished only when the scanner has the
  // focus again.
  await act(async () => goBack());
  await waitFor(() => expect(shown()).toEqual(['BatchClothDetail', { code: '2603090002' }]));
});

describe('the login page of the desktop client', () => {
  const signIns = () => hooks.log.filter(({ operation }) => operation === 'signInQR');

  // The log is checked while the question is on screen, which proves that showing it sends nothing
  // yet.
  test('signs in only after a yes, and leads back to the start', async () => {
    await openScanner();
    await see('suolan-login-42');
    await screen.findByText('梭澜 PC 版登录确认');
    expect(signIns()).toEqual([]);
    await tap('确认登录');
    await screen.findByText('扫码登录成功');
    expect(signIns().map(({ variables }) => variables)).toEqual([{ input: { qrToken: 'suolan-login-42' } }]);
    await tap('确定');
    await waitFor(() =>
      expect(store.getState().nav.routes.map((route: any) => route.routeName)).toEqual(['Root']),
    );
  });

  // The prepared answer has a message but no status of 200, so it counts as a refusal. The sheet
  // stays open beneath the alert, and its cancel button still has to work.
  test('can be turned down, also after a refusal', async () => {
    hooks.next({ message: '二维码已失效' }, 'signInQR');
    await openScanner();
    await see('suolan-login-42');
    await tap('确认登录');
    await screen.findByText('二维码已失效');
    await tap('确定');
    await tap('取消登录');
    await waitFor(() => expect(shown()[0]).toBe('Root'));
  });
});

// Both texts arrive within one `act`, before the screen can render again, and still only the first
// may reach the callback. It comes with its address, since this scanner doesn't parse anything.
test('the scanner of another screen hands over the first text as it is, and leaves', async () => {
  const read = jest.fn();
  await openScreen('QrCodeScanWithCallback', { callback: read });
  const camera = await screen.findByTestId('camera');
  await act(async () => {
    for (const data of [`${SITE_URL}?Shipment$${id}`, '2603090001']) camera.props.onBarcodeScanned({ data });
  });
  expect(read.mock.calls).toEqual([[`${SITE_URL}?Shipment$${id}`]]);
  expect(shown()[0]).toBe('Root');

  // Here the callback opens a screen on top of the scanner. The scanner has to vanish from beneath
  // it, so going back leads to the root and not to a camera.
  const open = (scanned: string) => navigate('BatchClothDetail', { code: scanned });
  await openScreen('QrCodeScanWithCallback', { callback: open }, records);
  await see(code);
  expect(shown()).toEqual(['BatchClothDetail', { code }]);
  await act(async () => goBack());
  expect(shown()[0]).toBe('Root');
});
