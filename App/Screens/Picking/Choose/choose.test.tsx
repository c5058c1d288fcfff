/*
 * Drives the picker screens through the shared test shell: records are created in a pretend
 * company, a screen is opened with route parameters, and touches and scans lead to what is
 * asserted. Results are read in three places: the texts on the screen, the collected `reports`,
 * and the records themselves, through `on(line)`. `hooks` makes the next request of a given name
 * fail, get lost or wait, so it has to be set before the tap that sends the request. The expected
 * sums rest on rolls of 50 metres each.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  company,
  hooks,
  isClosed,
  openScreen,
  pressTwice,
  reports,
  secondThought,
  shoot,
  tap,
} from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';
import { code, codes, type Line, on, rolls, shipment } from '../picking.test.records';
import { packageVariables } from './stockFilters';

/**
 * Serves as filter values for the opener: a roll that nobody has allocated, held or put on a line.
 */
const free = { allocating: false, holding: false, shipmentItemId: null, stockStatus: 'in_stock' };
const inStockFor = (line: Line) => ({ ...free, productVariantId: line.productVariantId });

/** Touches the tile of a roll, or its row. */
const touch = async (number: number) => fireEvent.press(await screen.findByText(code(number)));

/**
 * The rolls get consecutive numbers beginning at `from`, so pack(line, 7, 3, 11) fills package 7
 * with rolls 11, 12 and 13. Callers keep `from` clear of the numbers of their loose rolls, as
 * tiles are found by code.
 */
function pack(line: Line, number: number, count: number, from: number) {
  const packed = company.create('Package', { number, status: 'packed', packedAt: company.now() });
  rolls(line, count, from, { packageId: packed.id });
}

test('each touch picks a roll for the line, and only what the server took stays marked', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 2);
  // A second quantity beside the metres: roll 3 counts as 50 metres and as 12.5 kilograms in the
  // total below.
  const kept = { secondaryLabelValue: 12.5, secondaryLabelUnit: 'kg' };
  rolls(line, 1, 3, kept);
  const params = {
    mode: 'outOfStock',
    parentType: 'ProductItem',
    shipmentItemId: line.id,
    noWarehouse: true,
  };
  await openScreen('PickedBatchClothDetail', {
    ...params,
    defaultFilterValue: inStockFor(line),
  });
  await touch(1);
  await touch(3);
  await waitFor(() => expect(on(line)).toEqual([code(1), code(3)]));
  await screen.findByText('已选择：2 匹，0 码，100 米，12.5 公斤，0 件');

  // Refuses one request only. Roll 2 must therefore stay unmarked, while rolls 1 and 3 keep their
  // marks.
  hooks.next({ message: '该布匹已锁定' }, 'getBatchClothOutOfStock');
  await touch(2);
  await waitFor(() => expect(reports.at(-1)).toBe('error 该布匹已锁定'));
  // Roll 1 is on the line already. Touching it again brings a report that says so and doesn't take
  // it off, hence still two marks.
  await touch(1);
  await waitFor(() => expect(reports.at(-1)).toMatch(/已配货$/));
  expect(screen.getAllByText(/^已选择 - /)).toHaveLength(2);
  screen.getByText(/^已选择：2 匹/);
  await act(async () => goBack());
});

test('the rolls on a line are handed over in the order in which they were ticked', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 3, 1, { shipmentItemId: line.id, allocStatus: 'picked' });
  // Roll 4 is free and not on the line, so it must not show up among the three boxes.
  rolls(line, 1, 4);
  const onSubmitMultiMode = jest.fn();
  // What is on the line counts, whatever else the opener says.
  const defaultFilterValue = { stockStatus: 'shipped' };
  await openScreen('PickedBatchClothDetail', {
    product: line,
    multiMode: true,
    onSubmitMultiMode,
    defaultFilterValue,
  });
  await tap('选择布匹');
  const boxes = await screen.findAllByLabelText('选择 50');
  expect(boxes).toHaveLength(3);
  // Boxes 2, 0 and 1 are ticked, then box 0 is unticked by its second press. Two remain, which is
  // the number on the submit button.
  for (const at of [2, 0, 1, 0]) await fireEvent.press(boxes[at]!);
  await tap('提交 ( 2 )');
  await isClosed();
  expect(onSubmitMultiMode.mock.calls[0][0]).toHaveLength(2);
});

