/*
 * Lists the staff grouped by initial, under a header that filters and leads to the form for a new
 * member. What is chosen in the header goes out as variables of `employeesGrouped`, and
 * `groupedPeople` turns the answer into what the list needs, including its loading and error
 * state. The list is asked for again when the screen opens. Only a viewer with the root role can
 * go on from a row to the member's page.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DirectoryHeader } from '@/Components/Filters/DirectoryHeader';
import { type FilterVariables, noFilters } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { DirectoryRow } from '@/Components/Members/DirectoryRow';
import { MemberList } from '@/Components/Members/MemberList';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { EmployeesGroupedQueryVariables } from '@/Data/generated/graphql';
import { hasRole } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { departmentFilter, type ListFilters, textFilter, useFilters } from '@/Forms/listFilters';
import { groupedPeople } from '@/Forms/queryOptions';
import { opens } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { employeesGrouped } from './queries';

/**
 * Each filter is tied to a variable of the grouped query, so these names have to match the ones in
 * the query.
 */
const staffFilters: ListFilters<EmployeesGroupedQueryVariables> = [
  textFilter('员工', 'pyNameCont', { placeholder: '员工名' }),
  departmentFilter('departmentId'),
];

/** Everybody who works here, by initial. */
export const EmployeeList = withData(
  [employeesGrouped, fetchCurrentStaffWithRole],
  function EmployeeList({ employeesGrouped: staff, currentStaffWithRole, navigation }) {
    // The header keeps its own record of what was chosen, which can be cleared only through this
    // ref.
    const header = useRef<FilterBarRef>(null);
    const filters = useFilters(staffFilters);
    const people = groupedPeople(staff, 'employeesGrouped');
    const refetch = useNewest(() => staff.refetch());
    // The empty list of dependencies makes this run once, on opening. `void` matters: an effect
    // may return only a cleanup function, and `refetch` would hand it something else.
    useEffect(() => void refetch(), []);
    /** One filter at a time: it takes the place of the one before. */
    const filter = (chosen: FilterVariables) => void staff.refetch({ ...noFilters(filters), ...chosen });
    // Clears both places where a filter lives. Without the first step the header would go on
    // showing a filter that the list no longer has; without the second the list would stay
    // filtered. The form for a new member gets this as its callback, too, so that a filter left
    // over can't hide the newcomer.
    const clearFilters = useNewest(() => {
      header.current?.clearFilterState();
      filter({});
    });

    // For everybody else the rows get no `onPress` and lead nowhere.
    const leads = hasRole(currentStaffWithRole.viewer, 'root');
    return (
      <View style={styles.page}>
        <DirectoryHeader
          ref={header}
          filterHeaderConfig={filters}
          onChange={filter}
          clearFilter={clearFilters}
          create={{
            label: '新建员工',
            onPress: opens('CreateEmployee', { callback: clearFilters }),
          }}
        />
        <MemberList
          noSearchBar
          members={people.members}
          isFetching={people.isFetching}
          error={people.error}
          onRetry={refetch}
          cell={({ item, index }) => (
            <DirectoryRow
              member={item}
              phone={item.mobile}
              height={71}
              first={index === 0}
              onPress={leads ? () => navigation.navigate('EmployeeDetail', { id: item.id }) : undefined}
            >
              <Text numberOfLines={1} style={styles.role}>
                {`${item.department_name ?? ''} - ${item.role_name ?? ''}`}
              </Text>
            </DirectoryRow>
          )}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  role: Texts.note,
});
