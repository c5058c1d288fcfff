import { useEffect } from 'react';
import { RoundButton } from '@/Components/RoundButton';
import type { ReceptionFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { currentRoute, leave, navigate, paramsOf, replace } from '@/Store/navigation';
import { receptionRoute } from '@/Utilities/routes';
import { fetchReception } from '../queries';
import { GoodQuantityComparisonCard } from './GoodQuantityComparisonCard';
import { ReceptionFrame } from './ReceptionFrame';
import { ShippedReceptionItemCard } from './ShippedReceptionItemCard';
import { useReceptionChange } from './useReceptionChange';

/** Goods on their way: what was sent, until somebody signs for them. */
export const DeliveryDetail = withData([fetchReception], function DeliveryDetail({ reception, route }) {
  const change = useReceptionChange(reception, route);
  const status = reception.reception?.status;
  useEffect(() => {
    if (!status || status === 'delivering') return;
    // It was signed for: here no rolls could be entered.
    change.tellLater();
    const arrived = receptionRoute(status);
    // Whoever signed here has it above this one.
    if (currentRoute()?.name === arrived) leave(route.key);
    else replace(route.key, arrived, paramsOf<'IncomingStorageShippedDetail'>(route));
  }, [status]);
  const sign = (delivery: ReceptionFragment) =>
    navigate('CreateIncomingOrderShippedProductEdit', { reception: delivery, update: change.onRefetch });
  return (
    <ReceptionFrame
      {...change}
      query={reception}
      drawItem={(item, actions) => (
        <ShippedReceptionItemCard data={item} refetch={change.onRefetch} {...actions} />
      )}
      drawComparison={(item) => <GoodQuantityComparisonCard data={item} />}
      // Signed for again, what had come would be overwritten.
      foot={(delivery) =>
        delivery.status === 'delivering' && <RoundButton title="签收" onPress={() => sign(delivery)} />
      }
    />
  );
});