test('what is chosen for a package is withdrawn unless it is submitted', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  const [listed] = rolls(line, 4);
  const warehouses = [company.need('Warehouse', company.all('StockPosition').at(-1)!.warehouseId)];
  const told: string[] = [];
  const params = {
    defaultFilterValue: {
      ...free,
      warehouseId: warehouses[0]!.id,
      variantCategory: 'finished',
      packed: false,
    },
    warehouseName: '成品仓',
    warehouses: warehouses as any[],
    deleteType: true,
    cloths: [] as string[],
    // The screen may hand over one roll or several at once; wrapping and flattening turns both
    // into one line of text, such as "add" with the codes joined by commas.
    onItemPress: (roll: any, kind = 'add') =>
      told.push(
        `${kind} ${[roll]
          .flat()
          .map((each) => each.code)
          .join()}`,
      ),
    selectAddBatchCloth: () => told.push('take'),
    clearBatchCloth: () => told.push('clear'),
  };
  await openScreen('PickedBatchClothDetailForPackage', params);
  await touch(1);
  await touch(2);
  await touch(1);
  await screen.findByText('已选择：1 匹，0 码，50 米，0 公斤，0 件');
  // Changing the category would drop the choice, so the screen asks first. Cancelling must leave
  // the one chosen roll in place.
  await tap('坯布');
  await tap('取消');
  screen.getByText(/^已选择：1 匹/);
  await act(async () => goBack());
  await tap('仍要离开');
  await isClosed();
  // Roll 1 was taken back by its second touch, roll 2 by leaving without submitting. `splice(0)`
  // also empties `told`, so that the next opening starts from nothing.
  expect(told.splice(0)).toEqual([
    `add ${code(1)}`,
    `add ${code(2)}`,
    `delete ${code(1)}`,
    `delete ${code(2)}`,
  ]);

  // With a roll in `cloths`, that roll is hidden and the switch of category is gone. Submitting
  // ends with "take" and withdraws nothing.
  await act(async () => navigate('PickedBatchClothDetailForPackage', { ...params, cloths: [listed!.id] }));
  await touch(3);
  expect(screen.queryByText(code(1))).toBeNull();
  expect(screen.queryByText('坯布')).toBeNull();
  await tap('提交');
  await isClosed();
  expect(told.splice(0)).toEqual([`add ${code(3)}`, 'take']);

  // `params` has no `cloths`, so the switch is back. Confirming it empties the choice, tells the
  // opener to clear, and lists the other category, where roll 4 doesn't appear.
  await act(async () => navigate('PickedBatchClothDetailForPackage', params));
  await touch(4);
  await tap('坯布');
  await tap('确认切换');
  await screen.findByText(/^已选择：0 匹/);
  await waitFor(() => expect(screen.queryByText(code(4))).toBeNull());
  expect(told).toContain('clear');
});

