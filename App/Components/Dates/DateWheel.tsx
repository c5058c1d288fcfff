import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Colors from '@/Theme/Colors';
import { Wheel } from '../Sheets/Wheel';
import { choicesFor, toDate, toParts } from './dateParts';

export type DateMode = 'date' | 'month' | 'datetime';

type Props = {
  /** Where the wheel stands at first. */
  start: Date;
  mode?: DateMode;
  /** No earlier one can be chosen. */
  minDate?: Date;
  onChange: (date: Date) => void;
  /** What the date is for, for screen readers. */
  label?: string;
  height?: number;
};

const columns = [
  { name: '年份', unit: '年' },
  { name: '月份', unit: '月' },
  { name: '日期', unit: '日' },
  { name: '小时', unit: '时' },
  { name: '分钟', unit: '分' },
];

const shown = { month: 2, date: 3, datetime: 5 };

/** A date to turn to, with a column for each of its parts. */
export function DateWheel({ start, mode = 'date', minDate, onChange, label, height }: Props) {
  // The 31st stays wanted while the month passes February.
  const [wanted, setWanted] = useState(() => toParts(start));
  const choices = choicesFor(wanted, minDate);

  const turn = (column: number, part: number) => {
    const next = wanted.map((other, at) => (at === column ? part : other)) as unknown as typeof wanted;
    setWanted(next);
    onChange(toDate(choicesFor(next, minDate)));
  };

  return (
    <View role="group" aria-label={label} style={styles.columns}>
      {columns.slice(0, shown[mode]).map(({ name, unit }, column) => {
        const { first, last, part } = choices[column]!;
        const options = Array.from({ length: last - first + 1 }, (_, at) => first + at);
        return (
          <View key={name} style={styles.column}>
            <Wheel
              label={name}
              height={height}
              options={options.map((value) => ({ value, label: `${value}${unit}` }))}
              value={part}
              onChange={(next) => turn(column, next)}
            />
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', backgroundColor: Colors.snow },
  column: { flex: 1 },
});
