/*
 * Plays whole working sessions on the picking screens of a shipment, for one line or for all its
 * lines together: scanning, putting back, dividing, making rolls, and leaving while codes still
 * wait. A test creates records first, then opens a screen, then scans or taps. `holds` checks what
 * the records say and `shown` what the open page says, and the two may agree at different moments,
 * so both wait. `hooks` and `answerOnce` delay, lose or refuse answers, to bring about the orders
 * of events that matter.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  shoot,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { codesWait } from '@/Store/waitingCodes';
import { soundSetting } from '@/Utilities/optionConstants';
import { code, codes, inOrder, type Line, on, rolls, shipment } from './picking.test.records';
import { pageAfterRemoval } from './usePickedPage';

const { heard }: { heard: string[] } = require('expo-audio');

/**
 * The unit is fixed to metres whatever the line's record says, which the test of a line in
 * kilograms relies on. The count is read when the screen is about to open.
 */
const productOf = (line: Line) => ({
  id: line.id,
  productVariant: { id: line.productVariantId },
  quantityUnitLabel: { name: 'meter', zh_CN: '米' },
  batchCount: company.read(line, 'batchCount'),
});

/**
 * Both sides are sorted, so this checks which rolls are on the line and not in which order they
 * got there. The long timeout leaves room for bursts that the server handles bit by bit.
 */
const holds = (line: Line, expected: string[]) =>
  waitFor(() => expect(on(line)).toEqual(expected.toSorted(inOrder)), { timeout: 60_000 });

const openLine = async (line: Line) => {
  await openScreen('PickingStorage', { product: productOf(line) });
  await screen.findByText('500 米', { exact: false });
};

/**
 * The first line only lends its shipment's id, but the title awaited is that of the red one, so
 * the lines must come as `shipment` returns them.
 */
const openShipment = async ([line]: Line[]) => {
  await openScreen('BatchPickingStorageForShipment', { data: { id: line!.shipmentId } });
  await screen.findByText('红 - 红');
};

/** The rolls on the page that is open. A list that is sorted anew moves its tiles without changing places in the tree. */
const shown = (...numbers: number[]) =>
  waitFor(() => {
    // The label is "操作 " and the code; cutting off three characters leaves the code alone.
    const tiles = screen.queryAllByLabelText(/^操作 /).map((tile) => tile.props.accessibilityLabel.slice(3));
    expect(tiles.toSorted(inOrder)).toEqual(numbers.map(code).toSorted(inOrder));
  });

/** Waits until the same code, or a second tap on a dialog's button, is meant anew. */
const aSecond = () => act(() => new Promise((passed) => setTimeout(passed, 1000)));

beforeEach(() => {
  // Emptied in place: a new array would not be the one in which the sounds are noted.
  heard.length = 0;
});

test('a burst of scans is on the line in order, told and spoken as the server counts it', async () => {
  const { lines } = shipment();
  rolls(lines[0]!, 40);
  store.dispatch(printSetting.printSettingSuccess({ soundSetting: soundSetting[2] }));
  await openLine(lines[0]!);
  await shoot(...codes(32), '9999999999');
  await holds(lines[0]!, codes(32));
  // Oldest first and 30 to a page, rolls 31 and 32 are on the second page, which has opened
  // without a tap.
  await shown(31, 32);
  await waitFor(() => expect(reports.at(-1)).toBe('short 当前二维码没有相匹配的布匹信息：9999999999'));
  expect(reports.filter((report) => report === 'short 出仓成功')).toHaveLength(32);
  // 32 rolls and one unknown code make 33 calls, so nothing was sent twice.
  expect(hooks.count('getBatchClothOutOfStock')).toBe(33);
  await waitFor(() => expect(heard.slice(-2)).toEqual(['3', '2']));
  await act(async () => goBack());
});

// A page holds 30 rolls. With 30 left, page 2 has become empty and page 1 takes its place; with 60
// left, page 3 gives way to page 2. Page 1 stays even when no roll is left.
test.each([
  [30, 2, 1],
  [29, 1, 1],
  [60, 3, 2],
  [60, 1, 1],
  [0, 1, 1],
])('with %d rolls left on the line, page %d gives way to page %d', (count, page, next) => {
  expect(pageAfterRemoval(count, page)).toBe(next);
});

