/*
 * Lays out entries as bordered cells, fills up the last row with empty ones and hands the tapped
 * entry back to the parent. Several entries may lead to one route, so a cell's key joins route and
 * text, and that pair must be unique within a section.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades } from '@/Theme/Themes';
import type { MenuEntry } from '@/Utilities/workTab';
import { MenuTile } from './MenuTile';

/** `count` is shown in the corner. */
export type GridEntry = MenuEntry & { count?: number };

type Props = { data: readonly GridEntry[]; onClick: (entry: GridEntry) => void };

/**
 * Cell width, fillers and the missing right border all derive from this number.
 */
const columns = 3;

/** The entries of one section, three to a row. */
export function WorkGrid({ data, onClick }: Props) {
  // The outer remainder turns a full row's 3 into 0: 7 entries give 3 - 1 = 2 fillers, 6 give
  // none. The last filler ends the row and so has no right border.
  const fillers = (columns - (data.length % columns)) % columns;
  return (
    <View style={styles.grid}>
      {data.map((entry, index) => (
        <Touchable
          key={`${entry.route} ${entry.text}`}
          onPress={() => onClick(entry)}
          style={[styles.cell, index % columns === columns - 1 && styles.last]}
        >
          <MenuTile entry={entry} />
          {!!entry.count && (
            <View style={styles.badge}>
              <Text style={styles.count}>{Math.min(entry.count, 99)}</Text>
            </View>
          )}
        </Touchable>
      ))}
      {Array.from({ length: fillers }, (_, index) => (
        <View key={index} style={[styles.cell, index === fillers - 1 && styles.last]} />
      ))}
    </View>
  );
}

const line = Shades.control;

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', borderTopWidth: 1, borderTopColor: line },
  cell: {
    width: `${100 / columns}%`,
    height: 92,
    borderBottomWidth: 1,
    borderRightWidth: 1,
    borderColor: line,
  },
  last: { borderRightWidth: 0 },
  badge: {
    position: 'absolute',
    top: 5,
    right: 2,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.redDot,
  },
  count: { fontSize: 12, color: Colors.snow },
});
