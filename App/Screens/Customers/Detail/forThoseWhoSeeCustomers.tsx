import type { ComponentType } from 'react';
import { View } from 'react-native';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { NoAccess } from '@/Components/NoAccess';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { withData } from '@/Data/withData';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';

/** The page of a customer. Whose role sees no customers isn't shown any, nor are they asked for. */
export const forThoseWhoSeeCustomers = (Page: ComponentType) =>
  withData([fetchCurrentStaffWithRole], function SeenCustomer({ currentStaffWithRole: staff }) {
    if (seesCustomers(staff.viewer)) return <Page />;
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="客户详情" />
        {staff.viewer ? <NoAccess /> : <MissingRecord query={staff} />}
      </View>
    );
  });
