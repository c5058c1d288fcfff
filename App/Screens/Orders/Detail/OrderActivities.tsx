/*
 * Shows an order's history as a timeline that takes comments, once `fetchOrderActivities` has
 * answered. The order that comments are filed under comes from the caller, not from that answer.
 */
import { MissingRecord } from '@/Components/MissingRecord';
import { props, withData } from '@/Data/withData';
import { ActivityTimelineWithComment } from '@/Forms/records/ActivityTimelineWithComment';
import { fetchOrderActivities } from '../queries';
import type { OrderPart } from './orderRecordLists';

/** What has happened to the order, and what was said about it. */
export const OrderActivities = withData(
  [fetchOrderActivities, props<Pick<OrderPart, 'order' | 'withoutAction'>>()],
  function OrderActivities({ orderActivities, order, withoutAction }) {
    // The whole query is handed on, not just the lack of an order.
    if (!orderActivities.order) return <MissingRecord query={orderActivities} />;
    return (
      <ActivityTimelineWithComment
        timeline={orderActivities.order.activities}
        id={order.id}
        commentableType="Order"
        hideAddComment={withoutAction}
      />
    );
  },
);
