import { type ComponentRef, useRef } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { numberTyped } from '@/Utilities/numbers';

type Row = {
  /** Left out where there is only one. */
  name?: string;
  text?: string;
  unit: string;
  change: (text: string) => void;
};

type Props = {
  label?: string;
  rows: readonly Row[];
  /** The keyboard's own way to save. */
  onDone: () => void;
};

/** Numbers to type one after the other: the content of a dialog. */
export function AmountRows({ label, rows, onDone }: Props) {
  const inputs = useRef<(ComponentRef<typeof TextInput> | null)[]>([]);
  return rows.map(({ name, text = '', unit, change }, index) => (
    <View key={`${index} ${name ?? ''}`} style={styles.row}>
      {name && <Text style={styles.name}>{name}</Text>}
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
        onSubmitEditing={() => (inputs.current[index + 1] ? inputs.current[index + 1]!.focus() : onDone())}
        underlineColorAndroid="transparent"
        style={[ModalInputFieldStyles.input, styles.input]}
      />
      <Text style={styles.unit}>{unit}</Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingHorizontal: 20,
    paddingVertical: 4,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 10,
  },
  // Stocks of one cloth differ in their number alone, at the very end: a long name has a line of its own.
  name: { ...Texts.body, flexGrow: 1, maxWidth: '100%' },
  input: { width: 130 },
  unit: { minWidth: 30, fontSize: Fonts.size.regular, color: Colors.charcoal },
});
