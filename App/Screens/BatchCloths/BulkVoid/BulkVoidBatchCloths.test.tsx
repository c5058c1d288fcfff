/*
 * Plays the voiding of many scanned rolls against a test server. Each test scans codes, changes
 * some rolls behind the screen's back or spoils the network, and confirms. It then compares what
 * the user was told with the rolls the server still has. Together they hold the screen to this:
 * rolls that were given stay, one refused roll is named, and a repeated request doesn't look like
 * a failure.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { answerOnce, company, hooks, openScreen, reports, shoot, tap } from '@/Shell/testing';
import { currentRoute, goBack, navigate } from '@/Store/navigation';

/**
 * Codes from 2603090000 to 2603090029; beforeEach puts a roll in stock for each.
 */
const many = Array.from({ length: 30 }, (_, number) => String(2_603_090_000 + number));

const rollOf = (code: string) => company.all('BatchCloth').find((roll) => roll.code === code);

beforeEach(() => {
  const { id: productVariantId } = company.create('ProductVariant', { name: '001', variantCode: '001' });
  for (const code of many) company.create('BatchCloth', { code, productVariantId, stockStatus: 'in_stock' });
});

test.each([false, true])(
  'all that were scanned are voided in one request, also after a lost answer, and those given never (server forgets keys: %s)',
  async (forgetful) => {
    hooks.forgetful = forgetful;
    // The given roll is also scanned last, and must still be the one that is left at the end.
    const [given, ...scanned] = many;
    await openScreen('BulkVoidBatchCloths', {
      product: { batchCloths: [rollOf(given!)] },
    });
    hooks.next({ delay: 50, times: Number.POSITIVE_INFINITY }, 'scannedCloth');
    hooks.next({ lost: true }, 'batchDeleteBatchCloth2');
    await shoot(scanned[0]!);
    await screen.findByText('确认作废布匹');
    await shoot(...scanned.slice(1), given!);
    // While the last ones are still looked up.
    const button = screen.getByText('确认作废布匹');
    // Pressed twice while lookups are running, which must still end in a single request.
    await fireEvent.press(button);
    await fireEvent.press(button);
    await tap('确认作废');
    await waitFor(() => expect(reports).toContain('success 批量作废布匹成功！'));
    expect(company.all('BatchCloth').map(({ code }) => code)).toEqual([given]);
    // The lost answer is made up for by looking which rolls are left, not by sending again.
    expect(hooks.count('batchDeleteBatchCloth2')).toBe(1);
    expect(currentRoute()?.name).toBe('Root');
  },
);

test('only picking takes rolls that are out of stock; one that is picked keeps all, and is named', async () => {
  const [first, second] = many as [string, string];
  // A shipped roll is refused at the scan here, but taken below, where the screen is opened from
  // picking.
  company.update('BatchCloth', rollOf(first)!.id, { stockStatus: 'shipped' });
  await openScreen('BulkVoidBatchCloths');
  await shoot(first);
  await waitFor(() => expect(reports).toEqual(['error 只有在库状态的布匹可批量作废，请重试']));
  expect(screen.queryByText('确认作废布匹')).toBeNull();
  await act(async () => goBack());

  await act(async () => navigate('BulkVoidBatchCloths', { from: 'picking' }));
  await shoot(first, second);
  await screen.findByText('2');
  // Picked after it was scanned, so the lookup couldn't notice. The server then refuses both
  // rolls, and the first is still there afterwards.
  const line = company.create('ShipmentItem', {});
  company.update('BatchCloth', rollOf(second)!.id, { shipmentItemId: line.id });
  await tap('确认作废布匹');
  await tap('确认作废');
  await waitFor(() => expect(reports).toContain(`error 布匹 ${second} 已配货，不能作废`));
  expect(rollOf(first)).toBeDefined();

  await tap('2');
  await waitFor(() => expect(currentRoute()?.name).toBe('BatchClothDetail'));
  // A roll that was scanned by mistake goes off the list by a look at it.
  await tap('返回');
  await waitFor(() => expect(screen.queryByText('2')).toBeNull());
  await tap('确认作废布匹');
  await tap('确认作废');
  await waitFor(() => expect(rollOf(first)).toBeUndefined());
  expect(rollOf(second)).toBeDefined();
});

test('rolls that are picked or voided meanwhile are taken off the list, and don’t keep the others', async () => {
  await openScreen('BulkVoidBatchCloths');
  const [picked, voided, ...others] = many.slice(0, 5) as [string, string, ...string[]];
  await shoot(picked, voided, ...others);
  await screen.findByText('将作废 5 匹');
  // This sixth roll is held but not picked: it can be voided, and the question has to mention it.
  const hold = { holdType: 'Order', holdId: company.create('Order', {}).id };
  company.update('BatchCloth', rollOf(many[5]!)!.id, { allocStatus: 'holding', hold });
  const { id: shipmentItemId } = company.create('ShipmentItem', {});
  company.update('BatchCloth', rollOf(picked)!.id, { shipmentItemId, allocStatus: 'picked' });
  // Of the five scanned, this one is found gone before sending and the picked one after the
  // refusal, which leaves three. The sixth roll then makes four.
  company.void('BatchCloth', rollOf(voided)!.id);
  await tap('确认作废布匹');
  await tap('确认作废');
  await screen.findByText('将作废 3 匹');
  expect(screen.getByText('布匹已配货，不能作废')).toBeOnTheScreen();
  await shoot(many[5]!);
  await screen.findByText('将作废 4 匹');
  // The network sends it twice by itself.
  hooks.forgetful = true;
  // The second sending finds no roll any more. Its refusal must still be reported as success.
  answerOnce('batchDeleteBatchCloth2', (send) => send().then(send));
  await tap('确认作废布匹');
  await screen.findByText('其中 1 匹已预占，确定作废这 4 匹布吗？作废后不能恢复。');
  await tap('确认作废');
  await waitFor(() => expect(reports).toContain('success 批量作废布匹成功！'));
  expect(others.filter(rollOf)).toEqual([]);
  expect(rollOf(picked)).toBeDefined();
});
