import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { NoAccess } from '@/Components/NoAccess';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { withData } from '@/Data/withData';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { fetchCustomerById } from '../queries';
import { type Customer, CustomerDetailTabs } from './CustomerDetailTabs';
import { CustomerMenu } from './CustomerMenu';

const Whole = withData([fetchCustomerById], function Whole({ customer: query, navigation, route }) {
  const { customer: read } = query;
  const [handedOver, setHandedOver] = useState<{ of: typeof read; connectors: Customer['connectors'] }>();
  // Read anew, a customer whom his former seller no longer sees would be refused to him as if something had failed.
  const customer = useMemo(
    () => (read && handedOver?.of === read ? { ...read, connectors: handedOver.connectors } : read),
    [read, handedOver],
  );
  return (
    <>
      <NavBar
        title="客户详情"
        leftClick={navigation.goBack}
        rightElement={
          customer && (
            <CustomerMenu
              customer={customer}
              customerRefetch={query.refetch}
              refetchList={route.params?.refetch}
              onHandOver={(connectors) => setHandedOver({ of: read, connectors })}
            />
          )
        }
      />
      {customer ? (
        <CustomerDetailTabs customer={customer} customerRefetch={query.refetch} />
      ) : (
        <MissingRecord query={query} />
      )}
    </>
  );
});

/** One customer: people, places, and all that was ever ordered. Whose role sees no customers isn't shown any. */
export const CustomerDetail = withData(
  [fetchCurrentStaffWithRole],
  function CustomerDetail({ currentStaffWithRole: staff, navigation }) {
    return (
      <View style={TabbedDetailStyles.container}>
        {seesCustomers(staff.viewer) ? (
          <Whole />
        ) : (
          <>
            <NavBar title="客户详情" leftClick={navigation.goBack} />
            {staff.viewer ? <NoAccess /> : <MissingRecord query={staff} />}
          </>
        )}
      </View>
    );
  },
);
