/*
 * Sets a column of tabs, one for each kind of record, beside the list of the chosen kind. One
 * index drives both sides: it marks the tab and picks the List component.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SideTabs } from '@/Components/Tabs/SideTabs';
import { props, withData } from '@/Data/withData';
import { fetchOrderRecordCounts } from '../recordQueries';
import type { OrderPart, RecordKind } from './orderRecordLists';

type Props = OrderPart & { orderNumber: string; kinds: readonly RecordKind[] };

/** What hangs on the order, one kind at a time. */
export const OrderRecords = withData(
  [fetchOrderRecordCounts, props<Props>()],
  function OrderRecords({ orderRecordCounts, kinds, order, sight, withoutAction }) {
    const [currentIndex, setCurrentIndex] = useState(0);
    // The assertion holds only while the index lies within kinds, so at least one kind must be
    // given.
    const { List, title } = kinds[currentIndex]!;
    // Stands for all the counts: without it kind.count, which expects them to be loaded, isn't
    // called.
    const { shipments } = orderRecordCounts;
    // The key remounts the list when the tab changes, so no state passes from one kind to the
    // next.
    return (
      <View style={styles.row}>
        <SideTabs
          tabs={kinds.map((kind) => ({
            title: kind.title,
            count: shipments && kind.count(orderRecordCounts as Parameters<typeof kind.count>[0]),
          }))}
          selectedIndex={currentIndex}
          onSelect={setCurrentIndex}
        />
        <View key={title} style={styles.list}>
          <List order={order} sight={sight} withoutAction={withoutAction} />
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({ row: { flex: 1, flexDirection: 'row' }, list: { flex: 1 } });
