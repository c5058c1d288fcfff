import { enumeration } from '@/Data/enumQueries';
import type { PayableReceiverType } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { newestFirst } from '@/Data/variables';
import { formatDate } from '@/Utilities/dates';

// Receptions and what they bring; `changeQueries` beside this file changes them.

/** One reception, with how many rolls have come of it and how much these are. */
export const fetchReception = query({
  property: 'reception',
  document: graphql(`
    query reception($id: ID!) {
      reception(id: $id) { ...reception }
      batchClothsMeta(receptionId: $id) { counts }
      batchCloths(receptionId: $id, perPage: 1) { totalBalanceQuantitySummary { format } }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  fetchPolicy: 'network-only',
});

export const fetchReceptions = query({
  property: 'receptions',
  document: graphql(`
    query receptions(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $startDate: Date, $endDate: Date, $status: ReceptionStatus,
      $statuses: [ReceptionStatus!], $arriving: Boolean, $receptionType: ReceptionType,
      $variantCategory: ProductVariantCategory, $numberCont: String, $orderId: ID, $factoryId: ID, $supplierId: ID,
      $warehouseId: ID, $trackerId: ID, $sellerId: ID, $colorTag: ColorTag, $colorCodeCont: String,
      $productNameCont: String, $factoryPatternCodeCont: String, $factoryPatternColorCodeCont: String,
      $rawClothNameCont: String, $aliasNameCont: String
    ) {
      receptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, startDate: $startDate, endDate: $endDate, status: $status,
        statuses: $statuses, arriving: $arriving, receptionType: $receptionType, variantCategory: $variantCategory,
        numberCont: $numberCont, orderId: $orderId, factoryId: $factoryId, supplierId: $supplierId,
        warehouseId: $warehouseId, trackerId: $trackerId, sellerId: $sellerId, colorTag: $colorTag,
        colorCodeCont: $colorCodeCont, productNameCont: $productNameCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, factoryPatternColorCodeCont: $factoryPatternColorCodeCont,
        rawClothNameCont: $rawClothNameCont, aliasNameCont: $aliasNameCont
      ) {
        nodes { ...receptionCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['arrived' as const, 'completed' as const],
    arriving: true,
  }),
  fetchPolicy: 'network-only',
  pages: 'receptions',
});

/** Receptions as options, of one payee where the form names him. */
export const fetchReceptionIndex = query({
  property: 'receptions',
  document: graphql(`
    query receptionIndex(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $numberCont: String, $receiverId: ID,
      $receiverType: PayableReceiverType
    ) {
      receptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont, receiverId: $receiverId,
        receiverType: $receiverType
      ) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ props }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    receiverId: props.formParams?.receiverId as string | undefined,
    receiverType: props.formParams?.receiverType as PayableReceiverType | undefined,
  }),
  fetchPolicy: 'cache-and-network',
  start: 'onDemand',
  pages: 'receptions',
});

/** What came in today, until the user looks for something else; `allDays` from the start. */
export const fetchReceptionItems = query({
  property: 'receptionItems',
  document: graphql(`
    query receptionItems(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $startDate: Date, $endDate: Date, $status: ReceptionStatus,
      $statuses: [ReceptionStatus!], $numberCont: String, $orderId: ID, $customerId: ID, $factoryId: ID,
      $supplierId: ID, $trackerId: ID, $sellerId: ID, $colorTag: ColorTag, $colorCodeCont: String,
      $productNameCont: String, $factoryPatternCodeCont: String, $factoryPatternColorCodeCont: String,
      $rawClothNameCont: String, $hasFinancialQuantity: Boolean
    ) {
      receptionItems(
        page: $page, perPage: $perPage, orderBy: $orderBy, startDate: $startDate, endDate: $endDate, status: $status,
        statuses: $statuses, numberCont: $numberCont, orderId: $orderId, customerId: $customerId,
        factoryId: $factoryId, supplierId: $supplierId, trackerId: $trackerId, sellerId: $sellerId,
        colorTag: $colorTag, colorCodeCont: $colorCodeCont, productNameCont: $productNameCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, factoryPatternColorCodeCont: $factoryPatternColorCodeCont,
        rawClothNameCont: $rawClothNameCont, hasFinancialQuantity: $hasFinancialQuantity
      ) {
        nodes { ...processedItem }
        pageInfo { ...pageInfo }
      }
    }

    fragment processedItem on ReceptionItem {
      id dyeVatNumber receivedQuantity receivedBatchCount detailPrice financialLabelDiff currencyUnit colorTag
      colorTagLabel { ...label }
      quantityUnitLabel { ...label }
      unifiedFinancialQuantityUnitLabel { ...label }
      financialQuantities { mode name batchCount quantity price }
      images { ...attachmentSimple }
      productVariant { id name variantCode variantTypeLabel { ...label } availableImages { ...attachmentSimple } }
      reception {
        id number arrivedAt
        statusLabel { ...label }
        factory { id name }
        supplier { id name }
        order { id orderNumber }
      }
    }
  `),
  variables: ({ route, props }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['arrived' as const, 'completed' as const],
    ...(!props.allDays && {
      startDate: formatDate(new Date(), 'YYYY-MM-DD'),
      endDate: formatDate(new Date(Date.now() + 86_400_000), 'YYYY-MM-DD'),
      ...route.params?.defaultFilterValue,
    }),
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'receptionItems',
});

/** What of a line is in stock without its rolls. */
export const fetchRoughStock = query({
  property: 'roughStock',
  document: graphql(`
    query roughStock($id: ID!) {
      receptionItem(id: $id) {
        id receivedQuantity receivedBatchCount totalBatchCount completedQuantity(excludeParent: true)
        warehouseStockHistories { id quantity batchCount }
      }
    }
  `),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const fetchReceptionItem = query({
  property: 'receptionItem',
  document: graphql(`query receptionItem($id: ID!) { receptionItem(id: $id) { ...receptionItem } }`),
  variables: ({ route }) => ({ id: route.params?.receptionItemId as string | undefined }),
  fetchPolicy: 'cache-and-network',
});

export const fetchReceptionItemsByProductVariant = query({
  property: 'receptionItems',
  document: graphql(`
    query receptionItemsByProductVariant($id: ID!, $page: Int, $perPage: Int, $orderBy: OrderBy) {
      receptionItems(productVariantId: $id, page: $page, perPage: $perPage, orderBy: $orderBy) {
        nodes {
          id dyeVatNumber expectedBatchCount expectedQuantity receivedQuantity receivedBatchCount
          quantityUnitLabel { ...label }
          reception {
            id status createdAt
            creator { id name }
            supplier { id name }
            warehouse { id name }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    id: route.params?.data?.id as string | undefined,
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'receptionItems',
});

export const fetchReceptionDyeVats = query({
  property: 'receptionDyeVats',
  document: graphql(`
    query receptionDyeVats(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $orderId: ID, $factoryId: ID, $arrivedAtStart: Date,
      $arrivedAtEnd: Date, $vatNum: String, $colorCode: String, $productName: String,
      $variantCategory: ProductVariantCategory, $receptionType: ReceptionType
    ) {
      receptionDyeVats(
        page: $page, perPage: $perPage, orderBy: $orderBy, orderId: $orderId, factoryId: $factoryId,
        arrivedAtStart: $arrivedAtStart, arrivedAtEnd: $arrivedAtEnd, vatNum: $vatNum, colorCode: $colorCode,
        productName: $productName, variantCategory: $variantCategory, receptionType: $receptionType
      ) {
        nodes {
          id vatNum expectedQuantity receivedQuantity actualQuantity labelQuantity
          quantityUnitLabel { ...label }
          receptionItem {
            id
            images { ...attachmentSimple }
            productVariant { id name variantCode availableImages { ...attachmentSimple } rawCloth { id name } }
          }
          reception {
            id status number createdAt arrivedAt factoryName
            statusLabel { ...label }
            receptionTypeLabel { ...label }
            creator { id name }
            order { id orderNumber }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'receptionDyeVats',
});

// What is payable for goods that came in, or that went on to another factory.

const payableOf = ({ route }: Source) => ({ id: route.params?.data?.id as string | undefined });

export const fetchReceptionItemUseQuantities = query({
  property: 'receptionItem',
  document: graphql(`
    query receptionItemUseQuantities($id: ID!) {
      receptionItem(id: $id) {
        id expectedQuantity expectedBatchCount detailPrice receivedBatchCount receivedQuantityWithLabelUnit
        receivedExpectedDiff
        completedBatchCount(excludeParent: true)
        completedQuantityWithLabelUnit(excludeParent: true)
        completedReceivedDiff(excludeParent: true)
        quantityUnitLabel { ...label }
        unifiedFinancialQuantityUnitLabel { ...label }
        financialQuantities { ...financialQuantity }
      }
    }
  `),
  variables: payableOf,
  fetchPolicy: 'network-only',
});

export const fetchRawClothsTransferUseQuantities = query({
  property: 'rawClothsTransfer',
  document: graphql(`
    query rawClothsTransferUseQuantities($id: ID!) {
      rawClothsTransfer(id: $id) {
        id expectedQuantity expectedBatchCount detailPrice quantity batchCount receivedQuantity receivedBatchCount
        quantityUnitLabel { ...label }
        unifiedFinancialQuantityUnitLabel { ...label }
        financialQuantities { ...financialQuantity }
      }
    }
  `),
  variables: payableOf,
  fetchPolicy: 'network-only',
});

export const fetchReceptionTags = tagOptions('receptionTags', 'raw_cloths_reception');

export const ReceptionStatus = enumeration('receptionStatus', 'ReceptionStatus');
export const receptionType = enumeration('receptionType', 'ReceptionType');

/** What the role may do with a purchase and its lines. */
export const permissionReceptionDetail = query({
  property: 'permissionReceptionDetail',
  document: graphql(`
    query permissionReceptionDetail {
      permission(resource: RawClothsReception) { id permits { name value } }
      itemPermission: permission(resource: RawClothsReceptionItem) { id permits { name value } }
    }
  `),
  fetchPolicy: 'cache-and-network',
});

/** Columns that are shown unless the user hides them; the others only when the user wants them. */
const isShown = (dataIndex: string, setting: Record<string, any>) =>
  setting[`reception_item_${dataIndex}`] ?? !['vatNum', 'packageNumber'].includes(dataIndex);

/** The rolls of a line for its roll list: the fewer columns, the more fit on a page. */
export const fetchReceptionItemBatchCloths = query({
  property: 'batchCloths',
  document: graphql(`
    query receptionItemRolls($page: Int, $perPage: Int, $orderBy: OrderBy, $receptionItemId: ID!) {
      batchCloths(page: $page, perPage: $perPage, orderBy: $orderBy, receptionItemId: $receptionItemId) {
        nodes {
          id packageNumber meterLength yardLength balanceWeightValue gramWeight
          dyeVat { id vatNum vatCount }
          gramWeightUnitLabel { ...label }
        }
        pageInfo { ...pageInfo }
        counts
        totalBalanceQuantitySummary { format }
      }
    }
  `),
  variables: ({ route, props, state }) => {
    const setting = state.printSetting.payload;
    const columns: { dataIndex: string }[] = props.columns ?? [];
    const shown = columns.filter(({ dataIndex }) => isShown(dataIndex, setting));
    const field = (setting.reception_item_orderByVatCount ?? true) ? 'VatCount' : 'Normal';
    return {
      receptionItemId: route.params?.item?.id as string | undefined,
      page: 1,
      perPage: shown.length < 6 ? 60 : 40,
      orderBy: {
        field: setting.reception_item_vatNum ? `${field}AndVatNum` : field,
        direction: 'ASC' as const,
      },
    };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});
