import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { floatNumberToFixed } from '@/Utilities/numbers';

export type StockEntry = ReceptionItemFragment['warehouseStockHistories'][number];

const perPage = 10;

const drawEntry = ({ quantity, batchCount, warehouseStock }: StockEntry) => (
  <Card style={styles.card}>
    <Facts
      facts={[
        ['数量：', floatNumberToFixed(quantity)],
        ['匹数：', floatNumberToFixed(batchCount)],
        ['缸号：', warehouseStock?.vatNum],
      ]}
    />
  </Card>
);

/** What came into stock, or left it, without a record of each roll. */
export function WarehouseStockHistories({ route }: Screen) {
  const entries: readonly StockEntry[] = paramsOf<'WarehouseStockHistories'>(route).data ?? [];
  const [currentPage, setCurrentPage] = useState(1);
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="粗码库存" />
      <PaginatedList
        data={entries.slice(0, currentPage * perPage)}
        renderItem={drawEntry}
        currentPage={currentPage}
        totalPage={Math.ceil(entries.length / perPage)}
        onFetch={setCurrentPage}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 10, marginBottom: 0, marginHorizontal: 10, paddingHorizontal: 15 },
});
