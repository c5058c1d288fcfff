/*
 * Drives the picking screens for a line that goes to a factory and for a preorder's line, from
 * scanned codes and typed lengths to the records they leave behind. `openRaw` and `preorder`
 * create the records and hand back `open`, so that a test can add rolls or a setting before the
 * screen appears. Outcomes are checked in the company's records, by `where` or by the lengths of
 * the rolls, while `reports` and `heard` tell what the user was shown and played.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, shoot, tap, type } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { soundSetting } from '@/Utilities/optionConstants';
import { code, codes, inOrder, rolls } from './picking.test.records';

/**
 * Sounds are noted here in turn, a number digit by digit: 32 is heard as '3', '2'.
 */
const { heard }: { heard: string[] } = require('expo-audio');

const meters = { name: 'meter', zh_CN: '米' };
type Unit = 'meter' | 'kg';

/**
 * `rolls` puts its cloths on position 8000000001 as well, so the id is fixed here rather than left
 * to the records. `goods` holds what a document's line and an order item have in common.
 */
function stock(quantityUnit: Unit = 'meter') {
  const warehouse = company.create('Warehouse', { name: '坯布仓', defaultPositionId: '8000000001' });
  company.create('StockPosition', { id: '8000000001', name: 'A1', warehouseId: warehouse.id });
  const variant = company.create('ProductVariant', { name: '斜纹', variantCode: '本白', quantityUnit });
  return { warehouse, variant, goods: { productVariantId: variant.id, quantity: 500, quantityUnit } };
}

/** Opens a line that goes to a factory. */
async function openRaw() {
  const { warehouse, variant, goods } = stock();
  const shipment = company.create('RawClothsShipment', { status: 'picking', warehouseId: warehouse.id });
  const line = company.create('RawClothsShipmentItem', { ...goods, shipmentId: shipment.id, batchCount: 10 });
  const open = async () => {
    await openScreen('RawClothShipmentPickingStorage', {
      product: {
        id: line.id,
        productVariant: { id: variant.id, name: '斜纹' },
        quantity: 500,
        quantityUnitLabel: meters,
      },
      data: { id: shipment.id, warehouseId: warehouse.id },
    });
    await screen.findByText(/\/ 500 米/);
  };
  return { line, open };
}

/** Opens a line for which stock is held, for an order or just for a customer. */
function preorder({ ofOrder = true, unit = 'meter' as Unit } = {}) {
  const { warehouse, variant, goods } = stock(unit);
  const { id: preorderId } = company.create('Preorder', { status: 'picking', warehouseId: warehouse.id });
  // Stock is held under the order item where there is one, otherwise under the preorder's line
  // itself; `holder` is whichever of the two applies.
  const orderItem = ofOrder ? company.create('OrderItem', goods) : undefined;
  const line = company.create('PreorderItem', { ...goods, preorderId, orderItemId: orderItem?.id });
  const open = async () => {
    await openScreen('PickingStorageForPreorder', {
      item: { id: line.id, productVariant: { id: variant.id, name: '斜纹', images: [] } },
      product: orderItem && { id: orderItem.id, quantityUnitLabel: { name: unit } },
      warehouse: { id: warehouse.id, defaultPosition: { id: '8000000001' } },
      preorderId,
    });
    // This proves that the held rolls were asked for, not that the answer is on the screen yet.
    await waitFor(() => expect(hooks.count('heldForPreorderItem')).toBeGreaterThan(0));
  };
  return { line, holder: orderItem ?? line, open };
}

/**
 * A hold sits in an object of its own, so `holdId` is looked up one level deeper than the other
 * keys. The codes come sorted, which makes the result independent of the order in which the scans
 * were handled.
 */
const where = (key: string, id: string) =>
  company
    .all('BatchCloth')
    .filter((roll) => (key === 'holdId' ? roll.hold?.holdId : roll[key]) === id)
    .map((roll): string => roll.code)
    .toSorted(inOrder);

beforeEach(() => {
  heard.length = 0;
});

test('rolls for a factory are scanned in a burst, counted by the server, and the page stays', async () => {
  const { line, open } = await openRaw();
  rolls(line, 32);
  store.dispatch(printSetting.printSettingSuccess({ soundSetting: soundSetting[2] }));
  await open();
  // Code 1 comes twice and must count once: 33 scans leave 32 rolls, and 32 times 50 makes the
  // 1600 below.
  await shoot(...codes(32), code(1));
  await waitFor(() => expect(where('rawClothsShipmentItemId', line.id)).toEqual(codes(32)), {
    timeout: 60_000,
  });
  await screen.findByText(/1600/);
  await waitFor(() => expect(heard.slice(-2)).toEqual(['3', '2']));
  // The newest roll stands first here. With 30 to a page, rolls 32 to 3 fill the first page and
  // roll 2 waits on the second.
  await screen.findByLabelText(`操作 ${code(32)}`);
  expect(screen.queryByLabelText(`操作 ${code(2)}`)).toBeNull();
  expect(screen.queryByLabelText('移除')).toBeNull();
  await tap('查看下一页');
  await screen.findByLabelText(`操作 ${code(2)}`);

  await tap('结束录入');
  await screen.findByText('当前匹数：32 匹');
  await act(async () => goBack());
});

