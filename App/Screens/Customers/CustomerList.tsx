import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DirectoryHeader } from '@/Components/Filters/DirectoryHeader';
import { type FilterVariables, noFilters } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { MemberList } from '@/Components/Members/MemberList';
import { type MemberOption, MemberSelectModal } from '@/Components/Members/MemberSelectModal';
import { SegmentButtonBar } from '@/Components/Tabs/SegmentButtonBar';
import type { CustomersGroupedWithMetaQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { departmentFilter, type ListFilters, staffFilter, tagFilter, useFilters } from '@/Forms/listFilters';
import { groupedPeople } from '@/Forms/queryOptions';
import { Colors, Texts } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { parseGroups, toldApart } from '@/Utilities/memberGroups';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { CustomerRow } from './CustomerRow';
import { customersGroupedWithMeta, fetchCustomerTags } from './queries';

const customerFilters: ListFilters<CustomersGroupedWithMetaQueryVariables> = [
  { dropDownTitle: '客户', inputType: 'textInput', filterValue: 'pyNameCont', placeholder: '请输入客户名' },
  staffFilter('connectorIds', { searchAlphabetViewCheckMode: true }),
  departmentFilter('departmentIds'),
  tagFilter(fetchCustomerTags, 'tagIds'),
  {
    dropDownTitle: '联系人姓名',
    inputType: 'textInput',
    filterValue: 'contactNameCont',
    placeholder: '请输入联系人姓名',
  },
  {
    dropDownTitle: '联系人电话',
    inputType: 'textInput',
    filterValue: 'contactMobileCont',
    placeholder: '请输入联系人电话',
    keyboardType: 'phone-pad',
  },
  { dropDownTitle: '代号', inputType: 'textInput', filterValue: 'numberCont', placeholder: '请输入代号' },
];

/** The customers that the user may see: by initial, with what they owe. */
export const CustomerList = withData(
  [customersGroupedWithMeta],
  function CustomerList({ customersGrouped: customers, navigation }) {
    const header = useRef<FilterBarRef>(null);
    const [merging, setMerging] = useState(false);
    /** Loading covers the screen until the user has searched: then the list stays in view. */
    const [covered, setCovered] = useState(true);

    const refetch = useNewest(() => customers.refetch());
    useEffect(() => events.on('createdCustomer', () => void refetch()), []);

    const filters = useFilters(customerFilters);
    const search = (variables: typeof customers.variables) => {
      setCovered(false);
      void customers.refetch(variables);
    };

    /** One filter at a time: it takes the place of the one before. */
    const filter = (chosen: FilterVariables) => {
      // No seller chosen means any seller.
      const filled = Object.entries(chosen).filter(([, value]) => !Array.isArray(value) || value.length > 0);
      search({ ...noFilters(filters), ...Object.fromEntries(filled) });
    };

    const showDebtors = (hasRemainderAmount: boolean) => void customers.refetch({ hasRemainderAmount });

    const clearFilters = () => {
      header.current?.clearFilterState();
      filter({});
    };

    /** The window searched the same list: what the filter bar says would no longer be true. */
    const endMerge = () => {
      setMerging(false);
      clearFilters();
    };

    const merge = (chosen: MemberOption[]) => {
      if (chosen.length < 2) Toast.fail('请至少选择两位客户进行合并');
      else navigation.navigate('MergeCustomers', { customers: chosen, refetch });
      endMerge();
    };

    const openCustomer = ({ id, name }: { id: string; name: string }) =>
      navigation.navigate('CustomerDetail', {
        id,
        name,
        refetch,
        defaultFilterValue: { customerId: id, status: null, statuses: null },
      });

    const people = groupedPeople(customers, 'customersGrouped');
    const toMerge = useMemo(
      () => (merging && people.members ? toldApart(parseGroups(people.members)) : undefined),
      [merging, people.members],
    );
    const count = customers.customers?.pageInfo.totalCount;
    const inDebt = !!customers.variables.hasRemainderAmount;

    return (
      <View style={styles.page}>
        <DirectoryHeader
          ref={header}
          actions={[{ label: '合并客户', onPress: () => setMerging(true) }]}
          filterHeaderConfig={filters}
          onChange={filter}
          clearFilter={clearFilters}
          create={{ label: '新建客户', onPress: () => navigation.navigate('CreateCustomer') }}
        />
        <MemberList
          noSearchBar
          members={people.members}
          isFetching={people.isFetching}
          error={people.error}
          onRetry={refetch}
          cell={({ item, index }) => (
            <CustomerRow customer={item} first={index === 0} onPress={() => openCustomer(item)} />
          )}
          ListHeaderComponent={
            <View style={styles.listHeader}>
              <SegmentButtonBar
                activeSelectKey={inDebt}
                buttons={[
                  { title: '全部客户', id: false, onClick: showDebtors },
                  { title: '欠款客户', id: true, onClick: showDebtors },
                ]}
              />
              <Text style={styles.count}>{`共 ${count} 位客户`}</Text>
            </View>
          }
          ListFooterComponent={<Text style={styles.total}>{`${count} 位客户`}</Text>}
        />
        {merging && (
          <MemberSelectModal
            {...people}
            members={toMerge}
            searchData={toMerge}
            modalVisible
            title="合并客户"
            checkMode
            search={(pyNameCont) => search({ pyNameCont })}
            onSubmit={merge}
            onCancel={endMerge}
          />
        )}
        <LoadingOverlay loading={covered && customers.loading} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  listHeader: { height: 55, paddingRight: 30, flexDirection: 'row', alignItems: 'center' },
  count: { ...Texts.note, marginLeft: 'auto' },
  total: { ...Texts.note, padding: 20, textAlign: 'center' },
});
