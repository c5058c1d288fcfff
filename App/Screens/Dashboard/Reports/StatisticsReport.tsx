import { type ComponentType, type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { screen } from '@/Theme/screenParts';
import { CustomerSales, ProductShipments, Returns } from './rankings';
import { StockStatistics } from './StockStatistics';

const statistics: readonly (readonly [
  id: string,
  title: string,
  List: ComponentType<{ tabs: ReactNode }>,
])[] = [
  ['product', '库存统计', StockStatistics],
  ['seller', '销售统计', CustomerSales],
  ['ship', '发货统计', ProductShipments],
  ['refund', '退货统计', Returns],
];

/** Stock, sales, deliveries and returns. Each list begins anew when it is chosen, also when it is there already. */
export function StatisticsReport() {
  const [{ chosen, times }, choose] = useState({ chosen: 'product', times: 0 });
  const [, , List] = statistics.find(([id]) => id === chosen)!;
  return (
    <View style={screen}>
      <List
        key={times}
        tabs={
          <TabButtons
            buttons={statistics.map(([id, title]) => ({
              id,
              title,
              isSelected: id === chosen,
              onClick: () => choose({ chosen: id, times: times + 1 }),
            }))}
          />
        }
      />
    </View>
  );
}
