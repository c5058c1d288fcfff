import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { SegmentedControl } from './SegmentedControl';

/** A tab of a screen, which may keep more of its own in it. */
export type TabItem = { name: string; extraString?: string | number | null };

type Props<Item extends TabItem> = {
  data?: readonly Item[];
  /** The active tab, where the screen keeps it. */
  segmentIndex?: number;
  initialSegmentIndex?: number;
  onTabChange?: (index: number, item: Item) => void;
};

/** Lists to switch between, in a pill; each tells how much it holds. */
export function SegmentTabs<Item extends TabItem>(props: Props<Item>) {
  const { data = [], segmentIndex, initialSegmentIndex = 0, onTabChange } = props;
  const [own, setOwn] = useState(initialSegmentIndex);
  // Four states with their counts have to fit on a scanner terminal, too.
  const isNarrow = useWindowDimensions().width < 90 * data.length;
  return (
    <SegmentedControl
      values={data.map(({ name }) => name)}
      badges={data.map(({ extraString }) => extraString)}
      selectedIndex={segmentIndex ?? own}
      onTabPress={(index) => {
        setOwn(index);
        onTabChange?.(index, data[index]!);
      }}
      tabsContainerStyle={styles.pill}
      tabStyle={styles.tab}
      activeTabStyle={styles.activeTab}
      tabTextStyle={[styles.text, isNarrow && styles.small]}
      activeTabTextStyle={styles.activeText}
    />
  );
}

const ground = '#E3E8EF';

const styles = StyleSheet.create({
  pill: { width: '100%', height: 31, borderRadius: 25, backgroundColor: ground },
  tab: { height: 30, paddingVertical: 0, borderRadius: 25, backgroundColor: ground },
  activeTab: { backgroundColor: Shades.azure },
  text: { fontSize: 14, color: Shades.ash },
  small: { fontSize: 12 },
  activeText: { color: 'white' },
});
