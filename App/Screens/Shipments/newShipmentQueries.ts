import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// How shipments are made.

export const createShipment = mutation(
  graphql(`
    mutation createShipment($input: CreateShipmentInput!) {
      createShipment(input: $input) { shipment { id } error { ...error } }
    }
  `),
);

/** The answer names no shipment that a message could stand beside: whatever it says, the shipment is taken for made. */
export const createShipmentFromOrder = mutation(
  graphql(`
    mutation createShipmentFromOrder($input: CreateShipmentFromOrderInput!) {
      createShipmentFromOrder(input: $input) { notice: error { ...error } }
    }
  `),
);

/** Ships what production plans have made. */
export const batchCreateShipments2 = mutation(
  graphql(`
    mutation batchCreateShipments2($input: BatchCreateShipments2Input!) {
      batchCreateShipments2(input: $input) { shipments { id } error { ...error } }
    }
  `),
);

export const createLogisticsCompany = mutation(
  graphql(`
    mutation createLogisticsCompany($input: CreateLogisticsCompanyInput!) {
      createLogisticsCompany(input: $input) { logisticsCompany { id name } }
    }
  `),
);