test('the page follows what is picked and put back, in either order', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  for (const [allocatedNumber, roll] of rolls(line, 31).entries()) {
    const picked = { shipmentItemId: line.id, allocStatus: 'picked', allocatedAt: company.now() };
    // Written straight into the records, as if picked earlier, with numbers from 0 to 30 that set
    // their order. Scanning 31 rolls would test something else and take longer.
    company.records.put({ ...roll, ...picked, allocatedNumber });
  }
  rolls(line, 1, 32);
  await openLine(line);
  await shown(...Array.from({ length: 30 }, (_, at) => at + 1));
  await tap('查看下一页');
  await shown(31);
  // Roll 31 is alone on page 2, so putting it back empties the page, and the first one has to
  // return with its 30 rolls.
  await tap('移除');
  await tap('确认');
  await shown(...Array.from({ length: 30 }, (_, at) => at + 1));
  expect(screen.queryByText('查看下一页')).toBeNull();

  // The tap turns the order round to newest first. Roll 32 then leads, 30 down to 2 fill the page,
  // and roll 1 moves to the second.
  await tap('配货时间，升序');
  await shoot(code(32));
  await shown(32, ...Array.from({ length: 29 }, (_, at) => at + 2));
  // Colleagues have taken off what is looked at.
  await tap('查看下一页');
  await shown(1);
  // Rolls 1 to 12 go behind the screen's back, while it still shows roll 1. Putting that one back
  // is refused, and the page must recover with the 19 that are left: 13 to 30, and 32.
  for (const code of codes(12)) {
    const roll = company.records.leadingTo('BatchCloth', 'code', code)[0]!;
    company.records.put({ ...roll, shipmentItemId: null, allocStatus: 'pickable' });
  }
  await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
  await tap('确认');
  await waitFor(() => expect(reports).toContain('error 该布匹不在此出仓单'));
  await shown(...Array.from({ length: 18 }, (_, at) => at + 13), 32);
});

test('what gets lost on the way is looked up, and sent again where it never arrived', async () => {
  const { lines } = shipment();
  rolls(lines[0]!, 8);
  await openLine(lines[0]!);
  // Only one answer gets lost here; the roll must not be reported as failed, nor be missing from
  // the line.
  hooks.next({ lost: true }, 'getBatchClothOutOfStock');
  await shoot(code(1), code(2), code(3));
  await holds(lines[0]!, codes(3));
  // From here on nothing reaches the server. Roll 6 is scanned after the user has been told, to
  // show that scanning goes on and that codes queue up until the connection is back.
  hooks.down = true;
  await shoot(code(4), code(5));
  await waitFor(() => expect(reports).toContain('short 与服务器断开连接，请检查您的网络状态'));
  await shoot(code(6));
  hooks.down = false;
  await holds(lines[0]!, codes(6));
  await shown(1, 2, 3, 4, 5, 6);
  expect(screen.queryByLabelText(/未成功/)).toBeNull();

  await tap('减码模式');
  // A lost answer to putting back is settled by looking whether the roll is still on the line, so
  // rolls 2 and 3 are each told once.
  hooks.next({ lost: true }, 'putBatchClothBackToStock');
  await shoot(code(2), code(3));
  await holds(lines[0]!, [1, 4, 5, 6].map(code));
  await waitFor(() => expect(reports.filter((report) => report === 'short 取消配货成功')).toHaveLength(2));
});

test('the question to who leaves closes once all rolls are through, and he is out', async () => {
  const { lines } = shipment();
  rolls(lines[0]!, 1);
  await openLine(lines[0]!);
  await screen.findByText('还没有布匹，请扫描布匹标签');
  const pick = hooks.hold('getBatchClothOutOfStock');
  await shoot(code(1));
  // The call must be under way before the user leaves, otherwise there would be nothing to ask him
  // about.
  await waitFor(() => expect(hooks.count('getBatchClothOutOfStock')).toBe(1));
  await act(async () => goBack());
  await screen.findByText('还有编号未处理');
  pick();
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(screen.queryByText('还有编号未处理')).toBeNull();
  expect(on(lines[0]!)).toHaveLength(1);
});