test('a line is filled with rolls or with packages, after a second look at what is chosen', async () => {
  const { shipment: sent, lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 4);
  pack(line, 7, 3, 11);
  const params = {
    shipmentItemId: line.id,
    defaultFilterValue: {
      ...inStockFor(line),
      shipmentId: sent.id,
      warehouseId: sent.warehouseId,
      packed: false,
    },
  };
  await openScreen('PickedBatchClothDetailForShipmentItem', params);
  await screen.findByText('已选择：0 匹。');
  // The answer to what was chosen before comes last.
  const answer = hooks.hold('totalsOfChosenRolls');
  // Totals are asked for after a short rest, so quick touches would merge into one question.
  // Waiting for the count to rise makes sure that the held question is about roll 3 alone, before
  // rolls 1 and 2 change the choice.
  const asked = hooks.count('totalsOfChosenRolls');
  await touch(3);
  await waitFor(() => expect(hooks.count('totalsOfChosenRolls')).toBeGreaterThan(asked));
  await touch(1);
  await touch(2);
  await screen.findByText('已选择：3 匹,  合 150 米。');
  answer();
  // Gives the late answer time to do harm: were it accepted, the text would fall back from 150 to
  // 50 metres.
  await act(() => new Promise((passed) => setTimeout(passed, 100)));
  screen.getByText('已选择：3 匹,  合 150 米。');

  await tap('查看已选');
  await waitFor(() => expect(currentRoute()?.name).toBe('SelectedBatchCloths'));
  // On the screen of chosen rolls a touch takes roll 1 out, and the picker underneath has to
  // follow: the question on leaving speaks of 2 rolls.
  await touch(1);
  await screen.findByText('已选择：2 匹,  合 100 米。');
  await act(async () => goBack());
  await act(async () => goBack());
  await screen.findByText('已选择的 2 匹布还没有提交，离开后需要重新选择。');
  await tap('取消');
  // A refusal must keep the screen open and the choice whole, so that the same two rolls can be
  // sent again.
  hooks.next({ message: '该单据已出仓，不能再配货' }, 'getBatchClothOutOfStock');
  await tap('确定配货');
  await waitFor(() => expect(reports.at(-1)).toBe('error 该单据已出仓，不能再配货'));
  screen.getByText(/^已选择：2 匹/);
  // Now the answer is lost instead. The screen must still close with a success, and the line must
  // hold rolls 2 and 3 once each.
  hooks.next({ lost: true }, 'getBatchClothOutOfStock');
  await tap('确定配货');
  await isClosed();
  expect(on(line)).toEqual([code(2), code(3)]);
  expect(reports.at(-1)).toBe('success 出仓成功');

  await act(async () => navigate('PickedBatchClothDetailForShipmentItem', params));
  await touch(4);
  await tap('选择包');
  await tap('确认切换');
  await tap('包号: 7');
  await screen.findByText('已选择：1 包，3 匹,  合 150 米。');
  await tap('确定配货');
  await isClosed();
  // Two rolls from before and three from package 7. Roll 4 was dropped when the choice switched to
  // packages; with it there would be six.
  expect(on(line)).toHaveLength(5);
});

test('what a colleague has taken meanwhile leaves the choice, the rest stays', async () => {
  const { shipment: sent, lines } = shipment();
  const [line] = lines as [Line, Line];
  const [, taken] = rolls(line, 3);
  pack(line, 7, 2, 11);
  pack(line, 8, 2, 21);
  await openScreen('PickedBatchClothDetailForShipmentItem', {
    shipmentItemId: line.id,
    defaultFilterValue: { ...inStockFor(line), shipmentId: sent.id, packed: false },
  });
  for (const number of [1, 2, 3]) await touch(number);
  // Changes the record behind the screen's back, after roll 2 was chosen, so that the first
  // attempt to pick runs into it.
  company.update('BatchCloth', taken!.id, { allocStatus: 'picked' });
  await tap('确定配货');
  await screen.findByText('已选择：2 匹,  合 100 米。');
  await waitFor(() => expect(screen.queryByText(code(2))).toBeNull());
  await tap('选择包');
  await tap('确认切换');
  await tap('包号: 7');
  await tap('包号: 8');
  // One roll that is gone spoils its whole package: package 8 leaves the choice although roll 22
  // is still free, and package 7 stays for the second attempt.
  const [roll] = company.all('BatchCloth').filter(({ code: own }) => own === code(21));
  company.update('BatchCloth', roll!.id, { allocStatus: 'picked' });
  await tap('确定配货');
  await screen.findByText('已选择：1 包，2 匹,  合 100 米。');
  await tap('确定配货');
  await isClosed();
  expect(on(line)).toEqual(codes(2, 11));
});

/**
 * Switches the header from 缸号, the first of the stock filters, to the quantity and types 50, which
 * roll 2 of the other test data still fits.
 */
