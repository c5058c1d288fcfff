/*
 * Plays the packing screen through with four rolls, of which two fit together, one lies in another
 * warehouse and one is on hold. The tests cover scanning, typing, the picker, lost or empty
 * answers and refused rolls, and compare the reports with the requests sent and the records left
 * behind. The last two call the packing rules directly, without a screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/Platform/storage';
import { answerOnce, company, hooks, openScreen, payload, reports, shoot, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { fittingOf, type PackedRoll, quantitiesOf } from './packingRules';

/**
 * The order matters: the setup gives the third and the fourth roll their differing traits by
 * position.
 */
const codes = ['2601000001', '2601000002', '2601000003', '2601000004'] as const;

function setup() {
  const places = ['成品仓', '样品仓'].map((name) => {
    // The second warehouse is the default, so a picker that opens on the first one must have
    // followed a listed roll.
    const warehouse = company.create('Warehouse', { name, default: name === '样品仓' });
    return company.create('StockPosition', { warehouseId: warehouse.id, name: 'A-01' });
  });
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  // Laid over the common values by index: the first two rolls stay ordinary, the third moves to
  // the other warehouse and the fourth is held.
  const values = [{}, {}, { stockPositionId: places[1]!.id }, { allocStatus: 'holding' }];
  for (const [at, code] of codes.entries()) {
    company.create('BatchCloth', {
      code,
      productVariantId: variant.id,
      unifieldLabelValue: 10.5 + at,
      unifieldLabelUnit: 'meter',
      secondaryLabelValue: 2,
      secondaryLabelUnit: 'kg',
      stockStatus: 'in_stock',
      stockPositionId: places[0]!.id,
      sample: false,
      ...values[at],
    });
  }
  const { id, name } = company.create('LabelStyle', { name: '外包装', attachedModel: 'Package' });
  return { places, style: { value: id, label: name } };
}

const rollOf = (code: string) => company.all('BatchCloth').find((roll) => roll.code === code)!;
/**
 * The inputs of all packing requests so far, so that a repeated request would show up as a second
 * entry.
 */
const sent = () =>
  hooks.log
    .filter(({ operation }) => operation === 'packBatchCloths')
    .map(({ variables }) => variables.input);

// Both values outlive a test in storage and would otherwise fill in the form of the next one.
afterEach(() => Promise.all(['packageNumber', 'labelStyleIds'].map(storage.remove)));

test('rolls that belong together are packed under the next number, once, also after a lost answer', async () => {
  const { style } = setup();
  // The highest number, chosen to show that counting starts again at 1.
  await storage.set('packageNumber', '99999');
  await storage.set('labelStyleIds', JSON.stringify([style]));
  await openScreen('BatchClothPackaging');
  await screen.findByDisplayValue('99999');
  // The held roll comes first and is refused even with an empty list. The first roll is scanned
  // twice but listed once, and the last one fails on its warehouse.
  await shoot(codes[3], codes[0], codes[1], codes[0], codes[2]);
  await screen.findByText('请选择相同仓库的布匹进行打包！');
  expect(screen.getByText('请选择可配货的布匹进行打包！')).toBeOnTheScreen();

  // The package is made but the answer is lost, so the screen has to find it through the first
  // roll.
  hooks.next({ lost: true }, 'packBatchCloths');
  await tap('打包并打印不干胶');
  // 10.5 and 11.5 metres make 22, twice 2 kilograms make 4. The two spaces are the end of the
  // quantities and the start of the question.
  await screen.findByText('打包后布匹为22 米, 4 公斤,  您确认要打包？');
  await tap('确认');
  await screen.findByText('普通打印');
  expect(reports.at(-1)).toBe('success 打包成功');
  // A single request with the two fitting rolls: the lost answer hasn't led to a second one.
  expect(sent()).toEqual([
    {
      number: 99999,
      labelStyleIds: [style.value],
      batchClothIds: [rollOf(codes[0]).id, rollOf(codes[1]).id],
    },
  ]);
  expect(rollOf(codes[1]).packageId).toBe(rollOf(codes[0]).packageId);
  // 99999 % 99999 is 0, and adding 1 gives 1.
  await screen.findByDisplayValue('1');
  expect(await storage.get('packageNumber')).toBe('1');
  expect(screen.queryByText(codes[0])).toBeNull();
});

