import type { PickedForShipmentItemQuery } from '@/Data/generated/graphql';

/** A line of a shipment, as the screens that pick for it show it. */
export type ShipmentLine = NonNullable<PickedForShipmentItemQuery['line']>;
