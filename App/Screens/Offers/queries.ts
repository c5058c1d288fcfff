import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/** All offers, or those of the customer whom the screen or its route names. */
export const fetchOffers = query({
  property: 'offers',
  document: graphql(`
    query offers(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $statuses: [OfferStatus!], $numberCont: String, $customerId: ID,
      $creatorId: ID, $shipmentId: ID, $productNameCont: String, $colorCodeCont: String, $patternColorCodeCont: String,
      $startDate: Date, $endDate: Date
    ) {
      offers(
        page: $page, perPage: $perPage, orderBy: $orderBy, statuses: $statuses, numberCont: $numberCont,
        customerId: $customerId, creatorId: $creatorId, shipmentId: $shipmentId, productNameCont: $productNameCont,
        colorCodeCont: $colorCodeCont, patternColorCodeCont: $patternColorCodeCont, startDate: $startDate,
        endDate: $endDate
      ) {
        nodes { ...offerCard }
        pageInfo { ...pageInfo }
        readyToShipStatusCount shippedStatusCount receivedStatusCount
      }
    }
  `),
  variables: ({ route, props }) => {
    const { customerId } = { ...route.params?.defaultFilterValue, ...props } as { customerId?: string };
    const statuses = customerId ? undefined : ['ready_to_ship' as const];
    return { page: 1, perPage: 10, orderBy: newestFirst, customerId, statuses };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'offers',
});

export const deleteOffer = mutation(
  graphql(`mutation deleteOffer($input: IdInput!) { deleteOffer(input: $input) { success } }`),
);
