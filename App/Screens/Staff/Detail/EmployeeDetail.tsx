import { StyleSheet, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { ActivityFragment, CustomersQuery, RepayPayableFragment } from '@/Data/generated/graphql';
import { seesCustomers } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { SectionTitle } from '@/Scanning/SectionTitle';
import { screen } from '@/Theme/screenParts';
import { fetchCustomersByEmployeeId } from '../../Customers/queries';
import { RepayPayableCard } from '../../Payables/RepayPayableCard';
import { ActivityCard } from '../../Todos/ActivityCard';
import { fetchActivities } from '../../Todos/activityQueries';
import { fetchEmployeeById } from '../queries';
import { CustomerSalesCard } from './CustomerSalesCard';
import { EmployeeHead } from './EmployeeHead';
import { figures } from './figures';
import { Performance } from './Performance';

const drawCustomer = (customer: CustomersQuery['customers']['nodes'][number]) => (
  <CustomerSalesCard customer={customer} />
);
const drawActivity = (activity: ActivityFragment) => <ActivityCard item={activity} />;
const drawRepayment = (payable: RepayPayableFragment) => <RepayPayableCard data={payable} />;

const listTitle = (title: string, count: number) => (count > 0 ? <SectionTitle>{title}</SectionTitle> : null);

/** A staff member: what they did, whom they look after, what they laid out. */
export const EmployeeDetail = withData(
  [fetchEmployeeById, fetchCustomersByEmployeeId, fetchActivities, fetchCurrentStaffWithRole],
  function EmployeeDetail(data) {
    const { employee: query, customers, activities, currentStaffWithRole, navigation, route } = data;
    const { employee } = query;
    const lookUp = useLookup();

    /** Also the list that this was opened from. */
    const refetch = () => {
      void query.refetch();
      route.params?.refetch?.();
    };
    // The form saves the role, too: from an old record it would take back one that was given since.
    const edit = () =>
      lookUp(async () => {
        const { employee } = await query.refetch();
        return !!employee && (() => navigation.navigate('CreateEmployee', { employee, refetch }));
      });
    const actions = [
      { label: '标记离职', onPress: () => navigation.navigate('UpdateEmployeeLeft', { employee, refetch }) },
      { label: '编辑员工', onPress: edit },
    ];

    const drawTabs = (payables: readonly RepayPayableFragment[]) => {
      const customerCount = customers.customers?.pageInfo.totalCount ?? 0;
      const activityCount = activities.activities?.pageInfo.totalCount ?? 0;
      const titles = {
        customers: `对接客户 ( ${customerCount} )`,
        activities: `个人动态 ( ${activityCount} )`,
        payables: `报销记录 ( ${payables.length} )`,
      };
      const customerPage = {
        id: 'customers',
        title: titles.customers,
        page: (
          <PaginatedList
            {...pagedRows(customers, 'customers')}
            itemKey="id"
            renderItem={drawCustomer}
            ListHeaderComponent={listTitle(titles.customers, customerCount)}
          />
        ),
      };
      return (
        <SwipeTabs
          pages={[
            {
              id: 'performance',
              title: `业绩统计 ( ${Object.keys(figures).length} )`,
              page: <Performance />,
            },
            ...(seesCustomers(currentStaffWithRole.viewer) ? [customerPage] : []),
            {
              id: 'activities',
              title: titles.activities,
              page: (
                <PaginatedList
                  {...pagedRows(activities, 'activities')}
                  itemKey="id"
                  renderItem={drawActivity}
                  ListHeaderComponent={listTitle(titles.activities, activityCount)}
                />
              ),
            },
            {
              id: 'payables',
              title: titles.payables,
              page: (
                <PaginatedList
                  data={payables}
                  noRefresh
                  itemKey="id"
                  renderItem={drawRepayment}
                  ListHeaderComponent={listTitle(titles.payables, payables.length)}
                />
              ),
            },
          ]}
        />
      );
    };

    return (
      <View style={styles.page}>
        <NavBar
          title={employee?.name ?? ''}
          leftClick={navigation.goBack}
          rightElement={employee && !employee.leftAt && <PopoverMenu data={actions} />}
        />
        {employee ? (
          <>
            <EmployeeHead employee={employee} />
            {drawTabs(employee.repayPayables)}
          </>
        ) : (
          <MissingRecord query={query} />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: screen,
});
