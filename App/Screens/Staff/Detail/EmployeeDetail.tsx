/*
 * Shows one staff member: a head with who they are, and below it swipeable tabs for performance,
 * customers, activities and repayments. `withData` hands the component four queries. The employee
 * record decides between the full page and `MissingRecord` and brings the repayments with it,
 * while customers and activities are paged by queries of their own. The menu in the nav bar leads
 * to the form for leaving and to the one for editing, and editing reads the record again before
 * its form opens.
 */
import { View } from 'react-native';
import { PaginatedList, type PaginatedListProps } from '@/Components/Lists/PaginatedList';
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
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { counted } from '@/Utilities/texts';
import { RepayPayableCard } from '../../Payables/RepayPayableCard';
import { ActivityCard } from '../../Todos/ActivityCard';
import { fetchActivities } from '../../Todos/activityQueries';
import { fetchCustomersByEmployeeId, fetchEmployeeById } from '../queries';
import { CustomerSalesCard } from './CustomerSalesCard';
import { EmployeeHead } from './EmployeeHead';
import { figures } from './figures';
import { Performance } from './Performance';

/**
 * The draw functions stand outside the component because they need nothing from it, and so stay
 * the same function from one render to the next.
 */
const drawCustomer = (customer: CustomersQuery['customers']['nodes'][number]) => (
  <CustomerSalesCard customer={customer} />
);
const drawActivity = (activity: ActivityFragment) => <ActivityCard item={activity} />;
const drawRepayment = (payable: RepayPayableFragment) => <RepayPayableCard data={payable} />;

/** A tab with a list, whose name and length stand above it, too. */
function listTab<Row extends { id: string }>(
  id: string,
  name: string,
  count: number | undefined,
  list: PaginatedListProps<Row>,
) {
  // One text serves as the tab's name and as the heading inside its page, so the two can't drift
  // apart.
  const title = counted(name, count);
  // A count of 0 and one that is still unknown both leave the heading out.
  const header = count ? <SectionTitle>{title}</SectionTitle> : null;
  return { id, title, page: <PaginatedList {...list} ListHeaderComponent={header} /> };
}

/** A staff member: what they did, whom they look after, what they laid out. */
export const EmployeeDetail = withData(
  [fetchEmployeeById, fetchCustomersByEmployeeId, fetchActivities, fetchCurrentStaffWithRole],
  function EmployeeDetail(data) {
    const { employee: query, customers, activities, currentStaffWithRole } = data;
    const { employee } = query;
    const { viewer } = currentStaffWithRole;
    const lookUp = useLookup();

    // The form saves the role, too: from an old record it would take back one that was given since.
    const edit = sends('createEmployee', () =>
      lookUp(async () => {
        // This `employee` hides the outer one, so the form gets the record just read and not the
        // one on screen. If there is none any more, the callback gives `false` and no form is
        // opened.
        const { employee } = await query.refetch();
        return !!employee && opens('CreateEmployee', { employee });
      }),
    );
    // The `employee!` below holds because the menu is rendered only for a loaded employee without
    // `leftAt`.
    const actions = [
      {
        label: '标记离职',
        onPress: opens('UpdateEmployeeLeft', () => ({ employee: employee! })),
      },
      { label: '编辑员工', onPress: edit },
    ];

    // Takes the payables as a parameter because it is called only where `employee` is known to
    // exist, which spares it a null check.
    const drawTabs = (payables: readonly RepayPayableFragment[]) => {
      // Counts the kinds of work, not results: `figures` has four keys, so the tab reads "业绩统计 ( 4
      // )" for everybody.
      const works = Object.keys(figures).length;
      // The totals come from `pageInfo`, not from the rows loaded so far, and are undefined until
      // there is an answer.
      const customerCount = customers.customers?.pageInfo.totalCount;
      const activityCount = activities.activities?.pageInfo.totalCount;
      const customerRows = { ...pagedRows(customers, 'customers'), renderItem: drawCustomer };
      const activityRows = { ...pagedRows(activities, 'activities'), renderItem: drawActivity };
      // These rows came with the employee and have no query of their own, hence the plain array
      // and `noRefresh`.
      const repayments = { data: payables, noRefresh: true, renderItem: drawRepayment };
      const pages = [
        { id: 'performance', title: `业绩统计 ( ${works} )`, page: <Performance /> },
        seesCustomers(viewer) && listTab('customers', '对接客户', customerCount, customerRows),
        listTab('activities', '个人动态', activityCount, activityRows),
        listTab('payables', '报销记录', payables.length, repayments),
      ];
      // For a viewer who may not see customers, that entry is a falsy value instead of a tab;
      // dropping it leaves three tabs.
      return <SwipeTabs pages={pages.filter((page) => !!page)} />;
    };

    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title={employee?.name ?? ''}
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
