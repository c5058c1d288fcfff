/*
 * Draws a narrow column of tabs, each with its count above its title, and leaves the selection to
 * the parent. A touch passes the index to `onSelect`, and the colours move once `selectedIndex`
 * comes back changed.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';

type SideTab = {
  /**
   * Also the React key, so it has to be unique in the column.
   */
  title: string;
  /** Absent until it is known. */
  count?: number;
};

/**
 * `onSelect` is called for the selected tab, too. A `selectedIndex` outside `tabs`, such as -1,
 * marks none.
 */
type Props = { tabs: readonly SideTab[]; selectedIndex: number; onSelect: (index: number) => void };

/** Kinds of records in a column beside the list of the chosen one, each with how many there are. */
export function SideTabs({ tabs, selectedIndex, onSelect }: Props) {
  return (
    <MoreBelow role="tablist" style={styles.column}>
      {tabs.map(({ title, count }, index) => {
        const selected = index === selectedIndex;
        return (
          <Touchable
            key={title}
            role="tab"
            selected={selected}
            onPress={() => onSelect(index)}
            style={[styles.tab, selected && styles.selected]}
          >
            <View style={[styles.bar, selected && styles.shownBar]} />
            <View style={styles.texts}>
              <Text style={[styles.count, selected && styles.selectedText]}>{count ?? '–'}</Text>
              <Text style={[styles.title, selected && styles.selectedText]}>{title}</Text>
            </View>
          </Touchable>
        );
      })}
    </MoreBelow>
  );
}

/**
 * The bar takes its width of 4 in each tab and only gains a colour when selected. The right
 * padding of 4 on the texts balances it, so they stay centred and don't move.
 */
const styles = StyleSheet.create({
  column: { width: 110 },
  tab: {
    height: 76,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: '#E4E8EB',
  },
  selected: { backgroundColor: Shades.azure },
  bar: { width: 4, height: 14.5 },
  shownBar: { backgroundColor: Colors.snow },
  texts: { flex: 1, alignItems: 'center', gap: 6, paddingRight: 4 },
  count: { fontSize: 15, color: Shades.ash },
  title: { fontSize: 13, color: Shades.ash },
  selectedText: { color: Colors.snow },
});
