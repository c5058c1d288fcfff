/*
 * Shows how many rolls of a stock check are counted against how many are in store, as figures and
 * as a bar, with room below for whatever the screen adds.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { Colors, Texts } from '@/Theme/Themes';
import { getPercentage } from '@/Utilities/numbers';

type Props = {
  check: { checkedCount: number; inStoreCount: number } | null | undefined;
  /** Under the figures. */
  children?: ReactNode;
};

/** How many of the rolls that should lie in a position are counted. */
export function CountProgress({ check, children }: Props) {
  // The `?? {}` lets a null or undefined check be taken apart, and the defaults then give 0 / 0,
  // so getPercentage is also called with a total of 0. A check with 3 of 12 counted passes 3 and
  // 12.
  const { checkedCount = 0, inStoreCount = 0 } = check ?? {};
  return (
    <View style={styles.band}>
      <View style={styles.row}>
        <View>
          <Text style={styles.name}>盘点匹数 / 在库匹数</Text>
          <Text style={styles.figures}>
            <Text style={styles.counted}>{checkedCount}</Text> / {inStoreCount}
          </Text>
        </View>
        <PercentageBar percentage={getPercentage(checkedCount, inStoreCount)} />
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  band: { paddingVertical: 10, paddingHorizontal: 14, gap: 8, backgroundColor: Colors.snow },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
  name: Texts.label,
  figures: { marginTop: 4, fontSize: 20, color: Colors.content },
  counted: { fontWeight: 'bold', color: Colors.primary },
});
