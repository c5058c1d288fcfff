import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { storage } from '@/Platform/storage';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { fromJson } from '@/Utilities/fromJson';
import { floatNumberToFixed, numberTyped } from '@/Utilities/numbers';
import { useNewest } from '@/Utilities/useNewest';
import { Icon } from '../Icon';
import { IconButton } from '../IconButton';
import { Touchable } from '../Touchable';
import { useFigure } from './figures';

type Conversion = {
  conversionCoefficient?: number | string | null;
  conversionSourceUnit?: string | null;
  conversionTargetUnit?: string | null;
};

type Label = { name?: string | null } | null;

type Props = Conversion & {
  /** The company's setting of how rolls are weighed. */
  autoNetWeightSetting?: { setting?: { val?: string | null } | null };
  conversionSourceUnitLabel?: Label;
  conversionTargetUnitLabel?: Label;
  /** What the form holds. It knows nothing of a new line, and is told at once where the field starts from. */
  value?: Conversion;
  /** `showTypeErr`: both units are weights, or both are lengths. */
  onChange: (conversion: Conversion & { showTypeErr: boolean }) => void;
};

type Side = 'Source' | 'Target';

type Unit = { label: string; code: string };

const lengths: Unit[] = [
  { label: '米', code: 'meter' },
  { label: '码', code: 'yard' },
];

function weightsFor(setting: string | null | undefined): Unit[] {
  const flags: unknown = fromJson(setting);
  const uses = (flag: string) => Array.isArray(flags) && flags.includes(flag);
  if (!uses('use_gross_weight')) return [{ label: '公斤', code: 'kg_net_weight' }];
  if (!uses('use_net_weight')) return [{ label: '公斤', code: 'kg_gross_weight' }];
  return [
    { label: '公斤 (毛重)', code: 'kg_gross_weight' },
    { label: '公斤 (净重)', code: 'kg_net_weight' },
  ];
}

/** Two conversions with the same key say the same. */
const keyOf = (conversion: Conversion = {}) =>
  [
    Number(conversion.conversionCoefficient) || 0,
    conversion.conversionSourceUnit,
    conversion.conversionTargetUnit,
  ].join();

const isLength = ({ label }: Unit) => lengths.some((unit) => unit.label === label);

type Held = { [side in Side]?: Unit } & { coefficient: string };

