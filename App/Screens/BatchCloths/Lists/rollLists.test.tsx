/*
 * Runs the roll screens against a made-up company: records are created, a screen is opened by its
 * route name, and the tests tap through it as a user would. They check what is on screen, what the
 * queries were asked for and which messages were reported. Screens that are opened from there are
 * mostly replaced by stubs that record their parameters. Rolls are told apart by codes made from
 * their lengths, so a list can be checked by naming lengths.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { linkDevice, unlinkDevice } from '@/Scanning/Devices/linkedDevice';
import { company, hooks, openScreen, reports, secondThought, tap, tapInVain, type } from '@/Shell/testing';
import type { Screen } from '@/Store/nav';
import { goBack } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { formatDate } from '@/Utilities/dates';
import { events } from '@/Utilities/events';

/** Two positions, and a variant with whatever rolls are described. */
function setup(...rolls: { unifieldLabelValue: number; [name: string]: unknown }[]) {
  // Both positions belong to one warehouse. Rolls lie in the first one unless their description
  // says otherwise.
  const { id: warehouseId } = company.create('Warehouse', { name: '成品仓' });
  const [here, there] = ['A-1', 'A-2'].map(
    (name) => company.create('StockPosition', { name, warehouseId, stockFullName: name }).id,
  );
  const { id: productId } = company.create('Product', { name: 'JC01' });
  const variant = company.create('ProductVariant', {
    name: 'JC01',
    productId,
    variantCode: 'C01',
    quantityUnit: 'meter',
    variantCategory: 'finished',
  });
  /** The code of a roll tells how long it is. */
  const make = (roll: { unifieldLabelValue?: number; [name: string]: unknown }) => {
    // Defaults that a description can replace. The length of 1 keeps rolls whose length does not
    // matter small in the sums.
    const own = { productVariantId: variant.id, unifieldLabelUnit: 'meter', unifieldLabelValue: 1 };
    const made = company.create('BatchCloth', { ...own, stockStatus: 'in_stock', stockPositionId: here });
    // The description is spread last and so wins over stock status, position and code. A roll
    // described without a length gets no digits in its code, and the pattern in listed passes over
    // it.
    return company.records.put({ ...made, code: `R${roll.unifieldLabelValue}`, ...roll });
  };
  return { variant, here, there, make, rolls: rolls.map(make) };
}

/** The list reuses its rows, so they stand in any order. */
const listed = () => new Set(screen.queryAllByText(/^R\d\d$/).map(({ children }) => children[0]));
/**
 * Waits until exactly these rolls are shown, in whatever order. Called without lengths, it waits
 * for an empty list.
 */
const lists = (...lengths: number[]) =>
  waitFor(() => expect(listed()).toEqual(new Set(lengths.map((length) => `R${length}`))));

/**
 * Opens the menu of the filter bar by the text it shows at the moment, then picks another entry.
 * The first argument therefore changes as filters are chosen.
 */
const choose = async (bar: string, entry: string) => {
  await tap(bar);
  await tap(entry);
};

/** A screen that another one opens, and what it was opened with. */
function stub() {
  // Filled on each render of the stub, with the parameters of the route. Callbacks among them can
  // be called by a test in place of the real screen.
  const opened: Record<string, any>[] = [];
  const Stub = ({ route }: Screen) => {
    opened.push(route.params!);
    return null;
  };
  return { opened, route: { getComponent: () => Stub } };
}