test('a roll that is scanned while the number is typed joins the others, and leaves the number alone', async () => {
  setup();
  await openScreen('BatchClothPackaging');
  await shoot(codes[0]);
  // The change event brings the time and the text follows separately, so the field can tell a
  // scanner's burst from slow typing.
  const press = async (text: string, timeStamp: number) => {
    await fireEvent(screen.getByLabelText('包号'), 'change', { timeStamp });
    await type('包号', text);
  };
  await press('12', 0);
  // A second after the typed 12, a whole code arrives behind it in one piece.
  await press(`12${codes[1]}`, 1000);
  await waitFor(() => expect(reports).toEqual(['success 添加成功', 'success 添加成功']));
  // A busy terminal stutters.
  company.update('BatchCloth', rollOf(codes[3]).id, { allocStatus: 'pickable' });
  // The ten characters come 80 ms apart, from 5080 to 5800. The handlers are fetched once, so all
  // of them pass through the same pair without a render in between.
  await act(async () => {
    const { onChange, onChangeText } = screen.getByLabelText('包号').props;
    for (let typed = 1; typed <= codes[3].length; typed++) {
      onChange({ timeStamp: 5000 + 80 * typed });
      onChangeText(`12${codes[3].slice(0, typed)}`);
    }
  });
  await waitFor(() => expect(reports).toHaveLength(3));
  // The code is cut off again both on the screen and in storage.
  await screen.findByDisplayValue('12');
  expect(await storage.get('packageNumber')).toBe('12');
});

test('nothing is packed without a number and a label; an answer without the package keeps all', async () => {
  setup();
  await openScreen('BatchClothPackaging');
  await shoot(codes[0]);
  await waitFor(() => expect(reports).toEqual(['success 添加成功']));
  await tap('打包并打印不干胶');
  await type('包号', '12');
  await tap('打包并打印不干胶');
  // The first press lacks the number, the second only the label style; neither gets as far as the
  // confirmation.
  expect(reports.slice(1)).toEqual(['error 请填写包号', 'error 请选择不干胶']);
  await tap('不干胶样式');
  await tap('外包装 - 0mm x 0mm');
  await tap('完成 (1)');

  // An answer that arrives but holds no package has to count as a failure.
  answerOnce('packBatchCloths', payload('packBatchCloths', { package: null }));
  await tap('打包并打印不干胶');
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toMatch('error 服务器没有返回新包裹'));
  expect(screen.getByDisplayValue('12')).toBeOnTheScreen();
  // Nothing is entered again: the kept roll, number and style are enough for the second try.
  await tap('打包并打印不干胶');
  await tap('确认');
  await screen.findByDisplayValue('13');
});

test('rolls that are packed already leave the list together when the others are refused for them', async () => {
  const { style } = setup();
  await storage.set('packageNumber', '7');
  await storage.set('labelStyleIds', JSON.stringify([style]));
  const packageId = company.create('Package', { number: 5 }).id;
  company.update('BatchCloth', rollOf(codes[1]).id, { packageId });
  // The fourth roll has to be made pickable, or the scan would refuse it. Being in a package
  // already doesn't stop a scan, as the rules look at the allocation status only.
  company.update('BatchCloth', rollOf(codes[3]).id, { packageId, allocStatus: 'pickable' });
  await openScreen('BatchClothPackaging');
  await screen.findByDisplayValue('7');
  await shoot(codes[0], codes[1], codes[3]);
  await screen.findByText('已扫 3 匹');
  await tap('打包并打印不干胶');
  await tap('确认');
  await screen.findByText('已扫 1 匹');
  for (const code of [codes[1], codes[3]])
    expect(screen.getByLabelText('2 个编号未成功')).toHaveTextContent(new RegExp(`布匹 ${code} 已打包`));
  // The remaining roll goes through under the same number.
  await tap('打包并打印不干胶');
  await tap('确认');
  await screen.findByText('普通打印');
  // The refused attempt has left no package behind: there is just the earlier 5 and the new 7.
  expect(company.all('Package').map(({ number }) => number)).toEqual([5, 7]);
});

