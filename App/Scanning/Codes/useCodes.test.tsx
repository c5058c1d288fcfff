/*
 * Runs codes from the gun, the keyboard and the camera through `ScanInput` and `useCodes` into a
 * screen that has room for two rolls. A code is looked up with `find` and handed to `take`, whose
 * error ends up in `reports`. Before each test four rolls are created and the screen is opened
 * anew, so that the rolls shown start empty.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { useState } from 'react';
import { Text, TextInput, View } from 'react-native';
import { withData } from '@/Data/withData';
import { fetchSimpleBatchCloth } from '@/Screens/BatchCloths/queries';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';
import { soundSettingNewPda } from '@/Utilities/optionConstants';
import { ScanInput } from './ScanInput';
import { scanSound } from './scanSound';
import { useCodes } from './useCodes';

const { heard }: { heard: string[] } = require('expo-audio');

/** A line that takes two rolls. */
const Collecting = withData([fetchSimpleBatchCloth], function Collecting({ batchCloth }) {
  // `take` sees the `rolls` of the drawing it was made in. Two takes out of one drawing would both
  // add to the same list, and the first roll would be lost.
  const [rolls, setRolls] = useState<string[]>([]);
  const codes = useCodes({
    cloth: {
      find: async (code) => (await batchCloth.ask({ code })).batchCloth,
      take(roll) {
        // The throw comes before the state and the sound are touched, so a refused roll leaves no
        // trace but its report.
        if (rolls.length === 2) throw new Error('已配齐');
        setRolls([...rolls, roll.code]);
        scanSound.success({ quantity: roll.unifieldLabelValue });
      },
    },
  });
  return (
    <View>
      <Text>{codes.active ? '码枪监听中' : '选择布匹'}</Text>
      <ScanInput codes={codes} placeholder="手动输入布匹编号" />
      <Text testID="rolls">{rolls.join()}</Text>
    </View>
  );
});

const placeholder = '手动输入布匹编号';
const rolls = () => screen.getByTestId('rolls');

beforeEach(async () => {
  // Emptied in place, because the sound mock goes on writing to this same array.
  heard.length = 0;
  const variant = company.create('ProductVariant', { variantCode: '001' });
  // The last code has eleven digits, and its first ten would already pass as a cloth code. It
  // shows that a longer code isn't cut short.
  for (const code of ['2603090001', '2603090002', '2603090003', '26030900041']) {
    company.create('BatchCloth', { code, unifieldLabelValue: 52, productVariantId: variant.id });
  }
  await openScreen('Collecting', {}, { Collecting: { getComponent: () => Collecting } });
});

/** Types as the gun of a scanner terminal does into the focused field; its letters arrive together. */
async function shoot(...codes: string[]) {
  const gun = screen.getByLabelText('码枪');
  let text = '';
  for (const [turn, code] of codes.entries()) {
    // The field is not emptied between shots, so each event carries all codes so far, as one
    // growing text.
    text += code;
    await fireEvent(gun, 'change', { nativeEvent: { text }, timeStamp: turn * 100 });
  }
}

test('codes of the gun are found and taken in their order, and each sees what the last one changed', async () => {
  await shoot('26030900041', '2603090002', '2603090002', '2603090003');
  await waitFor(() => expect(reports).toEqual(['error 已配齐']));
  expect(rolls()).toHaveTextContent('26030900041,2603090002');
  // Four shots make three questions: the repeated 2603090002 is not asked for again. The third
  // roll is found, but `take` refuses it.
  expect(hooks.count('simpleBatchCloth')).toBe(3);
  // The quantity 52 is spoken digit by digit.
  await waitFor(() => expect(heard.slice(-2)).toEqual(['5', '2']));
});

test('a terminal that puts each code in the place of the last one is heard as well', async () => {
  const gun = screen.getByLabelText('码枪');
  // Here the text is replaced and not lengthened, so the second code can't be found by cutting off
  // the first.
  for (const [turn, text] of ['2603090001', '2603090002'].entries())
    await fireEvent(gun, 'change', { nativeEvent: { text }, timeStamp: turn * 100 });
  await waitFor(() => expect(rolls()).toHaveTextContent('2603090001,2603090002'));
});

