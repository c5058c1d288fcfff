/*
 * Lists the activities of the company under a header of filters. useNarrowedList joins the two:
 * list.bar feeds the header, where a filter is chosen, and list.rows feeds the list with what the
 * narrowed query gives. A role that is denied 'Timeline' gets a plain bar and NoAccess instead,
 * and without a viewer a MissingRecord takes the place of the rows.
 */
import { View } from 'react-native';
import { FilterHeaderWithSections } from '@/Components/Filters/FilterHeaderWithSections';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { NoAccess } from '@/Components/NoAccess';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import type { ActivitiesQueryVariables, ActivityFragment } from '@/Data/generated/graphql';
import { isDenied } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { departmentFilter, enumFilter, type ListFilters, staffFilter, useFilters } from '@/Forms/listFilters';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { ActivityCard } from '../ActivityCard';
import { activityTrackableTypes, fetchActivities } from '../activityQueries';

/**
 * Each entry names the query variables it fills. The date range fills two, startDate and endDate;
 * the others fill one each.
 */
const activityFilters: ListFilters<ActivitiesQueryVariables> = [
  staffFilter('employeeId', { dropDownTitle: '员工' }),
  departmentFilter('departmentId'),
  { dropDownTitle: '时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  enumFilter(activityTrackableTypes, 'trackableType', '类型'),
];

/**
 * Stands outside the component, so the list gets the same function at each render.
 */
const drawActivity = (activity: ActivityFragment) => <ActivityCard item={activity} />;

/** What everybody in the company has been doing. A filter takes the place of the one before. */
export const ActivityFeed = withData(
  [fetchActivities, fetchCurrentStaffWithMenu],
  function ActivityFeed({ activities, currentStaffWithMenu: staff, navigation }) {
    // Starts from an empty state, so the first query is not narrowed.
    const list = useNarrowedList(activities, 'activities', {});
    const filters = useFilters(activityFilters);
    // Comes after the hooks, because React needs them called in the same order at each render; a
    // return above them would break that.
    if (isDenied(staff.viewer, 'Timeline')) {
      return (
        <View style={FormScreenStyles.container}>
          <NavBar title="实时动态" />
          <NoAccess />
        </View>
      );
    }
    return (
      <View style={FormScreenStyles.container}>
        <FilterHeaderWithSections
          {...list.bar}
          onLeftIconClick={navigation.goBack}
          filterHeaderConfig={filters}
          bottomPaddingLeft={15}
        />
        {staff.viewer ? (
          <PaginatedList {...list.rows} renderItem={drawActivity} />
        ) : (
          <MissingRecord query={staff} />
        )}
      </View>
    );
  },
);
