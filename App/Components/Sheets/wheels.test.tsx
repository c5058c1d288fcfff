/*
 * Runs the wheels through their sheet as a user would: open it, turn by pressing an option, then
 * confirm or cancel. Callbacks are gathered in `heard` and compared at the end, after `leave` has
 * let the fake clock pass the time in which the sheet goes. The last test opens nothing and checks
 * just the text that the field shows.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { createRef } from 'react';
import type { Sheet } from './BottomSheetModal';
import { CascadePickerField } from './CascadePickerField';
import { PickerModal } from './PickerModal';

const tap = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Looks inside one wheel, found by its label. A single wheel bears the title alone, several have a
 * number after it, as in 地区 1.
 */
const turn = (wheel: string, option: string) =>
  fireEvent.press(within(screen.getByLabelText(wheel)).getByRole('radio', { name: option }));
const leave = () => act(() => jest.advanceTimersByTimeAsync(300));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const leaf = (name: string) => ({ value: name, label: name });
const regions = [
  { ...leaf('浙江省'), children: [leaf('杭州市'), leaf('绍兴市')] },
  { ...leaf('江苏省'), children: [leaf('南京市'), leaf('苏州市')] },
];

test('a wheel opens where the value is, and only its confirmation counts', async () => {
  const heard: string[] = [];
  const sheet = createRef<Pick<Sheet, 'show'>>();
  await render(
    <PickerModal
      ref={sheet}
      title="不干胶类型"
      data={[leaf('布匹'), leaf('包'), leaf('产品')]}
      value="包"
      onSubmit={(value) => heard.push(value)}
      onCancel={() => heard.push('cancelled')}
    />,
  );
  const show = () => act(async () => sheet.current?.show());
  await show();
  await turn('不干胶类型', '产品');
  await tap('取消');
  await leave();
  await show();
  // The cancelled turn to 产品 is forgotten: the wheel is back at `value`.
  expect(screen.getByRole('radio', { name: '包' })).toBeChecked();
  await tap('确定');
  await leave();
  await show();
  await turn('不干胶类型', '产品');
  await tap('确定');
  await leave();
  // The second entry is a confirmation without any turn, which reports the option that stands in
  // the middle. `value` stays 包 throughout, so the third round has to turn again.
  expect(heard).toEqual(['cancelled', '包', '产品']);
});

test('a tree is walked wheel by wheel, from its starting value on', async () => {
  const heard: unknown[] = [];
  await render(
    <CascadePickerField
      label="地区"
      data={regions}
      initValue={['浙江省', '绍兴市']}
      onChange={(value) => heard.push(value)}
    />,
  );
  await tap(/浙江省绍兴市/);
  await turn('地区 1', '江苏省');
  // This option exists only since the first wheel moved: under 浙江省 the second one offers 杭州市 and
  // 绍兴市.
  await turn('地区 2', '苏州市');
  await tap('确定');
  await leave();
  expect(screen.getByText('江苏省苏州市')).toBeOnTheScreen();
  // The starting value is heard as well, though nobody confirmed it. The turn of the first wheel
  // alone is not.
  expect(heard).toEqual([
    ['浙江省', '绍兴市'],
    ['江苏省', '苏州市'],
  ]);
});

// In the first case 北京市 is no option below 江苏省, so the text ends with the part that is found. An
// empty list counts as holding nothing, and gives way to `initValue`.
test.each([
  ['what the form holds', { data: regions, value: ['江苏省', '北京市'] }, '江苏省'],
  [
    'the starting value while the form holds nothing',
    { data: regions, value: [], initValue: ['浙江省'] },
    '浙江省',
  ],
  ['its placeholder without a value', { data: regions, value: null }, '请选择'],
  [
    'independent columns in a format of its own',
    {
      cascade: false as const,
      data: [[leaf('A'), leaf('B')], [leaf('1')]],
      value: ['B', '1'],
      format: (labels: string[]) => labels.join('-'),
    },
    'B-1',
  ],
])('the field shows %s', async (_, props, text) => {
  await render(<CascadePickerField placeholder="请选择" {...props} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});
