/*
 * Shows one of four statistics lists and remembers which one and which kind of goods is chosen.
 * The chosen list gets the tabs as a prop and draws them itself, between its header and its rows.
 * A tap on a tab or a kind goes through show, which also raises a counter used as the React key,
 * so the list is mounted afresh.
 */
import { type ComponentType, useState } from 'react';
import { View } from 'react-native';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { CustomerSales, ProductShipments, Returns } from './rankings';
import { type Segment, StockStatistics, type Tabbed } from './StockStatistics';

const statistics: readonly (readonly [id: string, title: string, List: ComponentType<Tabbed>])[] = [
  ['product', '库存统计', StockStatistics],
  ['seller', '销售统计', CustomerSales],
  ['ship', '发货统计', ProductShipments],
  ['refund', '退货统计', Returns],
];

/**
 * Stock, sales, deliveries and returns. Each list begins anew when it is chosen, also when it is there already; only the kind
 * of goods stays.
 */
export function StatisticsReport() {
  const [{ chosen, segment, times }, setShown] = useState({
    chosen: 'product',
    segment: 'finished' as Segment,
    times: 0,
  });
  // What next leaves out keeps its value: from seller, raw and 3, show({ chosen: 'seller' }) gives
  // seller, raw and 4, and the new key alone remounts the list.
  const show = (next: { chosen?: string; segment?: Segment }) =>
    setShown({ chosen, segment, ...next, times: times + 1 });
  // The tabs pass on only ids of this table, so find has a match.
  const [, , List] = statistics.find(([id]) => id === chosen)!;
  return (
    <View style={FormScreenStyles.container}>
      <List
        key={times}
        segment={segment}
        onSegment={(next) => show({ segment: next })}
        tabs={
          <TabButtons
            buttons={statistics.map(([id, title]) => ({
              id,
              title,
              isSelected: id === chosen,
              onClick: () => show({ chosen: id }),
            }))}
          />
        }
      />
    </View>
  );
}
