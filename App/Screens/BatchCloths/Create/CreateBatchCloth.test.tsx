/*
 * Plays the making of rolls by hand against a test server, from the form through the dialog to the
 * printed label. Most tests open the screen with a product and variant chosen, start, type a
 * length and wait until the dialog's count has grown. They then compare the server's rolls with
 * what was typed. Lost, late and doubled requests come up repeatedly, because a roll made twice or
 * not at all would put the stock wrong.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { linkDevice, unlinkDevice } from '@/Scanning/Devices/linkedDevice';
import { answerOnce, company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { events } from '@/Utilities/events';

type Row = ReturnType<typeof company.create>;

/**
 * The first part of the vat numbers made today: the first one expected is this day followed by -1.
 */
const today = formatDate(new Date(), 'YYYYMMDD');

let variant: Row;
/**
 * Shapes a variant as the form holds a chosen specification: the id as value, the code as label,
 * and the row with its unit's label as data.
 */
const option = (row: Row) => ({
  value: row.id,
  label: row.variantCode,
  data: {
    ...row,
    quantityUnitLabel: {
      name: row.quantityUnit,
      zh_CN: { meter: '米', kg: '公斤' }[row.quantityUnit as 'kg'],
    },
  },
});
const rolls = () => company.all('BatchCloth');
const lengths = () => rolls().map(({ unifieldLabelValue }) => unifieldLabelValue);

beforeEach(async () => {
  // Tests link a device of their own; without this, the next one could begin with it.
  await unlinkDevice();
  const product = company.create('Product', { name: '府绸' });
  const values = { productId: product.id, variantCategory: 'finished', quantityUnit: 'meter' };
  variant = company.create('ProductVariant', { ...values, name: '001', variantCode: '001' });
});

/**
 * Params replace data as a whole, so a test that passes its own has to name product and
 * specification again.
 */
const open = (params: object = {}) =>
  openScreen('CreateBatchCloth', {
    data: { product: { value: variant.productId, label: '府绸' }, specification: option(variant) },
    ...params,
  });

async function create(length: string, button = '创建并打印') {
  await type('主单位', length);
  await tap(button);
}
/**
 * The pattern has the measure word right behind the number, so waiting for 1 isn't satisfied by
 * 11.
 */
const made = (count: number) =>
  waitFor(() =>
    expect(screen.getByText(/^当前已创建/)).toHaveTextContent(new RegExp(`^当前已创建 ${count} 匹`)),
  );

test.each([false, true])(
  'rolls of one length follow one another, though answers are lost: each is made once (server forgets keys: %s)',
  async (forgetful) => {
    hooks.forgetful = forgetful;
    await linkDevice(company.create('Device', { name: '打印机', status: 'online' }) as never);
    await open({});
    await tap('开始创建');
    hooks.next({ lost: true }, 'createBatchCloth');
    await create('50');
    await made(1);
    await secondThought();
    await create('50');
    await made(2);
    await secondThought();
    hooks.next({ lost: true }, 'createBatchCloth');
    // The question whether the roll exists goes unanswered twice as well, and this must not lead
    // to a second roll.
    hooks.next({ lost: true, times: 2 }, 'handmadeRolls');
    await create('50');
    await made(3);
    expect(lengths()).toEqual([50, 50, 50]);
    // One request for each of the three rolls, although two of the answers were lost.
    expect(hooks.count('createBatchCloth')).toBe(3);
    expect(rolls()[0]).toMatchObject({
      manual: true,
      productVariantId: variant.id,
      unifieldLabelUnit: 'meter',
    });
    await waitFor(() => expect(hooks.count('printBatchCloth')).toBe(3));
    expect(screen.queryAllByText('未打印')).toEqual([]);
    await act(async () => goBack());
  },
);

test('a roll that never reached the server is told so, and made once though the server was only slow', async () => {
  await open();
  await tap('开始创建');
  const { promise: arrived, resolve: arrive } = Promise.withResolvers<void>();
  // The request breaks off on its way, and is worked off all the same, later than anybody waits for it.
  answerOnce('createBatchCloth', (send) => {
    // The sending waits until arrive is called below, while the error reaches the phone at once.
    // So the phone sees a broken connection and the server gets the roll much later.
    void arrived.then(send);
    throw new TypeError('Network request failed');
  });
  hooks.next({}, 'handmadeRolls');
  // Holds back the answer whether the roll exists until look is called, so that the unsure state
  // can be seen.
  const look = hooks.hold('handmadeRolls');
  await create('50');
  expect((await screen.findAllByText(/^50 米 待确认/)).length).toBeGreaterThan(0);
  look();
  await waitFor(() => expect(reports).toContain('error 网络中断，刚才的操作没有成功，请重新提交'));
  expect(screen.queryAllByText(/待确认/)).toEqual([]);
  expect(rolls()).toEqual([]);

  // Now the late request makes the roll after all. The next press, with the same 50 still typed,
  // must find that roll instead of making another; the 50 typed after it is a new one.
  arrive();
  await waitFor(() => expect(rolls()).toHaveLength(1));
  await tap('创建并打印');
  await made(1);
  expect(rolls()).toHaveLength(1);
  await secondThought();
  await create('50');
  await made(2);
  expect(lengths()).toEqual([50, 50]);
});

