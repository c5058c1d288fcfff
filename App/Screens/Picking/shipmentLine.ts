import type {
  PickedForShipmentItemQuery,
  PickedForTransferShipmentItemQuery,
} from '@/Data/generated/graphql';
import { quantityText } from '@/Utilities/rollQuantities';

type OfShipment = NonNullable<PickedForShipmentItemQuery['line']>;
type OfTransfer = NonNullable<PickedForTransferShipmentItemQuery['line']>;

/** A line of a shipment, as the screens that pick for it show it. What a transfer doesn't have may be missing. */
export type ShipmentLine = Omit<OfTransfer, 'balanceQuantity'> &
  Partial<Pick<OfTransfer, 'balanceQuantity'> & Omit<OfShipment, 'shipment'>> & {
    shipment: OfTransfer['shipment'] & Partial<OfShipment['shipment']>;
  };

/** How much of it is picked. */
export const allocatedText = (line: ShipmentLine) =>
  line.allocatedQuantityWithUnit ??
  quantityText(line.balanceQuantity ?? line.allocatedQuantity, line.quantityUnitLabel);
