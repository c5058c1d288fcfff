/*
 * Wraps the customer's detail tabs in an approval screen, passing on the query, the customer's
 * approval record and the route.
 */
import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { fetchCustomerById } from '../queries';
import { CustomerDetailTabs } from './CustomerDetailTabs';
import { forThoseWhoSeeCustomers } from './forThoseWhoSeeCustomers';

/** A new customer who is to be approved. */
export const AuditingCustomerDetail = forThoseWhoSeeCustomers(
  withData([fetchCustomerById], function AuditingCustomerDetail({ customer: query, route }) {
    // The customer may be missing, hence the optional access to the approval; the tabs are then
    // left out while the screen itself still renders.
    const { customer } = query;
    return (
      <ApprovalScreen title="客户详情" query={query} approval={customer?.creationAuditing} route={route}>
        {customer && <CustomerDetailTabs customer={customer} isAuditing />}
      </ApprovalScreen>
    );
  }),
);
