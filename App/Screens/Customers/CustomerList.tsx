/*
 * Shows the customer directory by handing the grouped query, the filters and a row renderer to
 * Directory. The filters are constant and typed by the query's variables; tapping a row opens the
 * customer's detail, and the create action opens the CreateCustomer screen.
 */
import type { CustomersGroupedWithMetaQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { departmentFilter, type ListFilters, staffFilter, tagFilter, textFilter } from '@/Forms/listFilters';
import { Directory } from '@/Forms/records/Directory';
import { opens } from '@/Store/navigation';
import { CustomerRow } from './CustomerRow';
import { customersGroupedWithMeta, fetchCustomerTags } from './queries';

/**
 * Each filter names the query variable it fills, so a renamed variable has to be followed here.
 * The tag filter is given a query instead, as its options are fetched.
 */
const customerFilters: ListFilters<CustomersGroupedWithMetaQueryVariables> = [
  textFilter('客户', 'pyNameCont', { placeholder: '请输入客户名' }),
  staffFilter('connectorIds', { searchAlphabetViewCheckMode: true }),
  departmentFilter('departmentIds', 'searchMultipleView'),
  tagFilter(fetchCustomerTags, 'tagIds'),
  textFilter('联系人姓名', 'contactNameCont'),
  textFilter('联系人电话', 'contactMobileCont', { keyboardType: 'phone-pad' }),
  textFilter('代号', 'numberCont'),
];

/** The customers that the user may see: by initial, with what they owe. */
export const CustomerList = withData(
  [customersGroupedWithMeta],
  function CustomerList({ customersGrouped: customers, navigation }) {
    // The default filter ties the detail's lists to this customer by customerId, and passes status
    // and statuses explicitly as null rather than leaving them out.
    const openCustomer = ({ id, name }: { id: string; name: string }) =>
      navigation.navigate('CustomerDetail', {
        id,
        name,
        defaultFilterValue: { customerId: id, status: null, statuses: null },
      });
    return (
      <Directory
        query={customers}
        field="customersGrouped"
        name="客户"
        measure="位"
        inAll="共"
        filters={customerFilters}
        debts="hasRemainderAmount"
        merge={{ type: 'customer', by: 'mergeCustomers' }}
        onCreate={opens('CreateCustomer')}
        row={(customer, first) => (
          <CustomerRow customer={customer} first={first} onPress={() => openCustomer(customer)} />
        )}
      />
    );
  },
);
