import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Samples that were made, for those who pay for them.

/** The tasks for which samples were made, to choose one. */
export const fetchStrikeOffsIndex = query({
  property: 'strikeOffsIndex',
  document: graphql(`
    query strikeOffsIndex($page: Int, $perPage: Int, $orderBy: StrikeOffOrder, $numberCont: String) {
      strikeOffs(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'strikeOffs',
  start: 'onDemand',
});

/** What is payable for the samples of a task by now. */
export const fetchSamplesNow = query({
  property: 'samplesNow',
  document: graphql(`
    query samplesNow($strikeOffId: ID!) {
      samples(strikeOffId: $strikeOffId, perPage: 100) {
        nodes { id actualQuantity actualPrice colorTag colorTagLabel { ...label } }
      }
    }
  `),
  start: 'onDemand',
});

export const batchUpdateSampleActualPrice = mutation('batchUpdateSampleActualPrice');
