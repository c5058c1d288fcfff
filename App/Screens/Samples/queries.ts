import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/** Finished samples, for the orders that follow them. */
export const strikeOffGrouped = query({
  property: 'strikeOffs',
  document: graphql(`
    query strikeOffGrouped(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $status: StrikeOffStatus, $numberCont: String
    ) {
      strikeOffs(page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, numberCont: $numberCont) {
        nodes {
          id number
          customer { ...customerOption }
          item { id quantity quantityUnitLabel { ...label } productVariant { ...productVariant } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst, status: 'finished' as const }),
  fetchPolicy: 'network-only',
  pages: 'strikeOffs',
  start: 'onDemand',
});
