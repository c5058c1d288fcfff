/*
 * Plays the joining of two rolls from the first scan to the end of the flow. Three rolls of one
 * variant are made before each test, so that a third can be refused and checked to be untouched.
 * The tests cover a lost answer, a user who goes back too early and a refusal by the server.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, shoot, tap } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

const codes = ['2601000001', '2601000002', '2601000003'] as const;

// The lengths are 10, 11 and 12 meters, so each roll can be told by its length, and the first two
// make 21.
beforeEach(() => {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  for (const [at, code] of codes.entries()) {
    company.create('BatchCloth', {
      code,
      productVariantId: variant.id,
      unifieldLabelValue: 10 + at,
      unifieldLabelUnit: 'meter',
      stockStatus: 'in_stock',
      sample: false,
    });
  }
});

/**
 * Searches the records anew on each call, so it sees what a merge has changed.
 */
const rollOf = (code: string) => company.all('BatchCloth').find((roll) => roll.code === code)!;

test('two rolls that are read in a row become one, once, also after a lost answer', async () => {
  await openScreen('MergeCloth');
  // The first code comes twice and must not take up a second place.
  await shoot(codes[0], codes[1], codes[0]);
  // Waits until the second roll, of 11 meters, is in the list. Only then is the third one too
  // many.
  await screen.findByText(/^11/);
  await shoot(codes[2]);
  await waitFor(() => expect(reports).toEqual(['error 每次只能合两匹布，请先移除一匹']));
  await tap('下一步');

  const merge = await screen.findByRole('button', { name: '合匹' });
  expect(merge).toBeDisabled();
  hooks.next({ lost: true }, 'mergeBatchCloth');
  await tap(codes[1]);
  // Pressed twice on purpose: the count below shows that a single merge goes out.
  await fireEvent.press(merge);
  await fireEvent.press(merge);
  await screen.findByText('长度：21 米');
  // The joined roll is the parent of both parts.
  const parent = company.find('BatchCloth', rollOf(codes[1]).parentId!)!;
  expect(parent.productVariantId).toBe(rollOf(codes[1]).productVariantId);
  expect(rollOf(codes[0]).parentId).toBe(parent.id);
  expect(rollOf(codes[2]).parentId).toBeFalsy();
  expect(hooks.count('mergeBatchCloth')).toBe(1);

  // There is nothing left to be joined once more.
  await act(async () => goBack());
  expect(await screen.findByRole('button', { name: '下一步' })).toBeDisabled();
});

test('who has gone back while two rolls were joined is told which one they are now', async () => {
  await openScreen('MergeCloth');
  await shoot(codes[0], codes[1]);
  await screen.findByText(/^11/);
  await tap('下一步');
  // Keeps the answer back until `answer` is called, so that the user can leave in between.
  const answer = hooks.hold('mergeBatchCloth');
  await tap(codes[1]);
  await tap('合匹');
  await act(async () => goBack());
  answer();
  await waitFor(() => expect(reports).toHaveLength(1));
  // The joined roll is the last one made, and its code must be in the toast, as no result screen
  // opens.
  expect(reports).toEqual([`success 合匹成功，新布匹 ${company.all('BatchCloth').at(-1)!.code}`]);
});

test('a refusal keeps the choice, and the end leads back to where the flow was opened', async () => {
  await openScreen('MergeCloth');
  await shoot(codes[0], codes[1]);
  await screen.findByText(/^11/);
  await tap('下一步');
  hooks.next({ message: '布匹正在盘点' }, 'mergeBatchCloth');
  await tap(codes[0]);
  await tap('合匹');
  await waitFor(() => expect(reports).toEqual(['error 布匹正在盘点']));
  // The choice survives the refusal, so the next press sends it without choosing again.
  expect(screen.getByRole('radio', { name: codes[0] })).toBeChecked();
  await tap('合匹');
  await tap('完成合匹');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});