test('the rolls of a position stay those of the position, whatever is filtered, sorted and lifted', async () => {
  // Lengths 10 and 20 lie in stock here. The roll of 30 has left but keeps its position, and the
  // one of 40 below lies elsewhere, so it must never turn up.
  const { here, there, rolls, make } = setup(
    { unifieldLabelValue: 10 },
    { unifieldLabelValue: 20 },
    { unifieldLabelValue: 30, stockStatus: 'shipped', qcStatus: 'defective' },
  );
  make({ unifieldLabelValue: 40, stockPositionId: there });
  // The tab for defects goes by such records: only the roll of 20 has one.
  company.create('Defect', { batchClothId: rolls[1]!.id });
  await openScreen('RawBatchCloths', { data: { stockPositionId: here, stockPositionName: 'A-1' } });
  await lists(10, 20);
  expect(screen.getByText('仓位 A-1')).toBeOnTheScreen();
  // A list opened for a position starts without a selected tab, although it asks for the same as
  // the first one.
  expect(screen.queryAllByRole('tab', { selected: true })).toEqual([]);

  await tap('有瑕疵');
  await lists(20);
  await choose('色号', '最小数量');
  // Typed as text but asked for as a number. From 15 upwards only the roll of 20 is left in stock.
  await type('最小数量', '15');
  await waitFor(() => expect(hooks.asked('batchCloths')).toMatchObject({ labelValueStart: 15 }));
  // The roll of 10 has no defects but is too short, and the one of 20 is long enough but has one.
  // The empty list shows that the tab and the filter hold together.
  await tap('无瑕疵');
  await lists();
  await tap('全部布匹');
  await lists(20);
  await choose('货号或品名', '库存状态');
  await tap('库存状态：请输入关键词');
  await tap('已出仓');
  await tap('完成');
  // Asking for shipped rolls lifts the limit to stock, not the one to the position: 30 appears and
  // 40 does not.
  await lists(30);
  expect(hooks.asked('batchCloths')).toMatchObject({ stockPositionId: here, inStore: null, defecting: null });

  // Changing to another filter drops the stock status, so inStore is true again. A package number
  // that is no number is asked for as null, and the smallest quantity still keeps out the roll of
  // 10.
  await choose('库存状态', '包号');
  await type('包号', 'A');
  await waitFor(() =>
    expect(hooks.asked('batchCloths')).toMatchObject({ packageNumber: null, inStore: true }),
  );
  await lists(20);
});

test('a tile tells how a roll is packed and cut, and opens it above whatever is open', async () => {
  // The first roll carries a dye vat and the second a package number, so that each tile has its
  // own marks to show.
  const { here, rolls, make } = setup(
    { unifieldLabelValue: 10, dyeVat: { id: 'v', value: '20260309-12-3', vatNum: '12', vatCount: 3 } },
    { unifieldLabelValue: 20, packageNumber: 7 },
  );
  const [cut, parent] = rolls;
  // These two exist only for the marks they put on the others: one was cut from the first roll,
  // the other is packed into the second. Being shipped, they are not listed themselves.
  make({ dividedFromId: cut!.id, stockStatus: 'shipped' });
  make({ parentId: parent!.id, stockStatus: 'shipped' });
  const { opened, route } = stub();
  // The stub stands under the nested route name, so the test fails if the tile opens the plain
  // detail screen.
  await openScreen('RawBatchCloths', { data: { stockPositionId: here } }, { NestedBatchClothDetail: route });
  await lists(10, 20);
  for (const text of ['剪', '卷号: 3', '包', /^包号/]) expect(screen.getByText(text)).toBeVisible();
  await tap(cut!.code);
  await waitFor(() => expect(opened).toMatchObject([{ code: cut!.code }]));
});