test('rolls are chosen in the picker of those in stock, and count once it is confirmed', async () => {
  const { places } = setup();
  // An empty screen takes the picker's place, and the test calls the functions in its route
  // parameters itself.
  const picker = { getComponent: () => () => null };
  await openScreen('BatchClothPackaging', {}, { PickedBatchClothDetailForPackage: picker });
  await shoot(codes[0]);
  await waitFor(() => expect(reports).toEqual(['success 添加成功']));
  const open = async () => {
    await tap('选择布匹');
    await waitFor(() => expect(currentRoute()?.name).toBe('PickedBatchClothDetailForPackage'));
    return currentRoute()!.params as any;
  };
  // The picker's rolls carry warehouse, category and unit as nested fields, which are added to the
  // plain record here. Index 2, the third roll, gets the second warehouse.
  const asListed = (code: string) => ({
    ...rollOf(code),
    stockPosition: { warehouse: { id: places[codes.indexOf(code as never) === 2 ? 1 : 0]!.warehouseId } },
    variantCategory: 'finished',
    unifieldLabelUnitLabel: { name: 'meter', zh_CN: '米' },
  });

  const left = await open();
  expect(left.defaultFilterValue).toMatchObject({
    warehouseId: places[0]!.warehouseId,
    sample: false,
    allocating: false,
    holding: false,
  });
  // The picker is told which rolls are listed already.
  expect(left.cloths).toEqual([rollOf(codes[0]).id]);
  left.onItemPress(asListed(codes[1]));
  // Going back without confirming drops the choice. The second roll is still absent after the next
  // round.
  await act(async () => goBack());

  const { onItemPress, selectAddBatchCloth } = await open();
  onItemPress(asListed(codes[2]));
  await act(async () => {
    goBack();
    selectAddBatchCloth();
  });
  // The only chosen roll lies in another warehouse than the listed one, so it brings a warning and
  // nothing joins.
  expect(reports.at(-1)).toBe('warn 请选择相同仓库的布匹进行打包！');
  expect(screen.queryByText(codes[1])).toBeNull();

  const again = await open();
  again.onItemPress(asListed(codes[2]));
  again.onItemPress(asListed(codes[1]));
  // Touching a roll again with 'delete' takes it out of the choice, so only the second roll is
  // confirmed.
  again.onItemPress(asListed(codes[2]), 'delete');
  await act(async () => {
    goBack();
    again.selectAddBatchCloth();
  });
  await screen.findByText(codes[1]);
  expect(screen.queryByText(codes[2])).toBeNull();
});

/**
 * A roll that meets all the rules unless more overrides something. Its id is made of unit and
 * value, as in meter1, so two rolls with the same pair would share an id.
 */
const roll = (unit: string, value: number, more: object = {}) =>
  ({
    id: `${unit}${value}`,
    allocStatus: 'pickable',
    sample: false,
    variantCategory: 'finished',
    stockPosition: { warehouse: { id: '1' } },
    unifieldLabelUnitLabel: { name: unit },
    unifieldLabelValue: value,
    ...more,
  }) as PackedRoll;

test('rolls that were chosen together begin a list, or none of them does', () => {
  const [one, apart, held] = [
    roll('meter', 1),
    roll('meter', 2, { stockPosition: null }),
    roll('meter', 3, { allocStatus: 'picked' }),
  ];
  // A missing position counts as a warehouse of its own: '1' and undefined are two values, so
  // neither roll begins the list.
  expect(fittingOf([one, apart], [])).toEqual({ refusal: '请选择相同仓库的布匹进行打包！', fitting: [] });
  expect(fittingOf([held], [])).toMatchObject({ refusal: '请选择可配货的布匹进行打包！' });
  // Once a roll is listed, the others are judged one by one: the held one stays out and the 4
  // metres join.
  expect(fittingOf([held, roll('meter', 4)], [one]).fitting).toHaveLength(1);
});

test('the quantities of rolls are added up by unit, secondary ones too', () => {
  const secondary = { secondaryLabelValue: 1.25, secondaryLabelUnitLabel: { name: 'kg' } };
  expect(quantitiesOf([roll('piece', 3)])).toBe('3 件, ');
  // Metres come before kilograms although the kilogram roll is first, because the order of the
  // unit table decides. The secondary 1.25 is added to the 2 kilograms, and 0.1 and 0.2 have to
  // show as 0.3 without a floating-point tail.
  expect(quantitiesOf([roll('kg', 2), roll('meter', 0.1, secondary), roll('meter', 0.2)])).toBe(
    '0.3 米, 3.25 公斤, ',
  );
});