async function filterByQuantity() {
  await fireEvent.press(screen.getAllByText('缸号')[0]!);
  await tap('数量');
  await fireEvent.changeText(await screen.findByPlaceholderText('请输入数量'), '50');
}

test.each([
  ['filters', filterByQuantity],
  ['asks for all', () => tap('显示全部')],
])('rolls of other orders are offered as soon as the user %s', async (_, widen) => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  const { id: orderTypeId } = company.create('OrderType', { name: '大货' });
  const order = company.create('Order', { orderNumber: 'DD1', orderTypeId });
  // Roll 1 belongs to the order and roll 2 to none, so the appearance of roll 2 shows that the
  // list has let go of the order.
  rolls(line, 1, 1, { orderId: order.id });
  rolls(line, 1, 2);
  const orderInfo = { orderId: order.id };
  await openScreen('PickedBatchClothDetailForShipmentItem', {
    shipmentItemId: line.id,
    defaultFilterValue: inStockFor(line),
    orderInfo,
  });
  await screen.findByText(code(1));
  expect(screen.queryByText(code(2))).toBeNull();
  screen.getByText('只显示本订单的布匹');
  await widen();
  await screen.findByText(code(2));
  expect(screen.queryByText('只显示本订单的布匹')).toBeNull();
});

test('the next page is loaded where all rolls of the first are in the package already', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  const [oldest, ...others] = rolls(line, 31).map(({ id }): string => id);
  // An early creation date puts the one roll that can be offered behind the 30 that are in
  // `cloths`. The first page then has nothing to show, and roll 1 appears only if the list moves
  // on by itself.
  company.records.put({ ...company.need('BatchCloth', oldest!), createdAt: '2020-01-01T00:00:00.000Z' });
  await openScreen('PickedBatchClothDetailForPackage', { defaultFilterValue: free, cloths: others });
  await screen.findByText(code(1));
});

// `parseInt` reads leading digits, so "12a" gives 12, while "a12" gives NaN, which is sent as
// null. Texts that are filled in go under `skuParams`, and null stands there if none is.
test.each([
  [{ number: '12a' }, { number: 12, skuParams: null }],
  [{ number: 'a12' }, { number: null, skuParams: null }],
  [
    { colorCode: 'C1', productTitleOrName: '' },
    { number: null, skuParams: { colorCode: 'C1' } },
  ],
])('packages are filtered by %j as %j', (filters, variables) => {
  expect(packageVariables(filters)).toEqual(variables);
});

test('a shipment takes all that is proposed for it, but what the keeper leaves out', async () => {
  const { shipment: sent, lines } = shipment();
  const [red, blue] = lines as [Line, Line];
  // 2200 metres at 50 a roll make 44 of the 60 red rolls. With the 10 blue ones the proposal is 54
  // rolls, or 2700 metres.
  company.records.put({ ...company.need('ShipmentItem', red.id), quantity: 2200 });
  rolls(red, 60);
  rolls(blue, 10, 101);
  pack(blue, 7, 2, 201);
  await openScreen('ShipmentPackagePicking', { data: { shipmentId: sent.id } });
  await screen.findByText('当前已选中 54 匹布,  合 2700 米。');
  await touch(1);
  await screen.findByText('当前已选中 53 匹布,  合 2650 米。');
  // This clears the 53 chosen rolls; it doesn't swap them for the one that was left out. Picking
  // nothing is then turned down with a message.
  await tap('反选');
  await screen.findByText('当前已选中 0 匹布。');
  await tap('确定配货');
  expect(reports.at(-1)).toBe('error 请至少选择一匹布');
  await tap('全选');
  await touch(2);

  // Packages have a choice of their own that starts at zero. Going back to the rolls afterwards
  // must find roll 2 still left out.
  await tap('选择包');
  await screen.findByText('当前已选中 0 包, 0 匹布。');
  await tap('包号: 7');
  await screen.findByText('当前已选中 1 包, 2 匹布,  合 100 米。');
  await tap('选择布匹');

  // A colleague was quicker with one of them: it leaves the proposal, and the choice with it.
  const [taken] = company.records.leadingTo('BatchCloth', 'code', code(3));
  company.records.put({ ...taken!, allocStatus: 'holding' });
  await tap('确定配货');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toMatch(/^error /));
  await waitFor(() => expect(screen.queryByText(code(3))).toBeNull());
  await secondThought();
  hooks.next({ lost: true }, 'batchGetBatchClothOutOfStock');
  await tap('确定配货');
  await tap('确定');
  await isClosed();
  // 44 were proposed, less roll 2, which the keeper left out, and roll 3, which a colleague holds.
  // The blue line gets its 10 loose rolls and nothing from package 7.
  expect(on(red)).toHaveLength(42);
  expect(on(red)).not.toContain(code(2));
  expect(on(blue)).toHaveLength(10);
});

