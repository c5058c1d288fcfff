/*
 * Wraps a date picker around one of three looks: a bare value for a filter bar, a row with its
 * text on the left, or a centered title with the value below. The look is chosen on each render,
 * and all three open the same sheet through the `open` they are handed. The field keeps no date of
 * its own: a confirmed one goes to `onChange` and shows once it returns as `value`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { FieldLabel } from '../Inputs/FieldLabel';
import { FieldRow } from '../Inputs/FieldRow';
import { FieldStyles } from '../Inputs/FieldStyles';
import { Touchable } from '../Touchable';
import { type DateFieldProps, DatePicker, showDate } from './DatePicker';

type Props = DateFieldProps & {
  viewMode?: 'center' | 'left';
  rightIcon?: boolean;
  /** Stands beside the title. */
  rightButton?: ReactNode;
  /** Only the date, for a filter bar. */
  filterMode?: boolean;
};

/** A date under its title. `initialValue` is only where the picker opens. */
export function DatePickerField(props: Props) {
  // What is taken out here and on the next line concerns the look; the rest, such as `mode`,
  // `minDate` and the callbacks, goes on to the picker.
  const { placeholder, value, initialValue, required, viewMode, rightIcon = false, ...others } = props;
  const { rightButton, filterMode, ...picker } = others;
  const date = showDate(value, picker.mode);

  const draw = (open: () => void) => {
    const label = { label: picker.title, required };
    const text = (
      <Text
        numberOfLines={1}
        style={[
          filterMode ? FieldStyles.filterValue : FieldStyles.filedValue,
          !date && FieldStyles.placeholder,
        ]}
      >
        {date || placeholder}
      </Text>
    );
    // Comes before `viewMode`, which has no effect here. The title isn't drawn, so the label
    // carries it: "交付时间：2027-05-20", or one part alone where the other is missing.
    if (filterMode) {
      return (
        <Touchable
          label={[picker.title, date || placeholder].filter(Boolean).join('：')}
          onPress={open}
          style={styles.filter}
        >
          {text}
        </Touchable>
      );
    }
    if (viewMode === 'left') {
      return (
        <FieldRow
          {...label}
          vertical
          value={date}
          placeholder={placeholder}
          rightIcon={rightIcon}
          rightButton={rightButton}
          onPress={open}
        />
      );
    }
    // Reached for "center" and for no `viewMode` at all.
    return (
      <Touchable onPress={open} style={FieldStyles.field}>
        <View style={styles.center}>
          <View style={styles.title}>
            <FieldLabel {...label} />
            {rightButton}
          </View>
          {text}
        </View>
        {rightIcon && <Icon name="ios-arrow-forward" size={20} color={Shades.chevron} />}
      </Touchable>
    );
  };

  return (
    <DatePicker {...picker} start={value ?? initialValue}>
      {draw}
    </DatePicker>
  );
}

const styles = StyleSheet.create({
  filter: { flex: 1, minHeight: 44, justifyContent: 'center' },
  center: { flex: 1, alignItems: 'center', gap: 4 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