test('nobody leaves unasked while scanned rolls wait for the server', async () => {
  const { lines } = shipment();
  rolls(lines[0]!, 4);
  await openLine(lines[0]!);
  const leaves = () => act(async () => goBack());
  const pick = hooks.hold('getBatchClothOutOfStock');
  await shoot(code(1), code(2));
  await leaves();
  // The second attempt meets the question that is already open, and one answer settles both.
  await leaves();
  await tap('继续等待');
  pick();
  await holds(lines[0]!, codes(2));
  // On a good connection the last roll is through before anybody could be asked, or stays in sight with its reason.
  const { promise: asksToLeave, resolve: answer } = Promise.withResolvers<void>();
  // The call is sent only once `answer` is called, which happens after the attempt to leave. That
  // fixes an order which would otherwise depend on speed.
  answerOnce('getBatchClothOutOfStock', (send) => asksToLeave.then(send));
  await shoot(code(3), '9999999999');
  await leaves();
  answer();
  await screen.findByLabelText('1 个编号未成功');
  // Time in which the screen could wrongly close. The unknown code has failed, and its reason must
  // stay in sight although the user asked to leave.
  await act(() => new Promise((passed) => setTimeout(passed, 500)));
  expect(currentRoute()?.name).toBe('PickingStorage');
  hooks.next({ delay: 300 }, 'getBatchClothOutOfStock');
  await shoot(code(4));
  await screen.findByText(code(4));
  await leaves();
  // Roll 4 gets through and the screen closes: the failure from before, which he has already seen,
  // doesn't keep him.
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(on(lines[0]!)).toHaveLength(4);
});

test('rolls that waited for the server when the phone ended the app are named, to be scanned again', async () => {
  const { lines } = shipment();
  rolls(lines[0]!, 2);
  await openLine(lines[0]!);
  const pick = hooks.hold('getBatchClothOutOfStock');
  await shoot(code(1), code(2));
  await waitFor(() => expect(store.getState().waitingCodes.codes).toEqual(codes(2)));
  // Taken while both codes wait, because the store's list is empty once they are through.
  const kept = store.getState().waitingCodes.codes;
  pick();
  await holds(lines[0]!, codes(2));
  await waitFor(() => expect(store.getState().waitingCodes.codes).toEqual([]));
  await act(async () => goBack());

  // Puts the store into the state that a restart would find. The screen names the codes with a
  // reason instead of sending them by itself.
  store.dispatch(codesWait(kept));
  await openLine(lines[0]!);
  await screen.findByLabelText('2 个编号未成功');
  expect(screen.getAllByText('应用关闭时仍在等待服务器，请在原单据中重新扫描')).toHaveLength(2);
  await tap(`移除 ${code(1)}`);
  await screen.findByLabelText('1 个编号未成功');
});

test('a packed roll leaves with its whole package, by its code or by its tile', async () => {
  const { lines } = shipment();
  const pack = company.create('Package', { number: 7, status: 'packed' });
  rolls(lines[0]!, 3, 1, { packageId: pack.id });
  rolls(lines[0]!, 1, 4);
  await openLine(lines[0]!);
  // A package's code is its id behind `P$`; scanning it picks rolls 1 to 3 in one go, next to the
  // loose roll 4.
  const packCode = `P$${pack.id}`;
  await shoot(code(4), packCode);
  await holds(lines[0]!, codes(4));
  await waitFor(() => expect(reports).toContain('success 出仓成功'));
  await shown(4, 1, 2, 3);
  await tap(`操作 ${code(1)}`);
  expect(reports).toContain('short 布匹已打包，请拆包后重试');

  await tap('减码模式');
  await shoot(code(2));
  await screen.findByText('是否取消整包布匹配货？');
  await tap('取消');
  await screen.findByText('扫码移出布匹');
  // Cancelling left the package on the line, and any other roll of it raises the question again.
  // Confirmed once, it takes all three off.
  await shoot(code(3));
  await tap('确定');
  await holds(lines[0]!, [code(4)]);
  await tap('增码模式');
  await aSecond();
  await shoot(packCode);
  await shown(4, 1, 2, 3);
  // The second tile belongs to the package, so its button takes off the whole of it and leaves
  // roll 4.
  await fireEvent.press(screen.getAllByLabelText('移除')[1]!);
  await tap('确认');
  await holds(lines[0]!, [code(4)]);
});

