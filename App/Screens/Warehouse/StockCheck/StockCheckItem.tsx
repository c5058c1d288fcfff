/*
 * Draws one stock check as a card, with checkers and creation time in the heading and position and
 * counts in the rows. What a touch does is left to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { StockCheckInListFragment } from '@/Data/generated/graphql';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';

/**
 * The check may have no position; its row then gets undefined as its value.
 */
type Props = { check: StockCheckInListFragment; onPress: () => void };

/** A stock check among others. */
export const StockCheckItem = ({ check, onPress }: Props) => (
  <RecordCard
    record={check}
    title={
      <View style={styles.head}>
        <Text style={styles.checkers}>{check.checkers.map(({ name }) => name).join('，')}</Text>
        <Text style={styles.time}>{formatTime(check.createdAt)}</Text>
      </View>
    }
    rows={[
      ['仓位：', check.stockPosition?.name],
      ['盘点前匹数：', check.inStoreCount],
      ['盘点后匹数：', check.checkedCount],
      ['盘盈 / 盘亏：', `${check.overcheckedBatchClothsCount} / ${check.uncheckedBatchClothsCount}`],
    ]}
    onPress={onPress}
  />
);

/**
 * Many checkers make a long line: the names give way and the time keeps its full width.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'space-between', gap: 10 },
  checkers: { ...Texts.title, flexShrink: 1 },
  time: { ...Texts.label, flexShrink: 0 },
});
