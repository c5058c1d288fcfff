/*
 * Shows the receptions of goods that came from a factory, under a bar with totals and a heading
 * with their count and period. The state of the list lives with the caller: `list` brings the
 * rows, the chosen period and `narrow`, which the button for clearing calls with an empty period.
 * The totals are read from `receptions`, which is handed in beside the rows.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { TextButton } from '@/Components/TextButton';
import type { FactoryReceptionsQuery, ReceptionCardFragment } from '@/Data/generated/graphql';
import { ReceptionCard } from '@/Screens/IncomingStorage/ReceptionCard';
import { Fonts, Texts } from '@/Theme/Themes';

/** Its first and last day as "YYYY-MM-DD"; none of them for all times. */
export type Period = readonly [start?: string, end?: string];

type Props = {
  list: {
    /**
     * `renderItem` is left out because the card is fixed here; the rest is spread onto the list as
     * it comes.
     */
    rows: Omit<ComponentProps<typeof PaginatedList<ReceptionCardFragment>>, 'renderItem'>;
    state: { period: Period };
    narrow: (to: { period: Period }) => void;
  };
  receptions?: FactoryReceptionsQuery['receptions'];
};

/**
 * The fallbacks carry their unit, as the totals are put into the text without one. With 3
 * receptions, no length and a weight of "20 斤" it ends in "3 次，0 米，20 斤".
 */
const totalsOf = (found: NonNullable<Props['receptions']>) =>
  `当前筛选结果共出厂 ${found.pageInfo.totalCount} 次，${found.totalReceivedLength ?? '0 米'}，${found.totalReceivedWeight ?? '0 斤'}`;

/** What left the factory for the company's warehouses. */
export function FactoryExits({ list, receptions }: Props) {
  // An empty period stands for all times. The first day alone decides whether the range and the
  // button for clearing are shown, so a period must not have an end without a start.
  const { period } = list.state;
  // May be undefined or 0, and `!!count` leaves the heading's text out for both. A bare `count &&`
  // would hand the 0 itself on as content.
  const count = receptions?.pageInfo.totalCount;
  return (
    <View style={styles.page}>
      <SummaryBar content={list.rows.data && receptions && totalsOf(receptions)} />
      <PaginatedList
        {...list.rows}
        renderItem={(reception) => <ReceptionCard data={{ ...reception, type: 'factory' }} />}
        ListHeaderComponent={
          <ListHeading
            right={
              <View style={styles.period}>
                <Text style={styles.text}>{period[0] ? period.join(' ~ ') : '时间范围：所有'}</Text>
                {period[0] && (
                  <TextButton
                    title="清除筛选"
                    fontSize={Fonts.size.small}
                    onPress={() => list.narrow({ period: [] })}
                  />
                )}
              </View>
            }
          >
            {!!count && `工厂出厂 ( ${count} )`}
          </ListHeading>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  period: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: Texts.quiet,
});