test('a roll for a factory is divided or made on the spot, and what comes of it is picked', async () => {
  const { line, open } = await openRaw();
  rolls(line, 1, 1, { unifieldLabelValue: 100 });
  await open();
  await shoot(code(1));
  await tap(`操作 ${code(1)}`);
  expect(screen.queryByText('编辑')).toBeNull();
  await tap('分匹  ');
  // The whole 100 can't be split off, as nothing would remain; 30 leaves 70 on the old roll.
  await type('数量', '100');
  await tap('保存');
  expect(reports.at(-1)).toBe('short 数量不可大于原布匹数量');
  await type('数量', '30');
  // Until a second tap on a dialog's button is meant anew.
  await act(() => new Promise((passed) => setTimeout(passed, 1000)));
  await tap('保存');
  // Found by variant and not by line, so a piece that was not picked would show up here, too.
  const lengths = () =>
    company.records
      .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
      .map(({ unifieldLabelValue, allocStatus }) => `${unifieldLabelValue} ${allocStatus}`);
  await waitFor(() => expect(lengths()).toEqual(['70 picked', '30 picked']));
  await waitFor(() => expect(reports).toContain('success 操作成功'));

  await tap('手动出仓');
  await screen.findByText('当前已出仓 2 匹 100 米');
  expect(screen.queryByText('优先选择布匹')).toBeNull();
  await type('长度', '48');
  await tap('创建并打印');
  await waitFor(() => expect(lengths()).toEqual(['70 picked', '30 picked', '48 picked']));
  await screen.findByText('当前已出仓 3 匹 148 米');
});

test.each([true, false])('rolls are held for a preorder and released (of an order: %s)', async (ofOrder) => {
  const { line, holder, open } = preorder({ ofOrder });
  rolls(line, 3);
  await open();
  // One allocation loses its answer, yet each roll ends up held and is reported exactly once.
  hooks.next({ lost: true }, 'allocBatchClothToPreorder');
  await shoot(...codes(3));
  await waitFor(() => expect(where('holdId', holder.id)).toEqual(codes(3)));
  await waitFor(() => expect(reports.filter((report) => report === 'short 预占成功')).toHaveLength(3));
  await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(3));
  await screen.findByText('150');
  hooks.next({ lost: true }, 'releaseBatchClothStock');
  await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
  await tap('确认');
  await waitFor(() => expect(reports).toContain('success 取消配货成功'));
  expect(where('holdId', holder.id)).toHaveLength(2);
});

test('a length for a preorder is cut off one roll, which the user chooses', async () => {
  const { line, holder, open } = preorder();
  rolls(line, 2);
  await open();
  await tap('手动出仓');
  await type('长度', '20');
  await tap('剪样模式');
  const boxes = await screen.findAllByRole('checkbox');
  await fireEvent.press(boxes[0]!);
  // Both boxes are pressed, but only one roll may be cut: a single piece of 20 is held in the end,
  // not two.
  await fireEvent.press(boxes[1]!);
  await tap('确认出仓');
  await waitFor(() => expect(reports).toContain('success 出仓成功'));
  const held = company.all('BatchCloth').filter(({ hold }) => hold?.holdId === holder.id);
  expect(held.map(({ unifieldLabelValue }) => unifieldLabelValue)).toEqual([20]);
  await screen.findByLabelText('移除');
});

test('a roll made for a preorder in kilograms has the unit of its variant', async () => {
  const { holder, open } = preorder({ unit: 'kg' });
  await open();
  await tap('手动出仓');
  expect(screen.queryByText('单位')).toBeNull();
  await type('长度', '22');
  await tap('创建出仓');
  await waitFor(() => expect(where('holdId', holder.id)).toHaveLength(1));
  // No rolls were created beforehand, so the only one in the records is the one made on the
  // screen.
  const [made] = company.all('BatchCloth');
  expect(made).toMatchObject({
    unifieldLabelValue: 22,
    unifieldLabelUnit: 'kg',
    stockPositionId: '8000000001',
  });
});
