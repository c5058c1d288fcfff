/*
 * Shows one month as a grid and turns touches on its days into a range. Normally the first touch
 * is held here until a second one completes the range; with `atOnce` each touch reports a range,
 * and the pending day is read from the props instead. The shown month is separate state that the
 * arrows change. Days are compared as formatted text, so a time of day in the given dates doesn't
 * matter for what is marked.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { formatDate, type Time, toDate } from '@/Utilities/dates';
import { IconButton } from '../IconButton';
import { Touchable } from '../Touchable';

type Props = {
  startDate?: Time;
  endDate?: Time;
  /** Hears of a range once both its days are touched, the earlier one first. */
  onChange: (startDate: Date, endDate: Date) => void;
  /** A single day counts as a range at once, which a later one then closes; an earlier one begins anew. */
  atOnce?: boolean;
};

const weekdays = ['日', '一', '二', '三', '四', '五', '六'];

/** The days of a month in their weeks; those before and after it stay empty. */
function weeksOf(month: Date): (Date | undefined)[][] {
  const [year, at] = [month.getFullYear(), month.getMonth()];
  const before = month.getDay();
  // Day 0 of the next month is the last day of this one.
  const count = new Date(year, at + 1, 0).getDate();
  // January 2027 begins on a Friday: 5 empty cells and 31 days make 36, which takes 6 weeks.
  return Array.from({ length: Math.ceil((before + count) / 7) }, (_, week) =>
    weekdays.map((_, day) => {
      // For that January, week 0 and day 5 give 1, and week 5 and day 0 give 31. What falls below
      // 1 or above the count is left empty.
      const date = week * 7 + day - before + 1;
      return date < 1 || date > count ? undefined : new Date(year, at, date);
    }),
  );
}

/** A month of days, of which the first touched and the next one make a range. */
export function RangeCalendar({ startDate, endDate, onChange, atOnce }: Props) {
  const [touched, setFirst] = useState<Date>();
  const single = formatDate(startDate) === formatDate(endDate) ? toDate(startDate) : undefined;
  // With `atOnce` the screen has to pass the reported range back, or a later touch finds no first
  // day to close.
  const first = atOnce ? single : touched;
  // Opens on the month of the end date. The initializer runs once, so later ranges don't turn the
  // page.
  const [month, setMonth] = useState(() => {
    const shown = toDate(endDate) ?? new Date();
    return new Date(shown.getFullYear(), shown.getMonth(), 1);
  });
  // `Date` carries months over into the years: -1 from January gives December of the year before.
  // Staying on day 1 also keeps a 31st from spilling into the month after.
  const turn = (months: number) => setMonth(new Date(month.getFullYear(), month.getMonth() + months, 1));

  const touch = (date: Date) => {
    // From the 8th alone, touching the 9th reports 8 to 9 and touching the 7th reports 7 to 7.
    // After a range of several days there is no `first`, so a touch starts a new single day.
    if (atOnce) return onChange(first && first <= date ? first : date, date);
    // The second touch clears the pending day, so that a third begins another range. The 9th and
    // then the 5th report 5 to 9; the same day twice reports that day as both ends.
    setFirst(first ? undefined : date);
    if (first) onChange(first < date ? first : date, first < date ? date : first);
  };

  // While a first day is pending, it alone is marked and the old range is hidden.
  const [start, end] = first
    ? [formatDate(first), formatDate(first)]
    : [formatDate(startDate), formatDate(endDate)];
  return (
    <View style={styles.calendar}>
      <View style={styles.header}>
        <IconButton name="backTwice" label="上一年" size={20} onPress={() => turn(-12)} />
        <IconButton name="back" label="上个月" size={20} onPress={() => turn(-1)} />
        <Text accessibilityRole="header" aria-live="polite" style={styles.month}>
          {formatDate(month, 'YYYY年MM月')}
        </Text>
        <IconButton name="forward" label="下个月" size={20} onPress={() => turn(1)} />
        <IconButton name="forwardTwice" label="下一年" size={20} onPress={() => turn(12)} />
      </View>
      <View style={styles.week}>
        {weekdays.map((day) => (
          <Text key={day} style={styles.weekday}>
            {day}
          </Text>
        ))}
      </View>
      {weeksOf(month).map((week, at) => (
        <View key={at} style={styles.week}>
          {week.map((date, day) => {
            // The empty cell keeps its share of the width, so the days stay under their weekdays.
            if (!date) return <View key={day} style={styles.day} />;
            const name = formatDate(date);
            const isEnd = name === start || name === end;
            // Year, month and day with leading zeros sort as text the way they do as dates. Both
            // ends count as within.
            const within = start <= name && name <= end;
            return (
              <Touchable
                key={day}
                label={name}
                selected={within}
                onPress={() => touch(date)}
                style={[styles.day, within && styles.within, isEnd && styles.end]}
              >
                <Text style={[styles.date, isEnd && styles.endDate]}>{date.getDate()}</Text>
              </Touchable>
            );
          })}
        </View>
      ))}
      <Text style={styles.hint}>{first ? `${start} 起，请选择结束日期` : '请选择起始日期'}</Text>
    </View>
  );
}

/**
 * Six weeks need 44 for the header, 32 for the weekdays and 6 × 46 for the days: 352 of the 388.
 * The hint at the bottom uses what is left.
 */
const styles = StyleSheet.create({
  // As high for the longest month as for any other: nothing moves under the finger.
  calendar: { height: 388, paddingHorizontal: 12, backgroundColor: Colors.snow },
  header: { height: 44, paddingHorizontal: 14, flexDirection: 'row', alignItems: 'center', gap: 24 },
  month: { ...Texts.large, flex: 1, textAlign: 'center' },
  week: { flexDirection: 'row', marginBottom: 2 },
  weekday: { flex: 1, height: 30, lineHeight: 30, fontSize: 13, color: Colors.label, textAlign: 'center' },
  day: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  within: { backgroundColor: Shades.faintBlue },
  end: { borderRadius: 6, backgroundColor: Colors.primary },
  date: Texts.large,
  endDate: { color: Colors.snow },
  hint: {
    position: 'absolute',
    bottom: 8,
    left: 0,
    right: 0,
    fontSize: 13,
    color: Colors.label,
    textAlign: 'center',
  },
});
