import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import type { Entry } from './values';

type Props = { orderDetail: { dynamicPayload?: Record<string, Entry> | null } };

function textOf({ type, value, defaultVal }: Entry): string {
  if (typeof value === 'boolean') return value ? '是' : '否';
  const given: any = value || defaultVal;
  if (type === 'date_range_field' && Array.isArray(given)) {
    return given.map((date) => formatDate(date)).join(' ~ ');
  }
  if (Array.isArray(given)) return given.map(({ label }) => label).join('\n');
  if (type === 'date_field') return formatDate(given);
  if (type === 'datetime_field') return formatDate(given, 'YYYY-MM-DD HH:mm');
  return given?.label ?? given;
}

const isPhotos = (entry: Entry): entry is Entry & { value: { uri: string }[] } =>
  entry.type === 'attachments_field' && Array.isArray(entry.value);

/** What an unfinished flow holds in the company's own fields. */
export function DynamicFieldValues({ orderDetail }: Props) {
  const entries = Object.values(orderDetail.dynamicPayload ?? {});
  return (
    <View style={styles.section}>
      {entries.map((entry) => (
        <View key={entry.name} style={styles.row}>
          <Text style={styles.title}>{entry.label}</Text>
          {isPhotos(entry) ? (
            <ImageGallery images={entry.value.map(({ uri }) => uri)} />
          ) : (
            <Text style={styles.value}>{textOf(entry) || '暂无'}</Text>
          )}
        </View>
      ))}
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
