/*
 * Draws the detail screen of a reception that is still on its way. The fetched query goes to the
 * frame, which calls back for the card of each line, its comparison and the foot. No state is kept
 * here.
 */
import { Button } from '@/Components/Button';
import type { ReceptionFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { opens } from '@/Store/navigation';
import { fetchReception } from '../queries';
import { GoodQuantityComparisonCard } from './GoodQuantityComparisonCard';
import { ReceptionFrame } from './ReceptionFrame';
import { ShippedReceptionItemCard } from './ShippedReceptionItemCard';

/** Goods on their way: what was sent, until somebody signs for them. */
export const DeliveryDetail = withData([fetchReception], function DeliveryDetail({ reception, route }) {
  // Builds the press handler for one delivery; `from` carries the key of this screen's route.
  const sign = (delivery: ReceptionFragment) =>
    opens('CreateIncomingOrderShippedProductEdit', { reception: delivery, from: route.key });
  return (
    <ReceptionFrame
      query={reception}
      drawItem={(item, actions) => <ShippedReceptionItemCard data={item} {...actions} />}
      drawComparison={(item) => <GoodQuantityComparisonCard data={item} />}
      // Signed for again, what had come would be overwritten.
      foot={(delivery) =>
        delivery.status === 'delivering' && <Button title="签收" onPress={sign(delivery)} />
      }
    />
  );
});