test('the number in the vat goes on before the next roll is made', async () => {
  await open();
  await tap('缸号');
  await tap('自动生成编号');
  await tap('保存');
  await screen.findByText(`${today}-1`);
  await tap('开始创建');
  await create('50');
  await made(1);
  await secondThought();
  // Quicker than the server counts.
  hooks.next({ delay: 300 }, 'nextVatCount');
  // The network sends it twice by itself.
  hooks.forgetful = true;
  // The second sending starts when the first is answered, and the server no longer knows its key.
  // Just one roll of 51 may come of it.
  answerOnce('createBatchCloth', (send) => send().then(send));
  await create('51');
  await made(2);
  await secondThought();
  // Meanwhile a colleague makes one of the same vat.
  await waitFor(() => expect(screen.getAllByText(`下一匹缸号 ${today}-3`)).toHaveLength(1));
  // Takes the -3 that the screen has announced, so the roll of 52 must get -4 and the one after it
  // is announced as -5.
  const theirs = company.create('BatchCloth', { productVariantId: variant.id });
  company.records.put({ ...theirs, dyeVat: { ...rolls()[0]!.dyeVat, value: `${today}-3` } });
  await create('52');
  await made(3);
  // Removes the colleague's roll, so that the comparison sees the three made here.
  company.void('BatchCloth', theirs.id);
  expect(rolls().map(({ dyeVat }) => dyeVat.value)).toEqual([`${today}-1`, `${today}-2`, `${today}-4`]);
  // The counted value differs from roll to roll, but they all stay in one vat.
  expect(new Set(rolls().map(({ dyeVat }) => dyeVat.vatNum)).size).toBe(1);
  await screen.findByText(`下一匹缸号 ${today}-5`);
});

test('what can’t be a roll makes none, and a figure that is out of the way only when it is meant', async () => {
  await open();
  await type('门幅', '-5');
  await tap('开始创建');
  // Empties the reports as well, so the list compared further down begins after this refusal.
  expect(reports.splice(0)).toEqual(['error 门幅不能为负数']);
  await type('门幅', '150');
  await tap('开始创建');
  // Nothing, zero, a negative number and a number in characters are each refused, which gives four
  // equal reports. The fifth report comes from the secondary unit.
  for (const length of ['', '0', '-5', '五十']) await create(length);
  await type('副单位', 'x');
  await create('50');
  expect(reports).toEqual([...Array(4).fill('error 请输入长度'), 'error 副单位数量必须大于 0']);

  await type('副单位', '12.5');
  await create('50');
  await made(1);
  expect(rolls()[0]).toMatchObject({ secondaryLabelValue: 12.5, secondaryLabelUnit: 'kg' });
  await secondThought();
  // Ten times the roll before, so the user is asked first. Cancelling makes nothing and keeps the
  // 505 in the field; going on makes the roll.
  await create('505');
  await tap('取消');
  await waitFor(() => expect(screen.getByLabelText('主单位')).toHaveProp('value', '505'));
  expect(lengths()).toEqual([50]);
  await tap('创建并打印');
  await tap('继续创建');
  await made(2);
  expect(lengths()).toEqual([50, 505]);
});

test('labels that are missing are printed together once the device is there, also those it has failed to print', async () => {
  const device = company.create('Device', { name: '打印机', status: 'online' });
  await linkDevice(device as never);
  await open();
  await tap('开始创建');
  // Out of paper.
  company.update('Device', device.id, { status: 'offline' });
  // This label fails at a device that is offline, and the next roll finds no device linked. Both
  // must count as missing.
  await create('50');
  await made(1);
  await unlinkDevice();
  await secondThought();
  await create('60');
  await made(2);
  await tap('关闭');
  await waitFor(() => expect(screen.getByText('补打 2 匹')).toBeOnTheScreen());

  // Rolls of another colour begin a new list, where nothing would tell of these.
  const { productId } = variant;
  company.create('ProductVariant', {
    productId,
    variantCategory: 'finished',
    name: '002',
    variantCode: '002',
  });
  await tap('规格');
  await tap('色号: 002');
  await tap('开始创建');
  await screen.findByText('还有 2 匹没有不干胶');
  // Printing first keeps the old list, so its two rolls can still be reached after the device is
  // back.
  await tap('先补打');
  company.update('Device', device.id, { status: 'online' });
  await linkDevice(device as never);
  await tap('补打 2 匹');
  await tap('普通打印');
  await waitFor(() => expect(screen.queryByText(/^补打 \d/)).toBeNull());
  const [{ variables }] = hooks.log.filter(({ operation }) => operation === 'batchPrintBatchCloth') as [any];
  // One request carries both rolls, in the order in which they were made.
  expect(variables.input.batchClothIds).toEqual(rolls().map(({ id }) => id));
});

