/*
 * Shows a day in a row that opens a picker, and hands the initial day to the form through
 * `onChange` shortly after mounting. From then on the row shows what the form gives back as
 * `value`.
 */
import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { toDate } from '@/Utilities/dates';
import { useNewest } from '@/Utilities/useNewest';
import { FieldRow } from '../Inputs/FieldRow';
import { type DateFieldProps, DatePicker, showDate } from './DatePicker';

type Props = DateFieldProps & {
  filedStyle?: 'vertical' | 'horizontal';
  alignItems?: 'left';
  style?: StyleProp<ViewStyle>;
};

/** A day that starts as `initialValue`: the form holds it without a touch. */
export function DateInputField(props: Props) {
  const { placeholder, value, initialValue, required, filedStyle, alignItems, style, ...picker } = props;

  // Checks `value` when the timer fires, not at mount, so a draft restored in between is kept.
  const report = useNewest(() => {
    const date = toDate(initialValue);
    if (date && !value) picker.onChange?.(date);
  });
  useEffect(() => {
    // A form that restores its draft as it opens comes first.
    const timer = setTimeout(report, 50);
    // A field that goes away within the 50 ms reports nothing.
    return () => clearTimeout(timer);
  }, [report]);

  // Any other `filedStyle`, or none, gives the vertical row, which doesn't take `style`.
  const horizontal = filedStyle === 'horizontal';
  return (
    <DatePicker {...picker} start={value}>
      {(open) => (
        <FieldRow
          label={picker.title}
          required={required}
          value={showDate(value)}
          placeholder={placeholder}
          vertical={!horizontal}
          rightIcon={horizontal || alignItems === 'left'}
          onPress={open}
          style={horizontal && style}
        />
      )}
    </DatePicker>
  );
}
