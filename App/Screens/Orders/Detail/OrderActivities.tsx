import { ScrollView } from 'react-native';
import { CommentTimeline } from '@/Components/Display/CommentTimeline';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { MissingRecord } from '@/Components/MissingRecord';
import { withData } from '@/Data/withData';
import { fetchOrderActivities } from '../queries';

export const OrderActivities = withData(
  [fetchOrderActivities],
  function OrderActivities({ orderActivities }) {
    const { order } = orderActivities;
    if (!order) return <MissingRecord query={orderActivities} />;
    if (!order.activities.length) return <ListEmptyView />;
    return (
      <ScrollView>
        <CommentTimeline timeline={order.activities} />
      </ScrollView>
    );
  },
);
