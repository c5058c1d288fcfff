import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { ColorDot } from './ColorDot';
import { RecordTitle } from './RecordCard';

/** The name of a record, after the dot with which it was marked. */
export function ColouredTitle({
  color,
  ...title
}: ComponentProps<typeof RecordTitle> & { color?: string | null }) {
  return (
    <View style={styles.row}>
      <ColorDot color={color} />
      <RecordTitle {...title} />
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