test('a dye vat opens what the list counted in it: rolls typed in by hand, too, but none that has left', async () => {
  // The id follows from the number, so rolls given the same number share one vat.
  const vat = (vatNum: string) => ({ dyeVat: { id: `vat ${vatNum}`, value: `20260309-${vatNum}`, vatNum } });
  // In stock here are 10 and 20 in vat 12, 40 in vat 13 and 50 without a vat. The roll of 30 has
  // left and must not be counted.
  const { here, there, variant, make, rolls } = setup(
    { unifieldLabelValue: 10, manual: true, ...vat('12') },
    { unifieldLabelValue: 20, ...vat('12') },
    { unifieldLabelValue: 30, ...vat('12'), stockStatus: 'shipped' },
    { unifieldLabelValue: 40, ...vat('13') },
    { unifieldLabelValue: 50 },
  );
  // Same vat, other position: it would show up in the counts if the position were lost on the way.
  make({ stockPositionId: there, ...vat('12') });
  // Created long before today, so it counts at first and drops out once the list is narrowed to
  // today.
  make({ unifieldLabelValue: 60, createdAt: '2026-01-01T08:00:00+08:00', ...vat('12') });
  // What is packed into one roll lies there once.
  const { id: parentId } = make({ unifieldLabelValue: 20, ...vat('12') });
  // The roll of 20 now lies inside another of 20, and only the outer one counts. The sum is 10 +
  // 20 + 40 + 50 + 60 = 180.
  company.records.put({ ...rolls[1]!, parentId });
  const { route } = stub();
  await openScreen('BatchCloths', { data: { stockPositionId: here } }, { BatchClothDetail: route });
  await screen.findByText('在库数量：180 米');
  await choose('货号或品名', '到货时间');
  await tap('请选择起止日期');
  // Tapped twice, as the first and the last day of the period. Without the older roll of 60 the
  // sum falls from 180 to 120.
  await tap(formatDate(new Date()));
  await tap(formatDate(new Date()));
  // Unfolds the card. Vat 12 then holds two rolls, the one of 10 and the outer one of 20, and the
  // opened list must count two as well.
  await tap('在库数量：120 米');
  await tap('匹数：2');
  await screen.findByText(/^共计 2 匹布/);
  // Variant, position and vat have all been handed on, along with the limit to stock.
  expect(hooks.asked('batchClothsForReports')).toMatchObject({
    productVariantId: variant.id,
    stockPositionId: here,
    vatNum: '12',
    inStore: true,
  });

  // The report has to arrive at the same two rolls as the list.
  await tap('查看报告');
  await screen.findByText(/^总计 2 匹/);

  await tap('全部布匹');
  await tap(`NO.${rolls[0]!.code}`);
  // The count is taken before the change is announced, while the groups lie beneath two other
  // screens. Once both are closed, the groups must have been asked for exactly one more time.
  const counted = hooks.count('groupedBatchCloths');
  await act(async () => events.emit('changed'));
  await act(async () => goBack());
  await act(async () => goBack());
  await waitFor(() => expect(hooks.count('groupedBatchCloths')).toBe(counted + 1));
});

test('what is not finished has two filters, and a finished variant can be sorted by length', async () => {
  const { variant } = setup({ unifieldLabelValue: 10 }, { unifieldLabelValue: 20 });
  const { opened, route } = stub();
  // The shipped total is not fetched by the screen; it is shown just as the opener passes it.
  const params = { data: { productVariantId: variant.id, totalShipped: '12 米' } };
  await openScreen('ProductVariantStockDetail', params, { CreateBatchCloth: route });
  await lists(10, 20);
  expect(screen.getByText('已出仓 12 米')).toBeVisible();
  // Picks the sort by length, which stands among the filters. Its direction is then chosen like
  // any other option.
  await choose('到货时间', '长度');
  await tap('请输入关键词');
  await tap('升序');
  // Checks the variant and the limit to stock along with the order, since sorting must not loosen
  // either.
  const order = (field: string, direction: string) =>
    waitFor(() =>
      expect(hooks.asked('batchCloths')).toMatchObject({
        orderBy: { field, direction },
        productVariantId: variant.id,
        inStore: true,
      }),
    );
  await order('BalanceLengthValue', 'ASC');
  // Clearing takes the chosen sort away, and the rolls are asked for by creation again, newest
  // first.
  await tap('清除');
  await order('CreatedAt', 'DESC');

  await tap('创建布匹');
  // The form must arrive with the variant filled in, labelled by its colour code.
  await waitFor(() => expect(opened).toHaveLength(1));
  expect(opened[0]).toMatchObject({
    data: { specification: { value: variant.id, label: '色号: C01' } },
    createIntermediaryBatchCloth: false,
  });
});

