/*
 * Runs the division of a roll through the real screens against an in-memory company, from a
 * scanned or handed-in code to the labels. Each test makes its own roll of 60 meters with `setup`,
 * acts through taps and typed text, and then checks the screen, the reports, the requests or the
 * stored records. Several tests change the roll after the screen has read it, to prove that the
 * user is asked before anything is cut.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, shoot, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

/**
 * Gives a roll of 60 meters that is in stock at a known position. The lengths expected in the
 * tests are counted from this 60.
 */
function setup() {
  const warehouse = company.create('Warehouse', { name: '样品仓' });
  const place = { warehouseId: warehouse.id, name: 'S-01', stockFullName: '样品仓 S-01' };
  const position = company.create('StockPosition', { id: '8000000009', ...place });
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const roll = company.create('BatchCloth', {
    code: '2601000001',
    productVariantId: variant.id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    stockPositionId: position.id,
    sample: false,
  });
  return { roll, position };
}

/**
 * The inputs of the divisions requested so far. An empty array therefore proves that no division
 * was sent, whatever else was asked.
 */
const sent = () =>
  hooks.log
    .filter(({ operation }) => operation === 'divideBatchCloth')
    .map(({ variables }) => variables.input);
/**
 * Compares the whole list of reports, so one report too many fails as well.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

test('a sample is cut off from the page of a roll, which then shows what is left', async () => {
  const { roll, position } = setup();
  await openScreen('BatchClothDetail', { code: roll.code });
  await tap('更多操作');
  await tap('剪样');
  expect((await screen.findAllByRole('button', { name: '确认' })).at(-1)).toBeDisabled();
  await type('分离数量', '2.5');
  await tap('确认');
  await tells('success 剪样成功');
  // Only the length that comes off is sent, not what remains: 60 - 2.5 leaves the 57.5 looked for
  // below.
  expect(sent()).toEqual([{ id: roll.id, divide: 2.5, sample: true, stockPositionId: position.id }]);
  await screen.findByText('长度：57.5 米');
  expect(screen.getByText('长度：2.5 米')).toBeOnTheScreen();
  await tap('完成剪样');
  await screen.findByText('57.5 米');
  expect(currentRoute()?.name).toBe('BatchClothDetail');
  // The piece is a record of its own, tied to its source by `dividedFromId`.
  expect(company.all('BatchCloth').find(({ dividedFromId }) => dividedFromId === roll.id)?.sample).toBe(true);
});

test('who cuts a roll that a colleague picks meanwhile is asked first', async () => {
  const { roll } = setup();
  await openScreen('DivideClothSelect', { sampleCode: roll.code });
  await screen.findByText('长度：60 米');
  // The screen has already read the roll, so this change can only be noticed when the user
  // confirms.
  company.update('BatchCloth', roll.id, { allocStatus: 'picked' });
  await type('分离数量', '20');
  await tap('确认');
  await screen.findByText(`您填写时，布匹 ${roll.code} 已配货`);
  await tap('取消');
  expect(company.find('BatchCloth', roll.id)?.unifieldLabelValue).toBe(60);
});

test('a scanned roll is divided, also one that somebody has picked; a refusal keeps what was typed', async () => {
  const { roll } = setup();
  // Picked before the screen opens, so the user sees the status from the start and no question
  // comes up, unlike in the test above.
  company.update('BatchCloth', roll.id, { allocStatus: 'picked' });
  await openScreen('DivideClothSelect', { sampleCode: roll.code });
  await screen.findByText('长度：60 米');
  expect(screen.getByText('已配货')).toBeOnTheScreen();
  await type('分离数量', '60');
  await tap('确认');
  // The limit is exclusive: 60 out of 60 would leave nothing and is refused.
  await tells('error 数量必须大于 0 且小于布匹数量');
  await type('分离数量', '20');
  await tap('确认');
  await tap('完成分匹');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  // Only the second attempt counts: 60 - 20 = 40.
  expect(company.find('BatchCloth', roll.id)?.unifieldLabelValue).toBe(40);
});

test('of a roll that a colleague has divided meanwhile nothing is cut off unasked', async () => {
  const { roll } = setup();
  await openScreen('DivideClothSelect', { sampleCode: roll.code });
  await screen.findByText('长度：60 米');
  await type('分离数量', '20');
  // Stands for a colleague's division: the screen still shows 60 when the user confirms.
  company.update('BatchCloth', roll.id, { unifieldLabelValue: 40 });
  await tap('确认');
  await screen.findByText('您填写时，布匹 2601000001 由 60 米 变为 40 米');
  await tap('取消');
  await screen.findByText('长度：40 米');
  // Cancelling shows the new length, and no request has gone out.
  expect(sent()).toEqual([]);
});

test('a division whose answer was lost is made once, and leads to the labels', async () => {
  const { roll } = setup();
  await openScreen('DivideClothSelect', { sampleCode: roll.code });
  await screen.findByText('长度：60 米');
  await type('分离数量', '20');
  hooks.next({ lost: true }, 'divideBatchCloth');
  await tap('确认');
  await screen.findByText('长度：40 米');
  expect(screen.getByText('长度：20 米')).toBeOnTheScreen();
  // One request and two records, the source with 40 and the piece with 20. A repeated division
  // would have left a third roll.
  expect(sent()).toHaveLength(1);
  expect(company.all('BatchCloth')).toHaveLength(2);
});

test('of several rolls that are read in a row the last one is divided', async () => {
  const { roll } = setup();
  const { productVariantId } = roll;
  const more = { productVariantId, unifieldLabelUnit: 'meter', sample: false };
  company.create('BatchCloth', { code: '2601000002', unifieldLabelValue: 7, ...more });
  await openScreen('DivideClothSelect');
  // Both lookups are slowed down so that the second code is read while the first still waits.
  hooks.next({ delay: 300, times: 2 }, 'scannedCloth');
  await shoot(roll.code, '2601000002');
  await screen.findByText('长度：7 米');
  expect(screen.queryByText('长度：60 米')).toBeNull();
});