test('each roll finds its line, and is taken off the one under which it was shown', async () => {
  const { lines } = shipment();
  const [red, blue] = lines as [Line, Line];
  rolls(red, 3);
  rolls(blue, 3, 11);
  const other = company.create('ProductVariant', { name: '绿' });
  // No line asks for this variant. Such a roll is refused with another message than a code that
  // nobody knows.
  company.create('BatchCloth', { code: code(21), productVariantId: other.id, stockStatus: 'in_stock' });
  await openShipment(lines);
  await shoot(code(1), code(11), code(21), code(2), code(12), '9999999999');
  await holds(red, [code(1), code(2)]);
  await holds(blue, [code(11), code(12)]);
  await waitFor(() => expect(reports).toContain('error 当前二维码没有相匹配的布匹信息'));
  expect(reports).toContain('error 布匹与产品不符，请重试');
  // The last roll picked was 12, so the tab of the blue line is open.
  await shown(11, 12);
  await screen.findByText(/总计已配: 200 米，4匹/);
  await screen.findByText(/本产品已配: 100 米，2匹/);

  // A colleague's roll turns the tab while the question is open.
  await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
  await screen.findByText(/^确认从列表中移除该布匹吗？/);
  await shoot(code(3));
  await holds(red, codes(3));
  await tap('确认');
  await holds(blue, [code(12)]);
  await holds(red, codes(3));

  await aSecond();
  await shoot(code(12));
  await waitFor(() => expect(reports).toContain('error 布匹已录入'));
  // Roll 12 was refused because it is on its line, while roll 11 was taken off and may come again.
  await shoot(code(11));
  await holds(blue, [code(11), code(12)]);
});

test('a roll on its line is divided, cut and corrected, each only by a quantity that makes sense', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  const [roll] = rolls(line, 1);
  await openLine(line);
  await shoot(code(1));
  await shown(1);
  const lengths = () =>
    company.records
      .leadingTo('BatchCloth', 'productVariantId', line.productVariantId)
      .map(({ unifieldLabelValue, allocStatus }) => `${unifieldLabelValue} ${allocStatus}`);
  // `meanwhile` runs after the quantity is typed and before it is saved, which is where a
  // colleague's change can slip in.
  const work = async (kind: string, quantity: string, meanwhile?: () => unknown) => {
    await tap(`操作 ${code(1)}`);
    await tap(kind);
    await type('数量', quantity);
    meanwhile?.();
    await tap('保存');
  };

  // Dividing needs a quantity below the roll's own: all 50 of 50 is refused, and 20 leaves 30. The
  // window stays open after a refusal, so the next quantity is typed into the same field.
  await work('分匹  ', '50');
  expect(reports.at(-1)).toBe('short 数量不可大于原布匹数量');
  await type('数量', '');
  await aSecond();
  await tap('保存');
  expect(reports.at(-1)).toBe('short 请输入数量');
  await type('数量', '20');
  await aSecond();
  hooks.next({ lost: true }, 'divideBatchCloth');
  await tap('保存');
  await waitFor(() => expect(lengths()).toEqual(['30 picked', '20 picked']));
  await screen.findByText('30', { exact: false });
  await waitFor(() => expect(reports).toContain('success 操作成功'));

  await work('编辑', '400');
  // A correction from 30 to 400 is asked about first, and cancelling returns to the field; 40 is
  // saved without a question.
  await screen.findByText('布匹数量由 30 米 改为 400 米');
  await tap('取消');
  await type('数量', '40');
  await aSecond();
  await tap('保存');
  await waitFor(() => expect(lengths()).toEqual(['40 picked', '20 picked']));
  await waitFor(() => expect(reports).toContain('success 更新成功'));
  await work('剪样', '10');
  // Cut for a sample, the roll itself keeps the 10 and stays picked, while the other 30 go back as
  // a new roll that can be picked.
  await waitFor(() => expect(lengths()).toEqual(['10 picked', '20 picked', '30 pickable']));
  // Who sees nothing happen asks again.
  const look = hooks.hold('partsOfCloth');
  await secondThought();
  await work('分匹  ', '4');
  await secondThought();
  await work('分匹  ', '4');
  expect(reports.at(-1)).toBe('short 该布匹的上次操作尚未完成，请稍候');
  look();
  // Only one of the two requests counts: 10 less 4 makes 6, and there is a single piece of 4.
  await waitFor(() => expect(lengths()).toEqual(['6 picked', '20 picked', '30 pickable', '4 picked']));
  expect(company.need('BatchCloth', roll!.id).shipmentItemId).toBe(line.id);

  // A colleague puts it back meanwhile.
  await waitFor(() => expect(reports.at(-1)).toBe('success 操作成功'));
  await aSecond();
  await work('剪样', '2', () =>
    company.records.put({
      ...company.need('BatchCloth', roll!.id),
      allocStatus: 'pickable',
      shipmentItemId: null,
    }),
  );
  await waitFor(() => expect(reports.at(-1)).toBe('error 该布匹已被取消配货'));
  await waitFor(() => expect(screen.queryByLabelText(`操作 ${code(1)}`)).toBeNull());
  // Still 6, so nothing was cut off after the roll had left the line.
  expect(lengths()[0]).toBe('6 pickable');
});

