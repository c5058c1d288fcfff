import { type ComponentRef, useRef } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { Touchable } from '@/Components/Touchable';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { numberTyped } from '@/Utilities/numbers';
import { amountOf } from '../lines';
import type { Amount, ChosenVariant } from '../ProductLine';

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
  const inputs = useRef<(ComponentRef<typeof TextInput> | null)[]>([]);
  const isDetailed = typeof value === 'object';

  const turn = () => {
    const common = typeof aside === 'string' ? aside : '';
    const each = patterns.map(({ value: id }) => [id, amountOf(aside, id) ?? (value as string) ?? '']);
    onTurn(value);
    onChange(isDetailed ? common : Object.fromEntries(each));
  };

  const rows = isDetailed
    ? patterns.map((pattern) => ({
        name: pattern.data.variantCode ?? pattern.label,
        text: value[pattern.value],
        change: (text: string) => onChange({ ...value, [pattern.value]: text }),
      }))
    : [{ name: undefined, text: value, change: onChange }];

  return (
    <View style={styles.content}>
      {rows.map(({ name, text = '', change }, index) => (
        <View key={name ?? ''} style={styles.row}>
          {name && (
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          )}
          <TextInput
            ref={(input) => {
              inputs.current[index] = input;
            }}
            aria-label={name ?? label}
            value={text}
            onChangeText={(typed) => change(numberTyped(typed))}
            keyboardType="numeric"
            autoFocus={index === 0}
            selectTextOnFocus
            returnKeyType={index < rows.length - 1 ? 'next' : 'done'}
            submitBehavior="submit"
            onSubmitEditing={() =>
              inputs.current[index + 1] ? inputs.current[index + 1]!.focus() : onDone()
            }
            underlineColorAndroid="transparent"
            style={[ModalInputFieldStyles.input, styles.input]}
          />
          <Text style={styles.unit}>{unit}</Text>
        </View>
      ))}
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
  row: {
    minHeight: 56,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  name: { ...Texts.body, flex: 1 },
  input: { width: 130 },
  unit: { minWidth: 30, fontSize: Fonts.size.regular, color: Colors.charcoal },
  mode: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  modeText: Texts.link,
});
