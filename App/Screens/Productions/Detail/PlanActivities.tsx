/*
 * Loads a plan's activities and shows them as a timeline with comments, which are attached to the
 * plan given as a prop.
 */
import { MissingRecord } from '@/Components/MissingRecord';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { ActivityTimelineWithComment } from '@/Forms/records/ActivityTimelineWithComment';
import { fetchProductionActivities } from './queries';

type Props = { plan: ProductionFragment };

/** What has happened to the plan, and what was said about it. */
export const PlanActivities = withData(
  [fetchProductionActivities, props<Props>()],
  function PlanActivities({ productionActivities: query, plan }) {
    // Without a record, the query itself is handed over, so MissingRecord can tell from its state
    // what to show.
    if (!query.production) return <MissingRecord query={query} />;
    return (
      <ActivityTimelineWithComment
        timeline={query.production.activities}
        id={plan.id}
        commentableType="Production"
      />
    );
  },
);
