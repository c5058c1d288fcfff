/*
 * Mounts the field with its dialogs and checks what it reports through `onChange`, what it stores
 * and what it shows. `setup` collects the reports, so `last` gives the newest one, and `choose`
 * picks a unit the way a user does. The tests share one storage, which is emptied before each of
 * them; a test that needs remembered units writes them before it renders, because the field reads
 * them as it starts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { storage } from '@/Platform/storage';
import { Notices } from '../Notices/Notices';
import { UnitConversionField } from './UnitConversionField';

type Props = React.ComponentProps<typeof UnitConversionField>;

async function setup(flags: string, record: Partial<Props> = {}) {
  const reported: unknown[] = [];
  await render(
    <>
      <UnitConversionField
        autoNetWeightSetting={{ setting: { val: flags } }}
        onChange={(conversion) => reported.push(conversion)}
        {...record}
      />
      <Notices />
    </>,
  );
  // The field reads its first units from storage asynchronously. Without this wait, `last` could
  // be asked before the starting report has arrived.
  await act(async () => {});
  return {
    last: () => reported.at(-1),
    // The side is a pattern because its button's name also carries the chosen unit, such as "原单位
    // 米".
    choose: async (side: RegExp, unit: string) => {
      await fireEvent.press(screen.getByRole('button', { name: side }));
      await fireEvent.press(screen.getByRole('button', { name: unit }));
    },
  };
}

const both = '["use_net_weight","use_gross_weight"]';

// `choose` and the swap button write units to storage, and the next test would start with them.
beforeEach(async () => {
  for (const key of await storage.keys()) await storage.remove(key);
});

test('tells two units of a kind, keeps small coefficients and remembers the units on this phone', async () => {
  const { choose, last } = await setup(both);
  await choose(/原单位/, '米');
  await choose(/目标单位/, '码');
  expect(screen.getByText('请选择不同类型的单位')).toBeOnTheScreen();
  expect(last()).toMatchObject({
    conversionSourceUnit: 'meter',
    conversionTargetUnit: 'yard',
    showTypeErr: true,
  });

  await choose(/目标单位/, '公斤 (净重)');
  await fireEvent.changeText(screen.getByLabelText('转换系数'), '0.00257');
  await fireEvent.press(screen.getByRole('button', { name: '交换单位' }));
  // Swapping exchanges the units only. The coefficient is neither inverted nor rounded away:
  // 0.00257 fits exactly into the five decimals that are kept.
  expect(last()).toEqual({
    conversionCoefficient: 0.00257,
    conversionSourceUnit: 'kg_net_weight',
    conversionTargetUnit: 'meter',
    showTypeErr: false,
  });
  // Storage holds the labels, while `onChange` reports the codes.
  expect(await storage.get('conversionSourceUnit')).toBe('公斤 (净重)');
  expect(await storage.get('conversionTargetUnit')).toBe('米');
});

// Each row gives the company's flags, the record's props and what differs from an empty start.
// Flags that are no list leave net weight as the only weight, labelled "公斤", so the stored "公斤
// (毛重)" matches nothing there.
test.each<[string, string, Partial<Props>, object]>([
  [
    'the units last chosen here',
    both,
    {},
    { conversionSourceUnit: 'kg_gross_weight', conversionTargetUnit: 'meter' },
  ],
  ['none that the company no longer offers', '["use_net_weight"]', {}, { conversionTargetUnit: 'meter' }],
  [
    "the record's own",
    'no list',
    {
      conversionSourceUnit: 'yard',
      conversionTargetUnitLabel: { name: 'kg_net_weight' },
      conversionCoefficient: 0.5,
    },
    { conversionSourceUnit: 'yard', conversionTargetUnit: 'kg_net_weight', conversionCoefficient: 0.5 },
  ],
  [
    'a weight of the record that the company no longer keeps',
    '["use_net_weight"]',
    { conversionSourceUnit: 'kg_gross_weight', conversionTargetUnit: 'meter' },
    { conversionSourceUnit: 'kg_gross_weight', conversionTargetUnit: 'meter' },
  ],
])('starts with %s', async (_, flags, record, expected) => {
  await storage.set('conversionSourceUnit', '公斤 (毛重)');
  await storage.set('conversionTargetUnit', '米');
  const { last } = await setup(flags, record);
  expect(last()).toEqual({ conversionCoefficient: 0, showTypeErr: false, ...expected });
});

test('starts without a pair that was chosen by mistake', async () => {
  await storage.set('conversionSourceUnit', '米');
  await storage.set('conversionTargetUnit', '码');
  const { last } = await setup(both);
  // Metre and yard are both lengths, so the remembered target is dropped and the source stays.
  expect(last()).toEqual({ conversionCoefficient: 0, showTypeErr: false, conversionSourceUnit: 'meter' });
  // `Number('12,5')` is NaN, so the text is reported as typed instead of becoming 0.
  await fireEvent.changeText(screen.getByLabelText('转换系数'), '12,5');
  expect(last()).toMatchObject({ conversionCoefficient: '12,5' });
});

test('tells nothing by itself of what the form holds, and follows it', async () => {
  const onChange = jest.fn();
  const draw = (conversionCoefficient: number) => (
    <UnitConversionField
      autoNetWeightSetting={{ setting: { val: both } }}
      value={{ conversionCoefficient, conversionSourceUnit: 'kg_net_weight', conversionTargetUnit: 'meter' }}
      onChange={onChange}
    />
  );
  await render(draw(3.2));
  await screen.findByDisplayValue('3.2');
  // The new coefficient changes the key of `value`, which makes the field start again from 3.5.
  await screen.rerender(draw(3.5));
  await screen.findByDisplayValue('3.5');
  expect(onChange).not.toHaveBeenCalled();
});
