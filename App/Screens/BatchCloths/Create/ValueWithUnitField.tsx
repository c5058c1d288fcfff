/*
 * Draws a label, a number input and, beside it, the unit, which is picked from a wheel in a sheet.
 * It keeps no value of its own: a change to either part goes out through `onChange` as a whole
 * pair, and shows once the caller hands it back through `value`. The unit button opens the sheet
 * through a ref, and the sheet's answer comes back through `choose`.
 */
import { type ComponentProps, type ComponentRef, type Ref, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, TextInput, View, type ViewStyle } from 'react-native';
import { Icon } from '@/Components/Icon';
import { FieldLabel } from '@/Components/Inputs/FieldLabel';
import { useRightSpace } from '@/Components/Inputs/FieldStyles';
import { useFigure } from '@/Components/Inputs/figures';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { WheelSheet } from '@/Components/Sheets/WheelSheet';
import { Touchable } from '@/Components/Touchable';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { plainDigits } from '@/Utilities/numbers';

export type Unit = { value: string; label: string };
/**
 * The number is kept as text, so an empty input can be told from 0.
 */
export type ValueWithUnit = { inputValue: string; unit?: Unit };

type Props = Pick<ComponentProps<typeof FieldLabel>, 'label' | 'required' | 'labelStyle'> &
  Pick<ComponentProps<typeof TextInput>, 'keyboardType' | 'maxLength' | 'autoFocus'> & {
    ref?: Ref<ComponentRef<typeof TextInput>>;
    value?: ValueWithUnit;
    /**
     * Gets both parts, the unchanged one included, so a caller can replace its whole pair.
     */
    onChange: (value: ValueWithUnit) => void;
    placeholder?: string;
    /**
     * If left out, the wheel is empty and no unit can be chosen.
     */
    unitsData?: readonly Unit[];
    /** The unit stays; the number can be typed all the same. */
    disable?: boolean;
    containerStyle?: StyleProp<ViewStyle>;
  };

/** A number and the unit it is meant in. */
export function ValueWithUnitField(props: Props) {
  // A missing `value` is drawn as an empty number without a unit.
  const { label, value, onChange, placeholder = '请输入', unitsData = [], disable = false } = props;
  const { inputValue = '', unit } = value ?? {};
  useFigure(label, inputValue);
  const sheet = useRef<Pick<Sheet, 'show'>>(null);

  // The sheet answers with one value for each wheel; there is one wheel here, so the first is
  // enough.
  const choose = ([chosen]: string[]) => {
    const next = unitsData.find((option) => option.value === chosen);
    // Calls `onChange` only for a known unit that differs from the present one. With 'A' set,
    // confirming 'A' does nothing, while 'B' goes out together with the number as it stands.
    if (next && next.value !== unit?.value) onChange({ inputValue, unit: next });
  };

  // `useRightSpace` is a hook called within the markup, so no early return may be put above this
  // line.
  return (
    <View style={[styles.row, useRightSpace(), props.containerStyle]}>
      <FieldLabel {...props} />
      <View style={styles.box}>
        <TextInput
          ref={props.ref}
          aria-label={label}
          value={inputValue}
          onChangeText={(text) => onChange({ inputValue: plainDigits(text), unit })}
          placeholder={placeholder}
          placeholderTextColor={Shades.ash}
          keyboardType={props.keyboardType ?? 'numeric'}
          maxLength={props.maxLength}
          autoFocus={props.autoFocus}
          underlineColorAndroid="transparent"
          style={styles.input}
        />
        <Touchable
          label={`${label ?? ''}的单位 ${unit?.label ?? ''}`}
          disabled={disable}
          onPress={() => sheet.current?.show()}
          style={styles.unit}
        >
          <Text numberOfLines={1} style={styles.unitText}>
            {unit?.label}
          </Text>
          {!disable && <Icon name="down" size={14} color={Colors.label} />}
        </Touchable>
      </View>
      <WheelSheet
        ref={sheet}
        title={`${label ?? ''}的单位`}
        wheels={{ cascade: false, data: [unitsData] }}
        value={[unit?.value]}
        onOk={choose}
      />
    </View>
  );
}

/**
 * Input and unit are both 44 high and fill the box from top to bottom. `minWidth: 0` lets the
 * input give way within the box's 200 at most, and a long unit name shrinks to one line.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    height: 60,
    paddingLeft: 20,
    backgroundColor: Colors.snow,
  },
  box: {
    flex: 1,
    maxWidth: 200,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 4,
    backgroundColor: Shades.control,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: 44,
    padding: 0,
    fontSize: Fonts.size.h6,
    textAlign: 'center',
    color: Colors.content,
  },
  unit: {
    minWidth: 62,
    height: 44,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderLeftWidth: 1,
    borderLeftColor: '#D8DBE0',
  },
  unitText: { ...Texts.body, flexShrink: 1 },
});
