import { StyleSheet } from 'react-native';
import { formatDate, type Time } from '@/Utilities/dates';
import { noop } from '@/Utilities/noop';
import { DateRangeField } from '../Dates/DateRangeField';
import { PickerRow } from '../Pickers/PickerRow';
import type { FilterEntry } from './filterEntries';

type Props = {
  entry: Extract<FilterEntry, { inputType: 'dateTimeRange' }>;
  /** Nothing was chosen or cleared yet: the list is filtered by the entry's own first range. */
  untouched: boolean;
  value: readonly [start?: Time, end?: Time];
  onChange: (start: string, end: string) => void;
};

/** Two moments, each turned to on a wheel. They are reported as texts, which outlive a restart in a route. */
export function DateTimeRangeSlot({ entry, untouched, value, onChange }: Props) {
  const { format = 'YY-MM-DD HH:mm', mode = 'datetime', initialValue } = entry;
  const range = value[0] && value[1] ? value : untouched ? initialValue : undefined;
  return (
    <DateRangeField
      title={entry.dropDownTitle}
      mode={mode}
      {...(range ? { value: range } : { initialValue })}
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
