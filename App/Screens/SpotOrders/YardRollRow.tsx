/*
 * Draws one row of roll tiles in a yard list, with the colour legend above the first row. A tile
 * tells two things apart: its status label says whether the roll is held, its background whether
 * it still waits or has been taken. Touches go back to the parent as the roll, removals as the
 * roll's code. The component is memoized with its own comparison, so a scan redraws the rows whose
 * rolls differ in value.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { RollTile, TileGrid } from '@/Components/Rolls/RollTile';
import { Shades } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import { isPicked, isWaiting, type YardRoll, type YardRow } from './yardRolls';

type Props = {
  row: YardRow;
  /** Both must be functions that stay the same. */
  onOpen: (roll: YardRoll) => void;
  /** Takes a picked roll off the shipment; left out for those who may not. */
  onRemove?: (code: string) => void;
};

/**
 * The legend and the tiles take their colours from here, so the two cannot disagree.
 */
const [reserved, free, taken] = ['#FCB658', '#8F8F8F', '#BAE0FD'];

/** What the colours of the rolls mean. */
const Legend = () => (
  <View style={styles.legend}>
    {[
      ['已预占', reserved],
      ['未预占', free],
      ['已配货', taken],
    ].map(([text, backgroundColor]) => (
      <View key={text} style={styles.mark}>
        <View style={[styles.dot, { backgroundColor }]} />
        <Text style={styles.meaning}>{text}</Text>
      </View>
    ))}
  </View>
);

/** Only the rows that a scan has changed are drawn again. */
export const YardRollRow = memo(
  function YardRollRow({ row, onOpen, onRemove }: Props) {
    // The comparison at the end looks at the rolls and at whether `onRemove` is there, not at
    // which function it is: gaining or losing it redraws the row, swapping it does not. The delete
    // button needs both `onRemove` and a picked roll.
    return (
      <View style={styles.row}>
        {row.isFirst && <Legend />}
        <TileGrid perRow={4}>
          {row.rolls.map((roll) => (
            <RollTile
              key={roll.id}
              roll={roll}
              status={roll.held ? '已预占' : '未预占'}
              statusBackgroundColor={roll.held ? reserved : free}
              backgroundColor={isWaiting(roll) ? undefined : taken}
              maxWidth={150}
              height={80}
              onPress={() => onOpen(roll)}
              onDelete={onRemove && isPicked(roll) ? () => onRemove(roll.code) : undefined}
              question={false}
            >
              <Text numberOfLines={2} style={styles.vat}>
                缸号：{'\n'}
                {roll.dyeVat?.value}
              </Text>
              <Text numberOfLines={1} style={styles.vat}>
                卷号：{roll.dyeVat?.vatCount}
              </Text>
            </RollTile>
          ))}
        </TileGrid>
      </View>
    );
  },
  (one, other) => !one.onRemove === !other.onRemove && sameValue(one.row.rolls, other.row.rolls),
);

const styles = StyleSheet.create({
  row: { paddingHorizontal: 5 },
  legend: { flexDirection: 'row', gap: 20, paddingTop: 10, paddingHorizontal: 5 },
  mark: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  meaning: { fontSize: 12, color: Shades.ink },
  vat: { maxWidth: '100%', fontSize: 9, lineHeight: 13, textAlign: 'center', color: Shades.lead },
});
