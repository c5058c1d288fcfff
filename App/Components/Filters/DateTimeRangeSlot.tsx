import { StyleSheet } from 'react-native';
import { formatDate, type Time } from '@/Utilities/dates';
import { noop } from '@/Utilities/noop';
import { DateRangeField } from '../Dates/DateRangeField';
import { PickerRow } from '../Pickers/PickerRow';
import type { FilterEntry } from './filterEntries';

type Props = {
  entry: Extract<FilterEntry, { inputType: 'dateTimeRange' }>;
  value: readonly [start?: Time, end?: Time];
  onChange: (start: string, end: string) => void;
};

/** Two moments, each turned to on a wheel. They are reported as texts, which outlive a restart in a route. */
export function DateTimeRangeSlot({ entry, value, onChange }: Props) {
  const { format = 'YY-MM-DD HH:mm', mode = 'datetime', initialValue } = entry;
  const range = value[0] && value[1] ? value : initialValue;
  return (
    <DateRangeField
      title={entry.dropDownTitle}
      mode={mode}
      value={range}
      initialStartValue={entry.initialStartValue}
      initialEndValue={entry.initialEndValue}
      onChange={([start, end]) => onChange(start.toISOString(), end.toISOString())}
      inner={
        <PickerRow
          filterMode
          label={entry.dropDownTitle}
          text={range?.map((time) => formatDate(time, format)).join(' ~ ')}
          placeholder="请选择起止时间"
          fieldLabelStyle={range && styles.range}
          onPress={noop}
        />
      }
    />
  );
}

// Two moments on one line of a narrow phone.
const styles = StyleSheet.create({ range: { fontSize: 11 } });
