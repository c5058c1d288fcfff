/*
 * Lists the shipments of customers as grouped cards, with a row of tabs for the status. The status
 * is all that this list is narrowed by: it starts from the route's params, lives in `list.state`,
 * and a touch on a tab replaces it through `narrow`. The selected tab is found by comparing with
 * that same state, so there is no second copy to keep in step.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { FootBar } from '@/Components/Tabs/FootBar';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { withData } from '@/Data/withData';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchCustomerShipments } from '../queries';
import { openingTab, shipmentTabs } from '../shipmentTabs';
import { type CustomerShipments, ShipmentCustomerCard } from './ShipmentCustomerCard';
import { shipmentViews } from './shipmentViews';

/** Shipments by customer, within one status. */
export const ShipmentCustomers = withData(
  [fetchCustomerShipments],
  function ShipmentCustomers({ customerShipments, route }) {
    const start = { status: openingTab(route.params) };
    // The last argument picks the status out of the list's state and hands on nothing else.
    const list = useNarrowedList(customerShipments, 'customerShipments', start, ({ status }) => ({ status }));
    // The card depends on its group alone, so no dependencies are needed and the function stays
    // the same between renders.
    const drawGroup = useCallback((group: CustomerShipments) => <ShipmentCustomerCard data={group} />, []);
    return (
      <View style={orderListStyles.container}>
        <NavBar title="出仓单客户视图" headerStyle={styles.bar} />
        <TabButtons
          buttons={shipmentTabs.map((tab) => ({
            ...tab,
            isSelected: tab.id === list.state.status,
            onClick: () => list.narrow({ status: tab.id }),
          }))}
        />
        <PaginatedList
          {...list.rows}
          data={list.rows.data as readonly CustomerShipments[] | undefined}
          renderItem={drawGroup}
        />
        <FootBar views buttons={shipmentViews(route)} />
      </View>
    );
  },
);

const styles = StyleSheet.create({ bar: { borderBottomWidth: 0 } });
