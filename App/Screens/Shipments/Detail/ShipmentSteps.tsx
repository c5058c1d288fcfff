import { StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { useData } from '@/Data/withData';
import { hasScreen } from '@/Store/navigation';
import { updateShipmentStatus } from '../changeQueries';
import { StepBar, useStepButtons } from '../useStepButtons';
import { openBatchPicking, openShipping } from './openings';
import { ShipmentDocuments } from './ShipmentDocuments';
import type { OpenShipment } from './shownShipment';

/** The way of a shipment: what leads on from where it stands. */
export function ShipmentSteps(open: OpenShipment) {
  const { shipment, items, sight, routeKey, refresh, refetchCaller } = open;
  const { updateShipmentStatus: send } = useData([updateShipmentStatus], {});
  const button = useStepButtons({
    items,
    sight,
    routeKey,
    refresh,
    refetchCaller,
    send: (action) => send({ variables: { input: { id: shipment.id, action } } }),
  });
  const documents = hasScreen('DefaultYardDocument') && (
    <ShipmentDocuments shipment={shipment} seesBill={sight.seesBill} />
  );

  const bars = {
    pending: (
      <>
        {button('refuse')}
        {button('approve')}
      </>
    ),
    picking: (
      <>
        {hasScreen('BatchPickingStorageForShipment') && (
          <Button
            title="批量配货"
            look="ghost"
            onPress={() => openBatchPicking(open)}
            style={styles.button}
          />
        )}
        {button('allocate_finish')}
      </>
    ),
    allocate_finished: (
      <>
        {documents}
        {button('approve_ship')}
      </>
    ),
    ready_to_ship: (
      <>
        {documents}
        <Button
          title="确认发货"
          disabled={!sight.may('ship')}
          onPress={() => openShipping(open)}
          style={styles.button}
        />
      </>
    ),
    shipped: (
      <>
        {documents}
        {button('receive')}
      </>
    ),
    delivered: documents,
    rejected: null,
  };
  const bar = bars[shipment.status];
  return bar && <StepBar>{bar}</StepBar>;
}

const styles = StyleSheet.create({ button: { flex: 1 } });
