/*
 * Holds the requests of the spot order screens: the paged list, the full detail, the yard detail,
 * the rolls on a shipment, and the mutations that pick, release and change. Fragments keep a line
 * or a card the same wherever it is asked for. The two detail queries take their id from the
 * route's `shipmentId`, while the query for the rolls starts on demand.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { permission } from '@/Data/settingQueries';

// Goods that are sold from the yard: a customer asks for so much, and gets it roll by roll.

const ofRoute = ({ route }: Source) => ({ id: route.params?.shipmentId as string | undefined });

/**
 * Both detail queries spread this, so a field added here is loaded by both. Rolls come in two
 * lists, those held for the line beforehand and those allocated without having been held; whoever
 * looks for the rolls of a line has to read both.
 */
export const spotOrderShipmentItemFragment = graphql(`
  fragment spotOrderShipmentItem on SpotOrderShipmentItem {
    id moreOrLess moreOrLessMark
    quantity shippedQuantity pendingQuantityForDemandOrder quantityUnitLabel { ...label }
    expectedBatchCount batchCount allocateFinishedSuggestion
    price demandPrice shippedPrice priceUnitLabel { ...label } currencyUnitLabel { ...label }
    productVariant { id name title variantCode rawCloth { id name } }
    holdBatchClothsFromDemandOrder { ...batchCloth }
    allocatedWithoutDemand { ...batchCloth }
  }
`);

/**
 * Shared by the list and the full detail, so a card and the opened shipment carry the same base
 * fields.
 */
export const spotOrderShipmentCardFragment = graphql(`
  fragment spotOrderShipmentCard on SpotOrderShipment {
    id number status dueAt shippedAt createdAt discardByReject
    totalDemandQuantityWithUnit totalAllocatedQuantityWithUnit totalPendingQuantityWithUnit
    sellers { id name }
  }
`);

/**
 * `pages` names the root field that holds `nodes` and `pageInfo`; the two must be renamed
 * together.
 */
export const fetchSpotOrderShipments = query({
  document: graphql(`
    query spotOrderShipments {
      spotOrderShipments @narrowed {
        nodes { ...spotOrderShipmentCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's default filter is spread last and therefore wins: `{ status: 'shipped' }` replaces
  // 'picking' and leaves the order and page size as they are. Without a filter the spread adds
  // nothing.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: { field: 'DueAt', direction: 'ASC' as const },
    secondOrderBy: { field: 'CreatedAt', direction: 'DESC' as const },
    categories: ['special_demand_order'],
    status: 'picking' as const,
    withDeleted: true,
    ...route.params?.defaultFilterValue,
  }),
  pages: 'spotOrderShipments',
});

/**
 * The alias `shipment` gives the two detail queries the same shape of answer, although they ask
 * for different fields.
 */
export const fetchSpotOrderShipment = query({
  property: 'spotOrderShipment',
  document: graphql(`
    query spotOrderShipment($id: ID!) {
      shipment: spotOrderShipment(id: $id) {
        ...spotOrderShipmentCard
        note expectedBatchCount allocatedBatchCount
        customer { id name }
        contact { id name mobile }
        address { ...address }
        warehouse { id name }
        shipAuditing { id canApprove }
        items { ...spotOrderShipmentItem }
        activities { ...activity }
      }
    }
  `),
  variables: ofRoute,
});

/**
 * Asks for the lines and roll counts without customer, address or activities, which the full
 * detail loads as well.
 */
export const fetchSpotOrderShipmentInYardDetail = query({
  property: 'spotOrderShipmentInYardDetail',
  document: graphql(`
    query spotOrderShipmentInYardDetail($id: ID!) {
      shipment: spotOrderShipment(id: $id) {
        id status expectedBatchCount allocatedBatchCount
        items { ...spotOrderShipmentItem }
      }
    }
  `),
  variables: ofRoute,
});

/** Which rolls are on a shipment at this moment. */
export const fetchRollsOnSpotOrder = query({
  property: 'rollsOnSpotOrder',
  document: graphql(`
    query rollsOnSpotOrder($id: ID!) {
      shipment: spotOrderShipment(id: $id) {
        id
        items {
          id
          holdBatchClothsFromDemandOrder { id code stockStatus productVariant { id } }
          allocatedWithoutDemand { id code stockStatus productVariant { id } }
        }
      }
    }
  `),
  start: 'onDemand',
});

export const spotOrderShipmentPermission = permission('spotOrderShipmentPermission', 'SpotOrderShipment');

/**
 * Given by name alone, whereas `allocateSpotOrderShipment` brings its own document in order to ask
 * back the figures of the line that took the roll.
 */
export const actionSpotOrderShipment = mutation('actionSpotOrderShipment');

/** Picks rolls, each for the line that it suits, and tells how far that has come. */
export const allocateSpotOrderShipment = mutation(
  graphql(`
    mutation allocateSpotOrderShipment($input: BatchClothsAllocateShipmentFromCustomerDemandOrderInput!) {
      batchClothsAllocateShipmentFromCustomerDemandOrder(input: $input) {
        batchCloths {
          ...batchCloth
          productVariant { id }
          yardSaleItem @guess {
            id shippedQuantity pendingQuantityForDemandOrder batchCount allocateFinishedSuggestion shippedPrice
            spotOrderShipment { id allocatedBatchCount }
          }
        }
      }
    }
  `),
  'allocateSpotOrderShipment',
);

/** Takes rolls off whatever shipment they are on. */
export const cancelAllocShipmentFromCustomerDemandOrder = mutation(
  'cancelAllocShipmentFromCustomerDemandOrder',
);

export const updateSpotOrderShipment = mutation('updateSpotOrderShipment');