test('returned rolls are put into a position together, and keep their selection when that is refused', async () => {
  const { here, there, rolls, variant, make } = setup({ unifieldLabelValue: 10 }, { unifieldLabelValue: 20 });
  // Delivered and without a position: the description replaces the default position with null.
  const sold = make({ unifieldLabelValue: 30, stockStatus: 'delivered', stockPositionId: null });
  const { opened, route } = stub();
  // The page takes rolls from its route, so the labels a query would bring have to be added to the
  // plain records.
  const labels = { unifieldLabelUnitLabel: { name: 'meter', zh_CN: '米' } };
  // 30 returned of a quantity of 20 makes 150%, more than the bar can show.
  const product = {
    productVariant: variant,
    quantity: 20,
    cachedBatchQuantity: 30,
    batchCloths: [
      ...rolls.map((roll) => ({ ...roll, ...labels })),
      { ...sold, ...labels, stockStatusLabel: { name: 'delivered', zh_CN: '已签收' } },
    ],
  };
  await openScreen('RefundItemDetail', { product }, { SelectStockPosition: route });
  expect(screen.getByText('150%')).toBeVisible();
  await tap('批量入仓');
  // Nothing is selected yet, so submitting must not open the choice of a position.
  await tapInVain('提交');
  expect(opened).toEqual([]);
  // Selects what can be put away. Tapping 10 then takes it out again, which leaves the roll of 20
  // alone.
  await tap('全选');
  await tap('选择 10');
  // What customers have is not brought back into stock.
  await tap('选择 30');
  // splice empties the reports while reading them, so the later check sees only what was reported
  // after this point.
  expect(reports.splice(0)).toEqual(['error 该布匹已签收，不能入仓']);
  // The count of one confirms that neither the deselected roll nor the delivered one is included.
  await tap('提交 (1)');
  await waitFor(() => expect(opened).toHaveLength(1));

  // Makes the next call of this mutation fail with the given message.
  hooks.next({ message: '仓位已停用' }, 'putBatchClothIntoStock');
  // Plays the part of the position screen by calling the callback it was opened with.
  await opened[0]!.selectPosition({ stock_position: there });
  await waitFor(() => expect(reports).toEqual(['error 仓位已停用']));
  // The selection must survive the refusal, so that the same rolls can be submitted again. Hidden
  // elements are included because the stub lies above the page.
  expect(screen.getByLabelText('选择 20', { includeHiddenElements: true })).toBeChecked();
  await opened[0]!.selectPosition({ stock_position: there });
  await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功！'));
  // The roll of 10 was deselected and stays where it was; only the roll of 20 has moved.
  const places = rolls.map(({ id }) => company.find('BatchCloth', id)!.stockPositionId);
  expect(places).toEqual([here, there]);
});

test('the labels of all returned rolls go to the linked printer, in the sizes that were chosen', async () => {
  const { rolls } = setup({ unifieldLabelValue: 10 }, { unifieldLabelValue: 20 });
  // Starts without a printer, whatever was linked before. The sizes are set at this point, so the
  // check gets as far as the printer.
  await unlinkDevice();
  await openScreen('RefundItemDetail', { product: { batchCloths: rolls } });
  const print = async (copies: string) => {
    await tap('打印本页布匹');
    await tap(copies);
  };
  await print('打印一张');
  await waitFor(() => expect(reports).toEqual(['error 打印失败，请先到设置页面连接打印设备']));
  const { id } = company.create('Device', { name: '仓库打印机' });
  await linkDevice({ id });
  await print('打印两张');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功，打印请求已发送'));
  // The id is that of the linked device, and both rolls are sent although none was selected. The
  // copies come from the button that was pressed.
  expect(hooks.asked('batchPrintBatchCloth').input).toMatchObject({
    id,
    batchClothIds: rolls.map((roll) => roll.id),
    printNumber: 2,
  });

  await secondThought();
  // Kept so that the sizes can be put back at the end, as the store is shared with whatever runs
  // after this in the same file.
  const { printSizes } = store.getState().printSetting.payload;
  // An empty list of sizes has to be refused even though a printer is linked by now.
  store.dispatch(printSetting.printSettingSuccess({ printSizes: [] }));
  await print('打印一张');
  await waitFor(() => expect(reports.at(-1)).toBe('error 请至个人设置页面选择打印尺寸'));
  store.dispatch(printSetting.printSettingSuccess({ printSizes }));
});
