/*
 * Chooses the footer of a shipment by its status and fills it with the buttons that lead on from
 * there. Most steps send an action name through one shared status mutation, while confirming the
 * shipment opens the shipping form instead. From allocate_finished to delivered the documents
 * button stands beside them.
 */
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { useData } from '@/Data/withData';
import { sends } from '@/Store/press';
import { updateShipmentStatus } from '../changeQueries';
import { openBatchPicking } from './openings';
import { ShipmentDocuments } from './ShipmentDocuments';
import type { OpenShipment } from './shownShipment';
import { useLeaving } from './useLeaving';
import { useStepButtons } from './useStepButtons';

/** The way of a shipment: what leads on from where it stands. */
export function ShipmentSteps(open: OpenShipment) {
  const { shipment, linesNow, sight, routeKey } = open;
  const { updateShipmentStatus: by } = useData([updateShipmentStatus], {});
  const button = useStepButtons({
    lines: open.items,
    linesNow,
    sight,
    routeKey,
    record: `出仓单 ${shipment.number}`,
    shown: open.shownNow,
    by,
    // The button's action name goes straight to the server, so the names used below must be ones
    // the mutation knows.
    send: (action) => by({ variables: { input: { id: shipment.id, action } } }),
  });
  const { openShipping } = useLeaving(open);
  const documents = <ShipmentDocuments shipment={shipment} seesBill={sight.seesBill} />;

  // One entry for each status. All are created on every render, but React mounts just the one
  // returned. The press handler of the confirm button stands after the spread of `sight.turn`, so
  // it wins over one from there.
  const bars = {
    pending: (
      <ScreenFooter>
        {button('refuse')}
        {button('approve')}
      </ScreenFooter>
    ),
    picking: (
      <ScreenFooter>
        <Button
          title="批量配货"
          look="ghost"
          onPress={sends('getBatchClothOutOfStock', () => openBatchPicking(open))}
        />
        {button('allocate_finish')}
      </ScreenFooter>
    ),
    allocate_finished: (
      <ScreenFooter>
        {documents}
        {button('approve_ship')}
      </ScreenFooter>
    ),
    ready_to_ship: (
      <ScreenFooter>
        {documents}
        <Button title="确认发货" {...sight.turn('ship')} onPress={sends('shipShipment', openShipping)} />
      </ScreenFooter>
    ),
    shipped: (
      <ScreenFooter>
        {documents}
        {button('receive')}
      </ScreenFooter>
    ),
    delivered: documents && <ScreenFooter>{documents}</ScreenFooter>,
    rejected: null,
  };
  // A rejected shipment gives null and so has no footer.
  return bars[shipment.status];
}
