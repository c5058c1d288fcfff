import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { Side } from '@/Components/HeaderSide';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { goBack } from '@/Store/navigation';
import { screen } from '@/Theme/screenParts';

type Props = ComponentProps<typeof RecordCard> & {
  /** Of the screen; that of the card is the `name` of the goods. */
  title: string;
  name: string;
  right?: Side;
  /** Above the goods. */
  summary?: ReactNode;
  pages: ComponentProps<typeof SwipeTabs>['pages'];
};

/** Goods that lie at factories, and under them what came and went, in tabs. */
export const StockFrame = ({ title, name, right, summary, pages, ...card }: Props) => (
  <View style={screen}>
    <NavBar title={title} leftClick={goBack} rightElement={right} />
    {summary}
    <RecordCard {...card} title={name} />
    <View style={{ flex: 1, marginTop: 10 }}>
      <SwipeTabs pages={pages} shared={pages.length < 4} />
    </View>
  </View>
);

type Records<Row> = {
  /** What the rows are. */
  name: string;
  rows: readonly Row[];
  draw: (row: Row) => ReactElement;
  refetch: () => unknown;
};

/** The records of one tab, where they all come with the goods. */
export const StockRecords = <Row extends { id: string }>({ name, rows, draw, refetch }: Records<Row>) => (
  <PaginatedList
    data={rows}
    itemKey="id"
    renderItem={draw}
    onFetch={refetch}
    ListHeaderComponent={rows.length ? <ListHeading>{`${name} ( ${rows.length} )`}</ListHeading> : undefined}
  />
);
