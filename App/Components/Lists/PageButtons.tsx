import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics } from '@/Theme/Themes';
import { Button } from '../Button';

type Props = { page: number; pages: number; onTurn: (page: number) => unknown };

/** Turns the pages of a list that shows one at a time; nothing where there is but one. */
export function PageButtons({ page, pages, onTurn }: Props) {
  // The last page goes with its last item.
  useEffect(() => {
    if (page > 1 && page > pages) void onTurn(Math.max(pages, 1));
  }, [page, pages]);
  if (pages <= 1) return null;
  return (
    <View style={styles.bar}>
      <Button
        look="ghost"
        title="查看上一页"
        disabled={page <= 1}
        onPress={() => void onTurn(page - 1)}
        style={styles.turn}
      />
      <Text style={styles.page}>
        {page} / {pages}
      </Text>
      <Button
        look="ghost"
        title="查看下一页"
        disabled={page >= pages}
        onPress={() => void onTurn(page + 1)}
        style={styles.turn}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: Metrics.marginHorizontal,
    paddingVertical: 6,
    backgroundColor: Colors.snow,
  },
  turn: { flex: 1 },
  page: { minWidth: 44, textAlign: 'center', color: Colors.description },
});