test('a touch beside the fields leaves the gun heard', async () => {
  const focus = jest.spyOn(TextInput.prototype as unknown as { focus: () => void }, 'focus');
  // The gun types into a focused field. Once that has lost the focus, it has to ask for it again,
  // or later codes would go nowhere.
  await fireEvent(screen.getByLabelText('码枪'), 'blur');
  await waitFor(() => expect(focus).toHaveBeenCalled());
});

test('who has gone on to other codes is told which one failed', async () => {
  // The first answer is late and fails, while the second code is already waiting. The failure must
  // name its own code and must not hold up the next.
  hooks.next({ delay: 200, message: '服务器忙' }, 'simpleBatchCloth');
  await shoot('2603090001', '2603090002');
  await waitFor(() => expect(reports).toEqual(['error 服务器忙']));
  expect(within(screen.getByRole('alert')).getByText('2603090001')).toBeVisible();
  await waitFor(() => expect(rolls()).toHaveTextContent('2603090002'));
});

test('a typed code is taken with its tenth letter, a shorter one stays', async () => {
  await type(placeholder, '26030');
  // Longer than the 50 ms of `gun.silence`: a pause alone must not take five typed letters as a
  // code.
  await act(() => new Promise((resolve) => setTimeout(resolve, 80)));
  expect(screen.getByLabelText(placeholder)).toHaveDisplayValue('26030');
  // Chinese keyboards may give digits in full width.
  for (const text of ['260309', '2603090', '26030900', '260309000', '260309000１']) {
    // The texts grow from six letters to ten. Only the last is long enough for a cloth code, and
    // its full-width １ has to arrive as a plain 1.
    await type(placeholder, text);
    await act(() => new Promise((resolve) => setTimeout(resolve, 60)));
  }
  await waitFor(() => expect(rolls()).toHaveTextContent('2603090001'));
  expect(screen.getByLabelText(placeholder)).toHaveDisplayValue('');
});

test('where there is no camera, the gun that the user is told to take is heard', async () => {
  await tap('相机扫码');
  await fireEvent(await screen.findByTestId('camera'), 'mountError', { name: 'NotFoundError' });
  await screen.findByText(/没有可用的相机\s请使用码枪/);
  // With the camera open, `ScanInput` hands the gun's listener to `CodeCamera`, which therefore
  // has to keep it drawn even when no camera can be mounted.
  await shoot('2603090001');
  await waitFor(() => expect(rolls()).toHaveTextContent('2603090001'));
});

test('the camera reads a roll once, and tells what it does not know', async () => {
  // With this setting `scanSound` plays one sound for success and another for failure, where it
  // would otherwise speak the quantity.
  store.dispatch(printSetting.soundSettingNewPda({ soundSettingNewPda }));
  await tap('相机扫码');
  const camera = await screen.findByTestId('camera');
  const pack = 'P$5f9165a3-16fd-49f9-a35e-525e2ca774dc';
  // Each fails in its own way: ten digits that fit a cloth but match no record, an address that
  // `parseCode` gives up on, and a package label, for which this screen has no kind.
  const others = ['9999999999', 'https://elsewhere.example/2603090002', pack];
  for (const data of ['2603090001', '2603090001', ...others])
    await fireEvent(camera, 'barcodeScanned', { data });
  await waitFor(() => expect(rolls()).toHaveTextContent('2603090001'));
  // Two reads of the same roll give a single `ok`. Both lists are sorted because the order of the
  // answers doesn't matter here.
  await waitFor(() =>
    expect(heard.filter((sound) => /ok|bad/.test(sound)).sort()).toEqual(['bad', 'bad', 'bad', 'ok']),
  );
  expect(reports.toSorted()).toEqual([
    'error 当前二维码没有相匹配的信息',
    'error 当前二维码没有相匹配的布匹信息',
    'error 这是包裹标签，此处不能整包扫描',
  ]);
});
