/*
 * Edits an amount in one of two modes, and the shape of the value is the mode: a text counts for
 * all patterns, an object holds one text per pattern, keyed by the pattern's value. Nothing is
 * kept here, so the owner has to store what onTurn reports and hand it back as aside.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { Colors, Texts } from '@/Theme/Themes';
import { amountOf } from '../lines';
import type { Amount, ChosenVariant } from '../ProductLine';
import { AmountRows } from './AmountRows';

type Props = {
  label?: string;
  value?: Amount;
  onChange: (value: Amount) => void;
  /** What was typed in the other mode. */
  aside?: Amount;
  onTurn: (left?: Amount) => void;
  patterns: readonly ChosenVariant[];
  unit: string;
  /** The keyboard's own way to save. */
  onDone: () => void;
};

export function AmountDialog({ label, value, onChange, aside, onTurn, patterns, unit, onDone }: Props) {
  const isDetailed = typeof value === 'object';

  const turn = () => {
    const common = typeof aside === 'string' ? aside : '';
    // Where amountOf finds nothing set aside for a pattern, the common text is taken over: "5"
    // becomes { a: "5", b: "5" }. The cast holds because this list is used only when turning to
    // detailed mode.
    const each = patterns.map(({ value: id }) => [id, amountOf(aside, id) ?? (value as string) ?? '']);
    onTurn(value);
    onChange(isDetailed ? common : Object.fromEntries(each));
  };

  const rows = isDetailed
    ? patterns.map((pattern) => ({
        name: pattern.data.variantCode ?? pattern.label,
        text: value[pattern.value],
        unit,
        // Spreading the old value keeps the other patterns' numbers.
        change: (text: string) => onChange({ ...value, [pattern.value]: text }),
      }))
    : [{ text: value, unit, change: onChange }];

  return (
    <View style={styles.content}>
      <AmountRows label={label} rows={rows} onDone={onDone} />
      {patterns.length > 1 && (
        <Touchable onPress={turn} style={styles.mode}>
          <Text style={styles.modeText}>{isDetailed ? '切换到统一模式' : '切换到详细模式'}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 12, backgroundColor: Colors.snow },
  mode: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  modeText: Texts.link,
});
