import { type ReactNode, useRef, useState } from 'react';
import { formatDate, type Time, toDate } from '@/Utilities/dates';
import { useNewest } from '@/Utilities/useNewest';
import { BottomSheetModal, type Sheet } from '../Sheets/BottomSheetModal';
import { type DateMode, DateWheel } from './DateWheel';

/** What every field for a date takes. */
export type DateFieldProps = {
  /** Of the row and of the picker. */
  title?: string;
  placeholder?: string;
  /** A restored draft gives a text. */
  value?: Time;
  initialValue?: Time;
  mode?: DateMode;
  /** No earlier one can be chosen. */
  minDate?: Time;
  required?: boolean;
  onChange?: (date: Date) => void;
  onOk?: (date: Date) => void;
};

type Props = Pick<DateFieldProps, 'title' | 'mode' | 'minDate' | 'onChange' | 'onOk'> & {
  /** Where the wheel stands when the picker opens; now, while there is none. */
  start: Time;
  /** Draws what is touched to open it. */
  children: (open: () => void) => ReactNode;
};

const patterns = { date: 'YYYY-MM-DD', month: 'YYYY-MM', datetime: 'YYYY-MM-DD HH:mm' };

export const showDate = (date: Time, mode: DateMode = 'date') => formatDate(date, patterns[mode]);

/** A date to turn to in a sheet, and to confirm. */
export function DatePicker({ title, mode, minDate, start, onChange, onOk, children }: Props) {
  const sheet = useRef<Sheet>(null);
  const [date, setDate] = useState(() => new Date());
  const least = toDate(minDate);

  const open = useNewest(() => {
    const wanted = toDate(start) ?? new Date();
    setDate(least && wanted < least ? least : wanted);
    sheet.current?.show();
  });
  const confirm = () => {
    onChange?.(date);
    onOk?.(date);
  };

  return (
    <>
      {children(open)}
      <BottomSheetModal ref={sheet} title={title} autoHeight onPressRight={confirm}>
        <DateWheel label={title} mode={mode} minDate={least} start={date} onChange={setDate} />
      </BottomSheetModal>
    </>
  );
}