/** How one unit of a roll's quantity converts into another: 1 metre is so many kilograms. */
export function UnitConversionField(props: Props) {
  const { onChange } = props;
  const setting = props.autoNetWeightSetting?.setting;
  const units = setting ? [...weightsFor(setting.val), ...lengths] : [];
  const [held, setHeld] = useState<Held>({ coefficient: '' });
  useFigure('转换系数', held.coefficient);
  const isSameKind = ({ Source, Target }: Held) =>
    !!Source && !!Target && isLength(Source) === isLength(Target);

  /** What the form holds, as far as this field knows. */
  const known = useRef<string>(undefined);

  const hold = (changed: Partial<Held>) => {
    const next = { ...held, ...changed };
    setHeld(next);
    const conversion = {
      // A metre of thin cloth weighs some hundredths of a kilogram.
      conversionCoefficient: Number.isFinite(Number(next.coefficient))
        ? floatNumberToFixed(next.coefficient, 5)
        : next.coefficient,
      ...(next.Source && { conversionSourceUnit: next.Source.code }),
      ...(next.Target && { conversionTargetUnit: next.Target.code }),
      showTypeErr: isSameKind(next),
    };
    known.current = keyOf(conversion);
    onChange(conversion);
  };

  /** What the record says, or else what was last chosen on this phone, if the company still offers it. */
  const firstUnit = async (side: Side) => {
    const code =
      props.value?.[`conversion${side}Unit`] ??
      props[`conversion${side}Unit`] ??
      props[`conversion${side}UnitLabel`]?.name;
    const label = code ? undefined : await storage.get(`conversion${side}Unit`);
    const unit = units.find((each) => (code ? each.code === code : each.label === label));
    // A weight that the company no longer keeps stays what it is until somebody chooses another unit.
    return unit ?? (code ? { label: '公斤', code } : undefined);
  };

  const isOfRecord = !!(
    props.value?.conversionTargetUnit ??
    props.conversionTargetUnit ??
    props.conversionTargetUnitLabel?.name
  );
  const startWith = useNewest((Source: Unit | undefined, Target: Unit | undefined, isFirst: boolean) => {
    const coefficient = props.value?.conversionCoefficient || props.conversionCoefficient || '';
    // What was entered before the units were known stays.
    const typed: Held = isFirst ? held : { coefficient: '' };
    const start = {
      Source: typed.Source ?? Source,
      Target: typed.Target ?? Target,
      coefficient: typed.coefficient || String(coefficient),
    };
    // What was chosen by mistake once mustn't stand in the way of each further line.
    const next = isSameKind(start) && !isOfRecord ? { ...start, Target: undefined } : start;
    // What the form holds already isn't typed here: a colleague's correction would be undone by it.
    if (props.value && !isSameKind(next)) setHeld(next);
    else hold(next);
  });

  const given = keyOf(props.value);
  const started = useRef(false);
  useEffect(() => {
    // It starts again when the record was read anew, and when the form begins another line.
    const isFirst = !started.current;
    if (!setting || (!isFirst && given === known.current)) return;
    started.current = true;
    known.current = given;
    void Promise.all([firstUnit('Source'), firstUnit('Target')]).then((both) => startWith(...both, isFirst));
  }, [!setting, given]);

  const choose = (side: Side) =>
    dialog.alert({
      title: '选择单位',
      buttons: [
        ...units.map((unit) => ({
          text: unit.label,
          onPress: () => {
            void storage.set(`conversion${side}Unit`, unit.label);
            hold({ [side]: unit });
          },
        })),
        { text: '取消', cancel: true },
      ],
    });

  const swap = () => {
    const { Source, Target } = held;
    if (Target) void storage.set('conversionSourceUnit', Target.label);
    if (Source) void storage.set('conversionTargetUnit', Source.label);
    hold({ Source: Target, Target: Source });
  };

  return (
    <View style={styles.field}>
      <View style={styles.titleLine}>
        <Text style={styles.title}>转换系数</Text>
        {isSameKind(held) && (
          <Text role="alert" style={styles.error}>
            请选择不同类型的单位
          </Text>
        )}
      </View>
      <View style={styles.box}>
        <View style={styles.figures}>
          <Text style={[styles.cell, styles.text]}>1</Text>
          <TextInput
            aria-label="转换系数"
            value={held.coefficient}
            onChangeText={(typed) => hold({ coefficient: numberTyped(typed) })}
            placeholder="请输入"
            placeholderTextColor={Shades.hint}
            keyboardType="numeric"
            style={[styles.cell, styles.input]}
          />
        </View>
        <View style={styles.units}>
          {(['Source', 'Target'] as const).map((side) => (
            <Touchable
              key={side}
              label={`${side === 'Source' ? '原单位' : '目标单位'} ${held[side]?.label ?? ''}`.trim()}
              onPress={() => choose(side)}
              hitSlop={side === 'Source' ? { top: 10 } : { bottom: 10 }}
              style={styles.unit}
            >
              <Text style={styles.text}>{held[side]?.label ?? '请选择'}</Text>
              <Icon name="dropdown" size={16} color="#C6C7C9" />
            </Touchable>
          ))}
        </View>
        <IconButton name="swap" label="交换单位" size={20} onPress={swap} style={styles.swap} />
      </View>
    </View>
  );
}

const border = '#D6D7D9';

const styles = StyleSheet.create({
  field: { paddingVertical: 10, paddingLeft: 20, paddingRight: 10, gap: 10, backgroundColor: Colors.snow },
  titleLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: Texts.large,
  error: { fontSize: 13, color: Shades.mistake },
  box: { height: 70, flexDirection: 'row', borderWidth: 1, borderColor: border, borderRadius: 4 },
  figures: { width: '32%' },
  // "公斤 (毛重)" takes one line on the smallest phone, too.
  units: { flex: 1, borderLeftWidth: 1, borderRightWidth: 1, borderColor: border },
  cell: { flex: 1, paddingVertical: 0, paddingHorizontal: 8, textAlignVertical: 'center', lineHeight: 34 },
  unit: {
    flex: 1,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  text: { fontSize: Fonts.size.regular, color: Colors.charcoal },
  input: { ...Texts.body, textAlign: 'left' },
  swap: { width: 40 },
});
