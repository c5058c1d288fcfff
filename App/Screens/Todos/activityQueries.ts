import { enumeration } from '@/Data/enumQueries';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** What was done in the company, the newest first; by one staff member where the route names one. */
export const fetchActivities = query({
  document: graphql(`
    query activities(
      $page: Int, $perPage: Int, $employeeId: ID, $departmentId: ID, $startDate: Date, $endDate: Date,
      $trackableType: ActivityTrackableType
    ) {
      activities(
        page: $page, perPage: $perPage, employeeId: $employeeId, departmentId: $departmentId, startDate: $startDate,
        endDate: $endDate, trackableType: $trackableType
      ) {
        nodes { ...activity }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    employeeId: (route.params?.id ?? null) as string | null,
  }),
  pages: 'activities',
});

export const activityTrackableTypes = enumeration('activityTrackableType', 'ActivityTrackableType');
