import type {
  PickedForShipmentItemQuery,
  PickedForTransferShipmentItemQuery,
} from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';

type OfShipment = NonNullable<PickedForShipmentItemQuery['line']>;
type OfTransfer = NonNullable<PickedForTransferShipmentItemQuery['line']>;

/** A line of a shipment, as the screens that pick for it show it. What a transfer doesn't have may be missing. */
export type ShipmentLine = Omit<OfTransfer, 'balanceQuantity'> &
  Partial<Pick<OfTransfer, 'balanceQuantity'> & Omit<OfShipment, 'shipment'>> & {
    shipment: OfTransfer['shipment'] & Partial<OfShipment['shipment']>;
  };

/** How much of it is picked. */
export const allocatedText = (line: ShipmentLine) =>
  line.allocatedQuantityWithUnit ?? figure(line, 'quantity', line.balanceQuantity ?? line.allocatedQuantity);

/** How many rolls are wanted, where that is known: " / 7". */
export const wantedRolls = (
  { expectedBatchCount: count }: Pick<ShipmentLine, 'expectedBatchCount'>,
  slash: string,
) => (count ? `${slash}${count}` : '');
