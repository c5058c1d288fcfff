import type { StyleProp, ViewStyle } from 'react-native';
import { FieldRow } from '../Inputs/FieldRow';
import { type DateFieldProps, DatePicker, showDate } from './DatePicker';

type Props = DateFieldProps & { mode?: 'date' | 'datetime'; style?: StyleProp<ViewStyle> };

/** A date on one line with its title. `initialValue` is only where the picker opens. */
export function DateField({ placeholder, value, initialValue, required, style, ...picker }: Props) {
  return (
    <DatePicker {...picker} start={value ?? initialValue}>
      {(open) => (
        <FieldRow
          label={picker.title}
          required={required}
          value={showDate(value, picker.mode)}
          placeholder={placeholder}
          onPress={open}
          style={style}
        />
      )}
    </DatePicker>
  );
}
