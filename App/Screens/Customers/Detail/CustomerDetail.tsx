import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { useNamed } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { fetchCustomerById } from '../queries';
import { CustomerDetailTabs } from './CustomerDetailTabs';
import { CustomerMenu } from './CustomerMenu';
import type { Customer } from './customerTabs';
import { forThoseWhoSeeCustomers } from './forThoseWhoSeeCustomers';

const Whole = withData([fetchCustomerById], function Whole({ customer: query }) {
  const { customer: read } = query;
  useNamed(read);
  const [handedOver, setHandedOver] = useState<{ of: typeof read; connectors: Customer['connectors'] }>();
  // Read anew, a customer whom his former seller no longer sees would be refused to him as if something had failed.
  const customer = useMemo(
    () => (read && handedOver?.of === read ? { ...read, connectors: handedOver.connectors } : read),
    [read, handedOver],
  );
  return (
    <View style={TabbedDetailStyles.container}>
      <NavBar
        title="客户详情"
        rightElement={
          customer && (
            <CustomerMenu
              customer={customer}
              onHandOver={(connectors) => setHandedOver({ of: read, connectors })}
            />
          )
        }
      />
      {customer ? <CustomerDetailTabs customer={customer} /> : <MissingRecord query={query} />}
    </View>
  );
});

/** One customer: people, places, and all that was ever ordered. */
export const CustomerDetail = forThoseWhoSeeCustomers(Whole);
