import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

type Values = Record<string, unknown>;

const codes = ['2601000001', '2601000002', '2601000003', '2601000004'] as const;
const place = 'A010203040';

function setup(line: Values = {}, rolls: readonly string[] = codes) {
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  company.create('StockPosition', { id: place, name: 'A-01-02', warehouseId: warehouse.id });
  const variants = ['JC01', 'JC02'].map((name) => {
    const product = company.create('Product', { name });
    return company.create('ProductVariant', { name, productId: product.id, quantityUnit: 'meter' });
  });
  const reception = company.create('Reception', { status: 'arrived', arrivedAt: company.now() });
  const item = company.create('ReceptionItem', {
    receptionId: reception.id,
    productVariantId: variants[0]!.id,
    quantityUnit: 'meter',
    receivedQuantity: 100,
    receivedBatchCount: 3,
    ...line,
  });
  for (const [at, code] of rolls.entries()) {
    company.create('BatchCloth', {
      code,
      receptionItemId: item.id,
      productVariantId: variants[at % 2]!.id,
      unifieldLabelValue: 40 + at,
      unifieldLabelUnit: 'meter',
      stockStatus: at === 3 ? 'shipped' : 'pending',
    });
  }
  return item;
}

const rollOf = (code: string) => company.all('BatchCloth').find((roll) => roll.code === code);
const told = (...texts: string[]) => waitFor(() => expect(reports).toEqual(texts));

describe('by position', () => {
  const openPlace = async () => {
    setup();
    await openScreen('IncomingStorageByPosition');
    await shoot(place);
    await screen.findByText('A-01-02');
    await tap('下一步');
    await screen.findByText('请扫描要放入该仓位的布匹');
  };

  test('no roll goes anywhere while the position is unknown', async () => {
    setup();
    await openScreen('IncomingStorageByPosition');
    await shoot(place);
    await screen.findByText('A-01-02');
    await shoot('B000000000');
    await told('error 您输入的仓位码无法找到对应仓位，请检查后重试');
    expect(screen.queryByText('A-01-02')).toBeNull();
    expect(screen.getByRole('button', { name: '下一步' })).toBeDisabled();
    expect(screen.getByText('请扫描要放入布匹的仓位')).toBeOnTheScreen();
  });

  test('rolls that are scanned quickly are all put there, by product, but for those that have left', async () => {
    await openPlace();
    await shoot(codes[0], codes[1], codes[3], codes[0], codes[2]);
    await screen.findByText(/共计 3 匹，123 米/);
    expect(screen.getByText('A-01-02：已扫 3 匹')).toBeOnTheScreen();
    expect(screen.getByText('布匹状态为已出仓或已确认收货，无法进行该操作')).toBeOnTheScreen();
    expect(screen.getAllByText(/^货号/).map(({ props }) => props.children)).toEqual([
      '货号: JC01 ',
      '货号: JC02 ',
    ]);
    await tap('确认入仓');
    await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功'));
    await screen.findByText('A-01-02');
    // The place tells what lies there by now.
    await screen.findByText('3');
    expect(codes.map((code) => rollOf(code)!.stockPositionId ?? null)).toEqual([place, place, place, null]);
  });

  test('one step back too many costs no scan', async () => {
    await openPlace();
    await shoot(codes[0], codes[1]);
    await screen.findByText(/共计 2 匹/);
    await act(async () => goBack());
    await screen.findByText('已录入的 2 匹布还没有提交，离开后需要重新录入。');
    await tap('取消');
    await tap('确认入仓');
    await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功'));
    // Nothing is left to be asked about.
    await screen.findByText('A-01-02');
  });

  test('without a roll, none are counted', async () => {
    await openPlace();
    await shoot(codes[0]);
    await screen.findByText(/共计 1 匹/);
    await tap('移除');
    await tap('确认');
    await screen.findByText(/共计 0 匹/);
    await secondThought();
    expect(screen.getByText(/共计 0 匹/)).toBeOnTheScreen();
  });

  test('one that a colleague has voided is named, and keeps no other from its place', async () => {
    await openPlace();
    await shoot(codes[0], codes[1]);
    await screen.findByText(/共计 2 匹/);
    company.void('BatchCloth', rollOf(codes[0])!.id);
    await tap('确认入仓');
    await screen.findByText('当前二维码没有相匹配的布匹信息');
    await screen.findByText(/共计 1 匹，41 米/);
    await tap('确认入仓');
    await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功'));
    expect(rollOf(codes[1])!.stockPositionId).toBe(place);
  });

  test('those that the server leaves out stay on the list', async () => {
    await openPlace();
    await shoot(codes[0], codes[1]);
    await screen.findByText(/共计 2 匹/);
    answerOnce(
      'putBatchClothIntoStock',
      payload('putBatchClothIntoStock', { batchCloths: [{ id: '1', code: codes[0] }] }),
    );
    await tap('确认入仓');
    await waitFor(() => expect(reports.at(-1)).toBe('warn 还有 1 匹布没有入仓，请重试'));
    expect(reports.filter((report) => report.startsWith('success'))).toHaveLength(2);
    await screen.findByText(/共计 1 匹，41 米/);
  });
});

