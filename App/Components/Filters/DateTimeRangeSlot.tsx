import { formatDate, type Time } from '@/Utilities/dates';
import { DateRangeField } from '../Dates/DateRangeField';
import type { FilterEntry } from './filterEntries';
import { RangeRow } from './RangeRow';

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
        <RangeRow
          title={entry.dropDownTitle}
          ends={range && [formatDate(range[0], format), formatDate(range[1], format)]}
          placeholder="请选择起止时间"
        />
      }
    />
  );
}
