import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Facts } from '@/Components/Display/Facts';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { Side } from '@/Components/HeaderSide';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import FormScreenStyles from '@/Theme/FormScreenStyles';

type Props = Pick<ComponentProps<typeof RecordCard>, 'record' | 'images' | 'onPress'> & {
  /** Of the screen. */
  title: string;
  /** Of the goods. */
  name: string;
  right?: Side;
  /** Above the goods. */
  summary?: ReactNode;
  /** Where they lie and how much there is. */
  facts: ComponentProps<typeof Facts>['facts'];
  /** What else is known of them, shown on demand: a small phone has no room for it above the records. */
  more?: ComponentProps<typeof Facts>['facts'];
  pages: ComponentProps<typeof SwipeTabs>['pages'];
};

/** Goods that lie at factories, and under them what came and went, in tabs. */
export function StockFrame({ title, name, right, summary, facts, more = [], pages, ...card }: Props) {
  const known = more.filter((fact) => !!fact);
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title={title} rightElement={right} />
      {summary}
      <RecordCard
        {...card}
        title={name}
        unfolds={{
          count: known.length,
          title: '更多信息',
          draw: () => (
            <View style={styles.more}>
              <Facts facts={known} />
            </View>
          ),
        }}
      >
        <Facts facts={facts} />
      </RecordCard>
      <View style={styles.records}>
        <SwipeTabs pages={pages} shared={pages.length < 4} />
      </View>
    </View>
  );
}

type Records<Row> = {
  /** What the rows are. */
  name: string;
  rows: readonly Row[];
  draw: (row: Row) => ReactElement;
};

/** The records of one tab, where they all come with the goods. */
export const StockRecords = <Row extends { id: string }>({ name, rows, draw }: Records<Row>) => (
  <PaginatedList
    data={rows}
    renderItem={draw}
    ListHeaderComponent={rows.length ? <ListHeading>{`${name} ( ${rows.length} )`}</ListHeading> : undefined}
  />
);

const styles = StyleSheet.create({ more: { paddingBottom: 15 }, records: { flex: 1, marginTop: 10 } });