describe('the rolls of a line', () => {
  const open = async (rolls?: readonly string[]) => {
    const item = setup({}, rolls);
    await openScreen('ReceptionItemDetail', { receptionItemId: item.id, inStore: false });
    await screen.findByText('批量入仓');
  };

  test('are ticked and put into one position, also those that have not come yet, though the answer gets lost', async () => {
    await open(codes.slice(0, 3));
    await tap('批量入仓');
    expect(screen.getByRole('button', { name: '提交' })).toBeDisabled();
    await tap('选择 41');
    await tap('提交 (1)');
    await waitFor(() => expect(currentRoute()?.name).toBe('SelectStockPosition'));
    hooks.next({ lost: true }, 'putBatchClothIntoStock');
    currentRoute()!.params!.selectPosition({ stock_position: place });
    await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功！'));
    expect(rollOf(codes[1])).toMatchObject({ stockPositionId: place, stockStatus: 'in_stock' });
    expect(rollOf(codes[0])!.stockStatus).toBe('pending');
    // The choice of a position lies above the line, and its reception is loaded once both are left.
    await act(async () => goBack());
    await act(async () => goBack());
  });

  test('are taken off by who may void them, or has made one', async () => {
    const visitor = company.called('Employee', '曹阿姨');
    const receptionItemId = setup({}, codes.slice(0, 2)).id;
    company.update('BatchCloth', rollOf(codes[1])!.id, { creatorId: visitor.id });
    await signInAs(visitor.name);
    await openScreen('ReceptionItemDetail', { receptionItemId, inStore: false });
    await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(1));
    await tap('移除');
    await tap('确认');
    await waitFor(() => expect(rollOf(codes[1])).toBeUndefined());
  });

  test('are put away without one that a colleague has voided since it was ticked', async () => {
    await open(codes.slice(0, 2));
    await tap('批量入仓');
    await tap('全选');
    await tap('提交 (2)');
    await waitFor(() => expect(currentRoute()?.name).toBe('SelectStockPosition'));
    const { selectPosition } = currentRoute()!.params!;
    company.void('BatchCloth', rollOf(codes[1])!.id);
    selectPosition({ stock_position: place });
    await told(`error ${codes[1]} 已有同事处理，不再选中，请核对后再次提交`);
    await secondThought();
    await act(async () => goBack());
    await tap('提交 (1)');
    await waitFor(() => expect(currentRoute()?.name).toBe('SelectStockPosition'));
    currentRoute()!.params!.selectPosition({ stock_position: place });
    await waitFor(() => expect(reports.at(-1)).toBe('success 入仓成功！'));
    expect(rollOf(codes[0])!.stockPositionId).toBe(place);
  });

  test('are taken off; what waits for approval is told as a warning', async () => {
    await open(codes.slice(0, 2));
    const removeFirst = async () => {
      await fireEvent.press(screen.getAllByLabelText('移除')[0]!);
      await screen.findByText(/将被作废/);
      await tap('确认');
    };
    hooks.next({ code: 500, message: '服务器繁忙' }, 'deleteBatchCloth');
    await removeFirst();
    await told('error 服务器繁忙');
    await removeFirst();
    await told('error 服务器繁忙', 'success 取消配货成功');
    await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(1));
    const auditing = company.create('Auditing', { status: 'pending' });
    const [left] = company.all('BatchCloth');
    company.update('BatchCloth', left!.id, { delAuditingId: auditing.id });
    await secondThought();
    await removeFirst();
    await waitFor(() => expect(reports.at(-1)).toBe('warn 布匹作废正在等待审核'));
  });

  test('turn page by page, and stay on theirs until the last of it is taken off', async () => {
    await open(Array.from({ length: 32 }, (_, at) => String(2_601_000_000 + at)));
    expect(screen.queryByText('40')).toBeNull();
    await tap('查看下一页');
    await screen.findByText('2 / 2');
    for (const left of [2, 1, 30]) {
      await waitFor(() => expect(screen.getAllByLabelText('移除')).toHaveLength(left));
      if (left === 30) break;
      await secondThought();
      await tap('移除');
      await tap('确认');
    }
    await waitFor(() => expect(screen.queryByText('查看上一页')).toBeNull());
  });
});