test('a refusal keeps what was typed', async () => {
  await open();
  await tap('开始创建');
  // A plain refusal, unlike a lost answer: nothing was made, and the typed 50 can be sent again.
  hooks.next({ message: '仓库正在盘点' }, 'createBatchCloth');
  await create('50');
  await waitFor(() => expect(reports).toEqual(['error 仓库正在盘点']));
  expect(screen.getByLabelText('主单位')).toHaveProp('value', '50');
  expect(rolls()).toEqual([]);
});

test('another variant begins a new list, in its own unit', async () => {
  const other = company.create('ProductVariant', {
    productId: variant.productId,
    variantCategory: 'finished',
    quantityUnit: 'kg',
    variantCode: '002',
    name: '002',
  });
  await open();
  await tap('开始创建');
  await create('50');
  await made(1);
  await tap('关闭');
  await tap('规格');
  await tap('色号: 002');
  await tap('开始创建');
  // The first one has no label yet.
  await tap('继续创建');
  // The list begins at zero though the first roll still exists, which is why the new one is second
  // among the server's rolls.
  await made(0);
  await secondThought();
  await create('20');
  await made(1);
  expect(rolls()[1]).toMatchObject({ productVariantId: other.id, unifieldLabelUnit: 'kg' });
});

test('goods that are made on the way don’t come out of the vat of the others', async () => {
  company.create('ProductCategory', { name: '针织面料' });
  company.create('Color', { code: 'C0001' });
  const product = { value: variant.productId, label: '府绸' };
  // The vat belongs to the product chosen here, and both must be gone once the new product has
  // taken its place.
  await open({ data: { product, specification: option(variant), dyeVat: 'G-1' } });
  await screen.findByText('G-1');
  await tap('创建产品');
  for (const step of ['产品分类', '针织面料', '完成', '自动生成货号', '色号', 'C0001', '完成'])
    await tap(step);
  await tap('提交产品信息');
  await screen.findByText(/色号: C0001/);
  expect(screen.queryByText('G-1')).toBeNull();
  expect(screen.queryByText('府绸')).toBeNull();
});

test('a roll that was changed on its own page is shown so, and leaves the list once it is voided', async () => {
  await open();
  await tap('开始创建');
  await create('50');
  await made(1);
  await tap('关闭');
  const { id, code } = rolls()[0]!;
  // Changes the roll while its own page is open. The event tells the screen beneath to ask for the
  // roll again, and going back shows the result.
  const look = async (change: () => void) => {
    await tap(code);
    await waitFor(() => expect(currentRoute()?.name).toBe('BatchClothDetail'));
    change();
    await act(async () => events.emit('changed'));
    await act(async () => goBack());
  };
  await look(() => company.update('BatchCloth', id, { unifieldLabelValue: 48 }));
  // The total follows the correction: the only roll was made with 50 and now has 48.
  await waitFor(() => expect(screen.getByText(/^新增数量/)).toHaveTextContent('新增数量（米） 48'));
  await look(() => company.void('BatchCloth', id));
  // It was the only roll, so the whole panel goes with it.
  await waitFor(() => expect(screen.queryByText('布匹列表')).toBeNull());
});

test('raw cloth is made without product, width and weight', async () => {
  company.create('ProductVariant', { name: '60 英寸府绸坯', variantCategory: 'raw', quantityUnit: 'meter' });
  // No data is passed, so the first start has to fail for want of a cloth.
  await openScreen('CreateBatchCloth', { createRawCloth: true, variantCategory: 'raw' });
  await tap('开始创建');
  expect(reports).toEqual(['error 请选择坯布']);
  expect(screen.queryByText('门幅')).toBeNull();
  await tap('坯布');
  await tap('60 英寸府绸坯');
  await type('坯号', 'P-77');
  await tap('开始创建');
  await create('100');
  await made(1);
  expect(rolls()[0]).toMatchObject({ batchNumber: 'P-77', unifieldLabelValue: 100 });
});
