/*
 * Holds the queries and mutations of the offer screens. Each query derives its variables from the
 * route or the props, where it needs any, and withData hands the results to a screen under the
 * names of these constants or their operations. The list is read page by page, and with
 * cache-and-network it shows what is cached while asking the server again.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/** All offers, or those of the customer whom the screen or its route names. */
export const fetchOffers = query({
  document: graphql(`
    query offers {
      offers @narrowed {
        nodes { ...offerCard }
        pageInfo { ...pageInfo }
        readyToShipStatusCount shippedStatusCount receivedStatusCount
      }
    }
  `),
  variables: ({ route, props }) => {
    // Props are spread last, so a customer given by the screen replaces the one in the route's
    // default filter.
    const { customerId } = { ...route.params?.defaultFilterValue, ...props } as { customerId?: string };
    // The list of a single customer covers all statuses. Without a customer it begins with the
    // offers still to be shipped, as the first tab of the list does.
    const statuses = customerId ? undefined : ('ready_to_ship' as const);
    return { page: 1, perPage: 10, orderBy: newestFirst, customerId, statuses };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'offers',
});

export const deleteOffer = mutation('deleteOffer');

/** The offer that the route names, as `data` or beside one of its lines. */
export const fetchOffer = query({
  document: graphql(`
    query offer($id: ID!) {
      offer(id: $id) {
        id number offerType customerName free freight note exchangeRate createdAt
        receiverName receiverMobile addressText
        statusLabel { ...label }
        freightPayMethod
        freightPayMethodLabel { ...label }
        currencyUnitLabel { ...label }
        customer { ...customerOption }
        creator { id name }
        images { ...attachmentSimple }
        availableImages { ...attachmentSimple }
        quantitySummary { ...quantitySummary }
        orders { id orderNumber }
        shipments { id number }
        optionalInputs { ...optionalInput }
        items { ...offerItem }
      }
    }
  `),
  variables: ({ route }) => {
    // An explicit offerId has to come first: where a route carries a line as its data, data.id is
    // the line's id and not the offer's. From a card there is just data, the offer itself.
    const { offerId, data } = (route.params ?? {}) as { offerId?: string; data?: { id: string } };
    return { id: offerId ?? data?.id };
  },
});

/** Texts that the company asks for with each line of an offer. */
export const offerCustomAttrs = query({
  document: graphql(`
    query offerCustomAttrs { customAttrs(attachableType: Offer) { nodes { id name placeholder } } }
  `),
  fetchPolicy: 'cache-and-network',
});

/** The fields that the company has added to offers. */
export const fetchOfferOptionalColumns = query({
  document: graphql(`
    query offerOptionalColumns { optionalColumns(attachableType: Offer) { ...optionalColumn } }
  `),
  fetchPolicy: 'cache-and-network',
});

/**
 * The id is selected so that the new offer can be opened after saving.
 */
export const createOffer = mutation('createOffer', 'offer { id }');

export const updateOffer = mutation('updateOffer');

export const updateOfferItem = mutation('updateOfferItem');

export const deleteOfferItem = mutation('deleteOfferItem');

export const batchDeleteOffers = mutation('batchDeleteOffers');
