import { ActivityTimelineWithComment } from '@/Forms/records/ActivityTimelineWithComment';
import type { Props } from './CustomerDetailTabs';

/** What has happened with the customer, and what was said about it. */
export const CustomerActivities = ({ customer, customerRefetch, isAuditing }: Props) => (
  <ActivityTimelineWithComment
    timeline={customer.activities}
    id={customer.id}
    commentableType="Customer"
    onRefetch={customerRefetch}
    hideAddComment={isAuditing}
  />
);
