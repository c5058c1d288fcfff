import { StyleSheet, Text, View } from 'react-native';
import { DateRangeSlot } from '@/Components/Filters/DateRangeSlot';
import { TextButton } from '@/Components/TextButton';
import { Colors, Fonts, Texts } from '@/Theme/Themes';

/** Its first and last day as "YYYY-MM-DD"; none of them for all times. */
export type Period = readonly [start?: string, end?: string];

type Props = { title: string; period: Period; onChange: (period: Period) => void };

/** Tells from when to when the records below are. */
export function PeriodBar({ title, period, onChange }: Props) {
  return (
    <View style={styles.bar}>
      <Text style={styles.title}>{title}</Text>
      <DateRangeSlot title={title} value={period} onChange={(start, end) => onChange([start, end])} />
      {period[0] && <TextButton title="清除" fontSize={Fonts.size.small} onPress={() => onChange([])} />}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 15,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
  title: Texts.quiet,
});
