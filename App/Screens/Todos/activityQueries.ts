import { enumeration } from '@/Data/enumQueries';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** What was done in the company, the newest first; by one staff member where the route names one. */
export const fetchActivities = query({
  document: graphql(`
    query activities {
      activities @narrowed {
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