test('in the mode for corrections a piece that was split off can have its label, too', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 1);
  await openLine(line);
  await shoot(code(1));
  await shown(1);
  await tap('是否设为更新数量模式');
  await tap(`操作 ${code(1)}`);
  await tap('分匹  ');
  await type('数量', '20');
  await tap('保存');
  await screen.findByText('是否补打不干胶');
});

test('the gun goes on while a quantity is typed', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  rolls(line, 4);
  await openLine(line);
  await shoot(code(1));
  await tap(`操作 ${code(1)}`);
  await tap('编辑');
  /** However busy the app is, it hears all that was pressed in one go. */
  const press = (start: number, apart: number, ...texts: string[]) =>
    act(async () => {
      // The handlers are taken once for all texts, so none of them can rely on a rendering in
      // between.
      const { onChange, onChangeText } = screen.getByLabelText('数量').props;
      for (const [turn, text] of texts.entries()) {
        onChange({ timeStamp: start + apart * turn });
        onChangeText(text);
      }
    });
  // The starts lie seconds apart, so that each burst is separate from what was typed before. Only
  // the stamps count, no time really passes.
  await press(0, 0, '48.5');
  // Key by key, or the whole code at once: terminals differ.
  await press(1000, 5, `48.5${code(2).slice(0, 7)}`, `48.5${code(2)}`);
  await holds(line, codes(2));
  expect(screen.getByLabelText('数量')).toHaveDisplayValue('48.5');
  // The next key may come before the last code is out of the field.
  await press(5000, 5, `48.5${code(2)}${code(3).slice(0, 1)}`, `48.5${code(2)}${code(3)}`);
  await holds(line, codes(3));
  // A busy terminal stutters.
  const keys = code(4).split('').keys();
  // `keys` counts from 0, hence the added 1: the field grows digit by digit, 80 ms apart, and this
  // still has to be taken for a scan.
  await press(10_000, 80, ...keys.map((length) => `48.5${code(4).slice(0, length + 1)}`));
  await holds(line, codes(4));
  expect(screen.getByLabelText('数量')).toHaveDisplayValue('48.5');

  /** Types as the field itself does, which puts the keys behind what it shows by then. */
  const strike = async (start: number, apart: number, text: string) => {
    for (const [turn, key] of text.split('').entries()) {
      // The field is read again for each key, unlike in `press`, so text that was taken out
      // meanwhile doesn't come back.
      await press(start + apart * turn, 0, `${screen.getByLabelText('数量').props.value}${key}`);
    }
  };
  await press(20_000, 0, '48');
  await strike(30_000, 60, code(1));
  await waitFor(() => expect(screen.getByLabelText('数量')).toHaveDisplayValue('48'));
  // At 200 ms apart the zeros are taken for typing. 48 followed by eight of them is far above 100
  // million, so the field returns to 48.
  await strike(40_000, 200, '00000000');
  await waitFor(() => expect(reports.at(-1)).toBe('error 输入的值不能超过 1 亿'), { timeout: 2000 });
  // Takes the expected error off the list, so that the check further down can demand that there
  // are no others.
  expect(reports.pop()).toBeTruthy();
  await waitFor(() => expect(screen.getByLabelText('数量')).toHaveDisplayValue('48'));
  await press(50_000, 0, '48.5');
  await tap('保存');
  await waitFor(() => expect(reports).toContain('success 更新成功'));
  expect(company.records.leadingTo('BatchCloth', 'code', code(1))[0]).toMatchObject({
    unifieldLabelValue: 48.5,
  });
  expect(reports.filter((report) => report.startsWith('error'))).toEqual([]);

  // Who puts a roll back on its own page finds the line right behind this screen, too.
  await fireEvent.press((await screen.findAllByText('48.5', { exact: false })).at(-1)!);
  await tap('取消配货');
  await tap('确定');
  await holds(line, codes(4).slice(1));
  await waitFor(() => expect(currentRoute()?.name).toBe('PickingStorage'));
  await act(async () => goBack());
});

