import { ScrollView, StyleSheet } from 'react-native';
import { CommentTimeline } from '@/Components/Display/CommentTimeline';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { MissingRecord } from '@/Components/MissingRecord';
import type { OrderFragment } from '@/Data/generated/graphql';
import { useFollowing } from '@/Data/useFollowing';
import { props, withData } from '@/Data/withData';
import { fetchOrderActivities } from '../queries';

/** What has happened to the order, and what was said about it. */
export const OrderActivities = withData(
  [fetchOrderActivities, props<{ of: OrderFragment }>()],
  function OrderActivities({ orderActivities, of }) {
    const { order } = orderActivities;
    useFollowing(of, orderActivities);
    if (!order) return <MissingRecord query={orderActivities} />;
    if (!order.activities.length) return <ListEmptyView />;
    return (
      <ScrollView contentContainerStyle={styles.page}>
        <CommentTimeline timeline={order.activities} />
      </ScrollView>
    );
  },
);

// The timeline fills the page, however short it is.
const styles = StyleSheet.create({ page: { flexGrow: 1 } });