describe('what came of a line is corrected', () => {
  const settle = (code: string, values: Values) =>
    company.update('Setting', company.all('Setting').find((setting) => setting.code === code)!.id, values);

  test.each<[string, string, { grossWeightIncrement?: number }]>([
    ['with both weights', '["use_net_weight","use_gross_weight"]', { grossWeightIncrement: 1.2 }],
    ['without touching weights that it does not show', '["use_net_weight"]', {}],
  ])('%s', async (_, val, weights) => {
    settle('auto_net_weight', { val });
    settle('reception_length_weight_coefficient_convert', { flag: true });
    const item = setup({
      currencyUnit: 'usd',
      grossWeightIncrement: 0.8,
      netWeightDecrement: 0.3,
      conversionCoefficient: 3.2,
      conversionSourceUnit: 'kg_net_weight',
      conversionTargetUnit: 'meter',
    });
    await openScreen('IncomingStorageDetail', { data: { id: item.receptionId } });
    await waitFor(() => expect(screen.getAllByLabelText('更多')).toHaveLength(2));
    await fireEvent.press(screen.getAllByLabelText('更多')[1]!);
    await tap('更新入仓信息');
    await screen.findByDisplayValue('3.2');
    await type('入仓数量', '98.756');
    await type('入仓匹数', '12.7');
    await type('缸号', 'A12');
    if (weights.grossWeightIncrement) await type('毛重增量', '1.2');
    // By a colleague, at the same time.
    const corrected = { netWeightDecrement: 0.5, aliasName: 'SL-7', conversionCoefficient: 3.5 };
    company.update('ReceptionItem', item.id, corrected);
    await tap('提交产品信息');
    await told('success 更新成功');
    const { input } = hooks.asked('updateReceptionItem');
    expect(input).toEqual({
      id: item.id,
      receivedQuantity: 98.76,
      receivedBatchCount: 12,
      dyeVatNumber: 'A12',
      ...weights,
    });
    expect(company.find('ReceptionItem', item.id)).toMatchObject(corrected);
    await screen.findByText('缸号：');
  });
});

test('stock without rolls is listed, ten entries more at the end of each page', async () => {
  const data = Array.from({ length: 25 }, (_, at) => ({
    id: String(at),
    quantity: at + 100.126,
    batchCount: at,
    warehouseStock: at ? { id: '1', vatNum: `缸${at}` } : null,
  }));
  await openScreen('WarehouseStockHistories', { data });
  await screen.findByText('100.13');
  await screen.findByText('缸12');
});
