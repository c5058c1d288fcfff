/*
 * Shows the chosen range in a row, and a touch on it opens a sheet with a calendar. The days are
 * held by the parent: the row changes only when they come back as `value`.
 */
import { useRef } from 'react';
import { formatDate } from '@/Utilities/dates';
import { RangeCalendar } from '../Dates/RangeCalendar';
import { BottomSheetModal, type Sheet } from '../Sheets/BottomSheetModal';
import { RangeRow } from './RangeRow';

type Props = {
  title: string;
  /** Days as "YYYY-MM-DD". */
  value: readonly [start?: string, end?: string];
  onChange: (start: string, end: string) => void;
};

/** Two days of a calendar. The second touch confirms them. */
export function DateRangeSlot({ title, value: [start, end], onChange }: Props) {
  const sheet = useRef<Sheet>(null);
  // With just one of the days the row shows its placeholder, though the calendar still gets that
  // day.
  return (
    <>
      <RangeRow
        title={title}
        ends={start && end ? [start, end] : undefined}
        placeholder="请选择起止日期"
        onPress={() => sheet.current?.show()}
      />
      <BottomSheetModal ref={sheet} title={title} rightButton="" autoHeight>
        <RangeCalendar
          startDate={start}
          endDate={end}
          onChange={(from, to) => {
            // The calendar's days become texts here, in the form that `value` has.
            onChange(formatDate(from), formatDate(to));
            sheet.current?.hide();
          }}
        />
      </BottomSheetModal>
    </>
  );
}
