import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** Which of these variants there still are. */
export const fetchStandingVariants = query({
  property: 'standingVariants',
  document: graphql(`
    query standingVariants($skuIds: [ID!], $perPage: Int) {
      productVariants(skuIds: $skuIds, perPage: $perPage) { nodes { id } }
    }
  `),
  start: 'onDemand',
});

/** How much can be cut off for samples. */
export const fetchSampleStock = query({
  property: 'sampleStock',
  document: graphql(`
    query sampleStock($skuIds: [ID!], $perPage: Int) {
      productVariants(skuIds: $skuIds, perPage: $perPage) {
        nodes {
          id
          sampleQuantitiesInStockDetail { totalUnifieldQuantitySummary { arrayData { type value } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});
