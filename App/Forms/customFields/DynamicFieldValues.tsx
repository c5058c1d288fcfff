/*
 * Lists the entries of an order's `dynamicPayload` in rows, each with its label beside its value,
 * in the order of the object's keys. Without a payload the section stays empty.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { entryValue } from './entryValue';
import type { Entry } from './values';

type Props = { orderDetail: { dynamicPayload?: Record<string, Entry> | null } };

/** What an unfinished flow holds in the company's own fields. */
export function DynamicFieldValues({ orderDetail }: Props) {
  const entries = Object.values(orderDetail.dynamicPayload ?? {});
  return (
    <View style={styles.section}>
      {entries.map((entry) => {
        // May be a text or an element. React Native draws a bare string only inside a `Text`, so a
        // text is wrapped below and an element is placed as it is.
        const value = entryValue(entry, '\n');
        // The key is the entry's own `name`, so names have to differ within a payload.
        return (
          <View key={entry.name} style={styles.row}>
            <Text style={styles.title}>{entry.label}</Text>
            {typeof value === 'string' ? <Text style={styles.value}>{value}</Text> : value}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 20, backgroundColor: Colors.snow },
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 20,
    paddingVertical: 12,
    paddingHorizontal: 15,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.border,
  },
  title: { fontSize: Fonts.size.medium, lineHeight: 20, color: Colors.black },
  value: { flex: 1, fontSize: 16, lineHeight: 20, textAlign: 'right', color: 'rgba(0, 0, 0, 0.65)' },
});
