/*
 * A touchable line names the current period and opens a bottom sheet with a calendar and preset
 * buttons. Choices made there gather in `pending` and reach the parent only through the sheet's
 * right-hand button, so `value` stays as it is until then. Days picked in the calendar go through
 * periodOf, which turns them into a preset's name where they match one, so that preset's button
 * lights up too.
 */
import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { RangeCalendar } from '@/Components/Dates/RangeCalendar';
import { Icon } from '@/Components/Icon';
import { BottomSheetModal, type Sheet } from '@/Components/Sheets/BottomSheetModal';
import { Touchable } from '@/Components/Touchable';
import { Colors, NewColors, Shades } from '@/Theme/Themes';
import { datesOf, daysOf, type Period, periodOf, periodText, presets } from './period';

type Props = { value: Period; onChange: (period: Period) => void; style?: StyleProp<ViewStyle> };

/** Names the period of the figures over the blue head of a panel, and lets it be changed. */
export function PeriodSelector({ value, onChange, style }: Props) {
  const sheet = useRef<Sheet>(null);
  // The argument counts at the first mount only; later values of the prop get in through onShow.
  const [pending, setPending] = useState(value);
  /** A preset begins a calendar of its own, which shows its month. */
  const [edition, setEdition] = useState(0);
  // A preset's days are worked out anew at each render, while picked days come back as they are.
  const [first, last] = daysOf(pending);
  const [start, end] = datesOf(pending);
  // Taken from `value`, not `pending`: the line behind the sheet must not change before the choice
  // is confirmed.
  const text = periodText(value);
  return (
    <>
      <Touchable
        label={`统计时间 ${text}`}
        onPress={() => sheet.current?.show()}
        style={[styles.line, style]}
      >
        <Text numberOfLines={2} style={styles.text}>
          {text}
        </Text>
        <Icon name="down" size={12} color="white" />
      </Touchable>
      <BottomSheetModal
        ref={sheet}
        title="选择日期"
        autoHeight
        onShow={() => {
          // Drops a choice left over from a sheet that was closed without confirming.
          setPending(value);
          // The number is the calendar's key, and React mounts a component afresh when its key
          // changes.
          setEdition(edition + 1);
        }}
        onPressRight={() => onChange(pending)}
      >
        <View style={styles.range}>
          <Text style={styles.caption}>
            开始：<Text style={styles.date}>{start}</Text>
          </Text>
          <Text style={styles.date}>|</Text>
          <Text style={styles.caption}>
            结束：<Text style={styles.date}>{end}</Text>
          </Text>
        </View>
        <RangeCalendar
          key={edition}
          startDate={first}
          endDate={last}
          atOnce
          onChange={(...days) => setPending(periodOf(days))}
        />
        <View style={styles.presets}>
          {presets.map(([label, preset]) => (
            <Touchable
              key={preset}
              selected={pending === preset}
              onPress={() => {
                // Both are set in one press, so the fresh calendar already starts with the
                // preset's days. The calendar's own onChange leaves `edition` alone, or it would
                // be remounted under the finger.
                setPending(preset);
                setEdition(edition + 1);
              }}
              style={[styles.preset, pending === preset && styles.chosen]}
            >
              <Text style={[styles.presetText, pending === preset && styles.chosenText]}>{label}</Text>
            </Touchable>
          ))}
        </View>
      </BottomSheetModal>
    </>
  );
}

const grey = '#616980';

const styles = StyleSheet.create({
  line: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  text: { flexShrink: 1, fontSize: 15, color: Colors.snow, textAlign: 'right' },
  range: {
    height: 38,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: '#F6F8FF',
  },
  caption: { fontSize: 14, color: grey },
  date: { fontSize: 14, color: '#8A90A2' },
  presets: { height: 60, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
  preset: {
    height: 44,
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: NewColors.background,
  },
  chosen: { backgroundColor: '#E8F0FF' },
  presetText: { fontSize: 14, color: grey },
  chosenText: { color: Shades.sheetButton },
});
