import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { type Entry, getEntryText } from './values';

type Props = { orderDetail: { dynamicPayload?: Record<string, Entry> | null } };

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
            <Text style={styles.value}>{getEntryText(entry, '\n')}</Text>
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