test('a length is cut off the rolls that were ticked or scanned, once', async () => {
  const { lines } = shipment({ batchCategory: 'samples' });
  const [line, other] = lines as [Line, Line];
  rolls(line, 3);
  rolls(line, 1, 4, { packageId: company.create('Package', { number: 1, status: 'packed' }).id });
  rolls(other, 1, 11);
  const cut: string[][] = [];
  let answer: () => void = () => undefined;
  // Each call notes its codes and then hangs until the test calls `answer`, which lets a second
  // press arrive while the first is still running. The first call ends in an error, the later one
  // closes the screen. `answer` is replaced on each call, so wait for `cut` to grow before using
  // it.
  const submit = jest.fn(async (chosen: readonly { code: string }[], navigation: { goBack: () => void }) => {
    cut.push(chosen.map((roll) => roll.code));
    await new Promise<void>((done) => (answer = done));
    if (cut.length === 1) throw new Error(`布匹 ${code(11)} 的规格不符`);
    navigation.goBack();
  });
  await openScreen('DivideAndPickingBatchCloth', {
    defaultFilterValue: inStockFor(line),
    sample: true,
    submit,
  });
  await tap(`选择 ${code(2)}`);
  await tap(`选择 ${code(3)}`);
  expect(screen.queryByText(code(4))).toBeNull();
  // Roll 11 is of another line and is added all the same, roll 2 is already ticked and must
  // neither double nor vanish, and the last code matches no roll.
  await shoot(code(11), code(2), '9999999999');
  await waitFor(() => expect(reports).toContain('error 当前二维码没有相匹配的布匹信息'));
  await pressTwice('确认出仓');
  await waitFor(() => expect(cut).toEqual([[code(2), code(3), code(11)]]));
  // A colleague has picked one of them. Neither that nor what was scanned by mistake is on the list, to be unticked.
  const [taken] = company.records.leadingTo('BatchCloth', 'code', code(3));
  company.records.put({ ...taken!, allocStatus: 'picked' });
  await act(async () => answer());
  await waitFor(() => expect(reports.at(-1)).toBe(`error 布匹 ${code(11)} 的规格不符`));
  await secondThought();
  await tap('确认出仓');
  // Roll 3 was picked by someone else and roll 11 was named in the error, so both have left the
  // choice, and roll 2 goes out alone.
  await waitFor(() => expect(cut.at(-1)).toEqual([code(2)]));
  await act(async () => answer());
  await isClosed();
});

test('where only one roll can be cut, the last one touched is meant', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 2);
  const submit = jest.fn();
  await openScreen('DivideAndPickingBatchCloth', {
    defaultFilterValue: inStockFor(line),
    single: true,
    submit,
  });
  await tap(`选择 ${code(1)}`);
  // The second tick replaces the first instead of joining it; `submit` still gets a list, with one
  // roll in it.
  await tap(`选择 ${code(2)}`);
  await tap('确认出仓');
  await waitFor(() => expect(submit).toHaveBeenCalled());
  expect(submit.mock.calls[0][0]).toMatchObject([{ code: code(2) }]);
});
