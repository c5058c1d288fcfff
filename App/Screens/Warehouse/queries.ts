import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** All of them. A form starts with the first one, and tells its managers. */
export const fetchWarehouses = query({
  property: 'warehouses',
  document: graphql(`query warehouses { warehouses { id name managers { id name } } }`),
  fetchPolicy: 'network-only',
});

/** With all their places, as a tree for pickers: zones, shelves, positions. */
export const fetchDetailedWarehouses = query({
  property: 'warehouses',
  document: graphql(`
    query detailedWarehouses {
      warehouses {
        id name value: id label: name
        children: zones {
          id value: id label: name
          children: shelves { id value: id label: name children: positions { id value: id label: name } }
        }
      }
    }
  `),
  fetchPolicy: 'cache-and-network',
});

/** The position of a code that was scanned, typed or chosen. */
export const fetchStockPosition = query({
  property: 'stockPosition',
  document: graphql(`query stockPosition($id: ID!) { stockPosition(id: $id) { id stockFullName } }`),
  variables: ({ props }) => ({ id: props.code }),
  fetchPolicy: 'cache-and-network',
});

export const fetchStockPositions = query({
  property: 'stockPositions',
  document: graphql(`
    query stockPositions($page: Int, $perPage: Int, $nameCont: String) {
      stockPositions(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'stockPositions',
  start: 'onDemand',
});