test('a roll without a label is made and picked by its length', async () => {
  const { lines } = shipment();
  const [line] = lines as [Line, Line];
  await openLine(line);
  await tap('是否设为更新数量模式');
  await fireEvent.press(screen.getAllByText('手动出仓')[0]!);
  await tap('创建出仓');
  expect(reports.at(-1)).toBe('error 请输入长度');
  await type('长度', '52.5');
  // Holds back the answer so that 48 can be typed while the roll of 52.5 is being made. The answer
  // must not clear the field.
  const answer = hooks.hold('createBatchCloth');
  await tap('创建出仓');
  await waitFor(() => expect(hooks.count('createBatchCloth')).toBe(1));
  // The next length, while this roll is made.
  await type('长度', '48');
  answer();
  await waitFor(() => expect(on(line)).toHaveLength(1));
  await waitFor(() => expect(reports).toContain('short 出仓成功'));
  const [made] = company.records.leadingTo('BatchCloth', 'shipmentItemId', line.id);
  expect(made).toMatchObject({ unifieldLabelValue: 52.5, stockPositionId: '8000000001', manual: true });
  expect(screen.getByLabelText('长度')).toHaveDisplayValue('48');

  await secondThought();
  // The roll gets made but the pick is refused, which leaves a roll of 48 that is on no line.
  hooks.next({ message: '该单据已出仓，不能再配货' }, 'getBatchClothOutOfStock');
  await tap('创建出仓');
  await waitFor(() =>
    expect(reports.at(-1)).toMatch(/^error 布匹 \d{10} 已创建，但没有配货：该单据已出仓，不能再配货$/),
  );
  // Who types the length again would make the roll again: its code waits behind the window.
  expect(screen.queryByLabelText('长度')).toBeNull();
  // And nobody asks for the length that was typed there.
  expect(screen.queryByText('操作数量')).toBeNull();
  await screen.findByText(/^布匹 \d{10}（48 米）已创建，还没有配货/);
  const count = company.all('BatchCloth').length;
  await fireEvent.press(screen.getAllByText('手动出仓')[0]!);
  await type('长度', '48');
  await tap('创建出仓');
  await waitFor(() => expect(on(line)).toHaveLength(2));
  // The count stays the same: the second attempt picks the roll that was already made instead of
  // making another.
  expect(company.all('BatchCloth')).toHaveLength(count);
  await waitFor(() => expect(screen.queryByText(/还没有配货/)).toBeNull());
  await secondThought();

  // The earlier rolls of this variant measure 52.5 and 48, so 300 is more than twice either.
  // Cancelling makes nothing and keeps the length for correction.
  await type('长度', '300');
  await tap('创建出仓');
  await screen.findByText(/超过该规格以往布匹的两倍/);
  await tap('取消');
  expect(screen.getByLabelText('长度')).toHaveDisplayValue('300');
  expect(on(line)).toHaveLength(2);
});

test('a roll is made in the unit that the line has by now', async () => {
  const [line] = shipment().lines as [Line];
  // The record changes before the screen opens, while the route's parameters still say metres. The
  // line as read from the server decides, so the roll is made in kilograms.
  company.update('ShipmentItem', line.id, { quantityUnit: 'kg' });
  await openScreen('PickingStorage', { product: productOf(line) });
  await screen.findByText('总数量 500 公斤');
  await tap('手动出仓');
  await type('长度', '25');
  await tap('创建出仓');
  await waitFor(() => expect(hooks.asked('createBatchCloth').input).toMatchObject({ actualUnit: 'kg' }));
});

test('what the seller adds and voids meanwhile is followed', async () => {
  const made = shipment();
  const [red, blue] = made.lines as [Line, Line];
  await openShipment(made.lines);
  const { id: productVariantId } = company.create('ProductVariant', { name: '绿', quantityUnit: 'meter' });
  const { shipmentId, quantity, quantityUnit, status } = red;
  // Borrowed from the red line, with only the variant changed, so the new line belongs to the same
  // open shipment.
  const values = { shipmentId, productVariantId, quantity, quantityUnit, status };
  const green = company.create('ShipmentItem', values);
  company.void('ShipmentItem', red.id);
  rolls(green, 1);
  // The roll fits only the line that was added after the screen opened, so the lines have to be
  // read again to place it.
  await shoot(code(1));
  await holds(green, codes(1));
  await screen.findByText('绿');
  expect(screen.queryByText('红 - 红')).toBeNull();
  rolls(blue, 1, 2);
  await shoot(code(2));
  await holds(blue, [code(2)]);
});
