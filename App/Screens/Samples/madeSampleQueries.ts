import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Samples that were made, for those who pay for them.

/** To choose one of them: those of a factory where the form names it. */
export const fetchStrikeOffSampleCodes = query({
  property: 'samplesCode',
  document: graphql(`
    query sampleCodes($page: Int, $perPage: Int, $orderBy: OrderBy, $factoryId: ID, $numberCont: String) {
      samples(page: $page, perPage: $perPage, orderBy: $orderBy, factoryId: $factoryId, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ props: { formParams } }) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    factoryId: formParams?.receiverId as string | undefined,
  }),
  fetchPolicy: 'network-only',
  pages: 'samples',
  start: 'onDemand',
});

/** The tasks for which they were made, to choose one. */
export const fetchStrikeOffsIndex = query({
  property: 'strikeOffsIndex',
  document: graphql(`
    query strikeOffsIndex($page: Int, $perPage: Int, $orderBy: OrderBy, $numberCont: String) {
      strikeOffs(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'strikeOffs',
  start: 'onDemand',
});

export const fetchStrikeOffSamplesForProcessCosts = query({
  property: 'samples',
  document: graphql(`
    query samplesForProcessCosts(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $startDate: Date, $endDate: Date, $factoryId: ID,
      $customerId: ID, $strikeOffId: ID, $codeCont: String, $colorTag: ColorTag, $productNameCont: String,
      $colorCodeCont: String, $patternColorCodeCont: String, $factoryPatternColorCodeCont: String,
      $rawClothNameCont: String
    ) {
      samples(
        page: $page, perPage: $perPage, orderBy: $orderBy, startDate: $startDate, endDate: $endDate,
        factoryId: $factoryId, customerId: $customerId, strikeOffId: $strikeOffId, codeCont: $codeCont,
        colorTag: $colorTag, productNameCont: $productNameCont, colorCodeCont: $colorCodeCont,
        patternColorCodeCont: $patternColorCodeCont, factoryPatternColorCodeCont: $factoryPatternColorCodeCont,
        rawClothNameCont: $rawClothNameCont
      ) {
        nodes {
          id code quantity price sumPrice actualQuantity actualPrice actualSumPrice createdAt factoryPatternCode
          colorTag
          colorTagLabel { ...label }
          creator { id name }
          factory { id name }
          productVariant { id name title variantCode }
          strikeOff {
            id number
            customer { id name }
            producers { id name }
            images { ...attachmentSimple }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'samples',
});

export const batchUpdateSampleActualPrice = mutation(
  graphql(`
    mutation batchUpdateSampleActualPrice($input: ActualPriceInput!) {
      batchUpdateSampleActualPrice(input: $input) { success }
    }
  `),
);
