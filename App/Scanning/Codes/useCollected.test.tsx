/*
 * Drives a small screen that gathers rolls with `useCollected` against a simulated server, and
 * checks what the user sees and is told. Codes go in through `shoot`, `hooks` slows, breaks or
 * counts the answers, `reports` collects the messages, and `listed` waits until the screen shows
 * the expected codes. The tests run against the real queue and its timing, so some of them wait
 * for a second to pass.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { withData } from '@/Data/withData';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import { company, hooks, openScreen, reports, shoot, tap } from '@/Shell/testing';
import { currentRoute, goBack, leave } from '@/Store/navigation';
import { ScanInput } from './ScanInput';
import { useCollected } from './useCollected';

const notInStock = '只有在库状态的布匹可批量作废，请重试';

const Gathering = withData([findPickingCloth], function Gathering({ findCloth }) {
  const { codes, rolls, remove } = useCollected({
    find: async (code) => (await findCloth.ask({ code })).batchCloth,
    // For a roll in stock this gives `false`, which counts as no refusal.
    refuse: ({ stockStatus }) => stockStatus !== 'in_stock' && notInStock,
    given: [{ code: '2603099999' }],
  });
  return (
    <View>
      <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
      <Text testID="rolls" onPress={() => remove(rolls[0]!.code)}>
        {rolls.map(({ code }) => code).join()}
      </Text>
    </View>
  );
});

/**
 * The codes run from 2603090000 to 2603090059, so the given 2603099999 is none of them.
 */
const many = Array.from({ length: 60 }, (_, number) => String(2_603_090_000 + number));
const listed = (codes: string[]) =>
  waitFor(() => expect(screen.getByTestId('rolls')).toHaveTextContent(codes.join()), { timeout: 60_000 });

beforeEach(async () => {
  const { id: productVariantId } = company.create('ProductVariant', { name: '001', variantCode: '001' });
  for (const code of many) company.create('BatchCloth', { code, productVariantId, stockStatus: 'in_stock' });
  await openScreen('Gathering', {}, { Gathering: { getComponent: () => Gathering } });
});

test('60 rolls are all listed in their order, though the connection breaks and the server is busy', async () => {
  hooks.next({ delay: 60, times: Number.POSITIVE_INFINITY }, 'scannedCloth');
  await shoot(...many.slice(0, 20));
  // Codes 20 to 39 are scanned without a connection. They must wait in the queue and not fail, or
  // the order of the list would have gaps.
  hooks.down = true;
  await shoot(...many.slice(20, 40));
  await waitFor(() => expect(reports).toContain('short 与服务器断开连接，请检查您的网络状态'));
  hooks.down = false;
  hooks.next({ code: 20050, message: '请求次数太多', times: 2 }, 'scannedCloth');
  // The fourth code comes a second time at the end, and the list must still hold it once.
  await shoot(...many.slice(40), many[3]!);
  await listed(many);
  expect(screen.queryByLabelText(/未成功/)).toBeNull();
});

test('what can’t be taken stays in sight with its reason, until it is taken away or comes off', async () => {
  const sold = company.all('BatchCloth').find(({ code }) => code === many[1])!;
  company.update('BatchCloth', sold.id, { stockStatus: 'shipped' });
  // In turn: in stock, shipped, unknown, given before, in stock. The given one is only told as a
  // message, so two failures remain and not three.
  await shoot(many[0]!, many[1]!, '8888888888', '2603099999', many[2]!);
  await listed([many[0]!, many[2]!]);
  const failures = within(screen.getByLabelText('2 个编号未成功'));
  expect(failures.getByText(notInStock)).toBeVisible();
  expect(failures.getByText('当前二维码没有相匹配的布匹信息')).toBeVisible();
  expect(reports).toContain('error 布匹已录入');

  await tap('移除 8888888888');
  company.update('BatchCloth', sold.id, { stockStatus: 'in_stock' });
  // `useCodes` drops a code that was read less than 1000 ms ago, so without this pause the second
  // scan would count as a repeat.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  await shoot(many[1]!);
  // The roll now stands last: its place comes from the scan that succeeded, not from the first
  // one.
  await listed([many[0]!, many[2]!, many[1]!]);
  expect(screen.queryByLabelText(/未成功/)).toBeNull();
  await fireEvent.press(screen.getByTestId('rolls'));
  await listed([many[2]!, many[1]!]);
});

test('nobody asks on for a screen that was left', async () => {
  hooks.down = true;
  await shoot(many[0]!, many[1]!);
  await new Promise((resolve) => setTimeout(resolve, 500));
  await act(async () => goBack());
  await waitFor(() => expect(reports).toContain('warn 您已离开，还有 2 个编号未处理'));
  hooks.down = false;
  await new Promise((resolve) => setTimeout(resolve, 1000));
  // With the connection back, a lookup that was still being repeated would reach the server and be
  // counted here.
  expect(hooks.count('scannedCloth')).toBe(0);
});

test('who goes back is asked, but no longer once the screen has closed with its work done', async () => {
  await shoot(many[0]!);
  await listed([many[0]!]);
  await act(async () => goBack());
  await screen.findByText(/^已录入的 1 匹布还没有提交/);
  await act(async () => leave(currentRoute()!.key));
  await waitFor(() => expect(screen.queryByText(/^已录入的 1 匹布还没有提交/)).toBeNull());
});
