import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst, orderIdOf } from '@/Data/variables';

const purchasesDocument = graphql(`
  query rawClothsReceptions(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $status: RawClothsReceptionStatus,
    $variantCategory: ProductVariantCategory, $orderId: ID, $numberCont: String, $shipperType: ShipperType,
    $shipperId: ID, $receptionType: RawClothsReceptionType, $tagIds: [ID!], $productVariantId: ID,
    $rawClothNameCont: String, $purchasedStartDate: Date, $purchasedEndDate: Date, $startDate: Date, $endDate: Date
  ) {
    rawClothsReceptions(
      page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, variantCategory: $variantCategory,
      orderId: $orderId, numberCont: $numberCont, shipperType: $shipperType, shipperId: $shipperId,
      receptionType: $receptionType, tagIds: $tagIds, productVariantId: $productVariantId,
      rawClothNameCont: $rawClothNameCont, purchasedStartDate: $purchasedStartDate, purchasedEndDate: $purchasedEndDate,
      startDate: $startDate, endDate: $endDate
    ) {
      nodes { ...purchaseCard }
      pageInfo { ...pageInfo }
      totalPurchasedLength totalPurchasedWeight totalPurchasedAmount
    }
    rawClothsReceptionsMeta(
      variantCategory: $variantCategory, orderId: $orderId, shipperType: $shipperType, shipperId: $shipperId
    ) { auditingCount purchasedCount arrivedCount rejectedCount }
  }
`);

/** An order's purchases of one category, whatever their status; elsewhere those that the list opens with. */
const purchases = (variantCategory: ProductVariantCategory, elsewhere: object) => (source: Source) => {
  const orderId = orderIdOf(source.route);
  return {
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...(orderId ? { orderId, variantCategory } : elsewhere),
    ...source.route.params?.defaultFilterValue,
  };
};

export const fetchRawClothsReceptionsPurchase = query({
  property: 'rawClothsReceptions',
  document: purchasesDocument,
  variables: purchases('raw', { status: 'auditing', variantCategory: 'finished' }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptions',
});

const ofOrder = <const P extends string>(property: P, variantCategory: ProductVariantCategory) =>
  query({
    property,
    document: purchasesDocument,
    variables: purchases(variantCategory, { status: 'purchased', variantCategory }),
    fetchPolicy: 'cache-and-network',
    pages: 'rawClothsReceptions',
  });

export const fetchFinishedRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'finishedRawClothsReceptionsPurchase',
  'finished',
);
export const fetchIntermediaryRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'intermediaryRawClothsReceptionsPurchase',
  'intermediary',
);
export const fetchMaterialRawClothsReceptionsPurchaseByOrderId = ofOrder(
  'materialRawClothsReceptionsPurchase',
  'material',
);

export const deleteRawClothsReception = mutation({
  property: 'deleteRawClothsReception',
  document: graphql(
    `mutation deleteRawClothsReception($input: IdInput!) { deleteRawClothsReception(input: $input) { success } }`,
  ),
});
