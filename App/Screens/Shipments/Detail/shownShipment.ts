import type { ShipmentFragment, ShipmentItemFragment } from '@/Data/generated/graphql';
import type { LinkedRolls } from '@/Forms/records/useVoid';
import type { ShipmentSight } from './shipmentSight';

/** The shipment on screen, as the parts of its page share it. */
export type OpenShipment = {
  shipment: ShipmentFragment;
  /** The id of the one on the page by now, which may have turned to the next. */
  shownNow: () => string | undefined;
  items: readonly ShipmentItemFragment[];
  /** Asks the server for its lines anew. */
  linesNow: () => Promise<readonly ShipmentItemFragment[]>;
  sight: ShipmentSight;
  /** The same for its rolls, and what they come to. */
  rollsNow: () => Promise<LinkedRolls>;
  shipmentType?: string;
  routeKey: string;
};
