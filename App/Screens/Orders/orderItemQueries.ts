import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { setting } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';
import { formatDate } from '@/Utilities/dates';
import { getColumns, getItemColumns } from '@/Utilities/optionConstants';

// The lines of orders, and the reports on the rolls made for them.

const orderItemsDocument = graphql(`
  query orderItems(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $orderId: ID, $customerId: ID, $productVariantId: ID, $colorId: ID,
    $startDate: Date, $endDate: Date
  ) {
    orderItems(
      page: $page, perPage: $perPage, orderBy: $orderBy, orderId: $orderId, customerId: $customerId,
      productVariantId: $productVariantId, colorId: $colorId, startDate: $startDate, endDate: $endDate
    ) {
      nodes { ...orderItemRecord }
      pageInfo { ...pageInfo }
      totalQuantitySummary { ...quantitySummary }
      totalReceptionBalanceQuantities totalReceptionAmount
    }
  }
`);

/** The lines of the variant, or of the order, that the route shows, with what was received for them. */
export const fetchOrderItems = query({
  property: 'orderItems',
  document: graphql(`
    query orderItemsWithReceptions(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $orderId: ID, $productVariantId: ID, $startDate: Date,
      $endDate: Date
    ) {
      orderItems(
        page: $page, perPage: $perPage, orderBy: $orderBy, orderId: $orderId, productVariantId: $productVariantId,
        startDate: $startDate, endDate: $endDate
      ) {
        nodes {
          ...orderItemRecord
          receptionBatchCount receptionBalanceQuantity receptionItemsAmount
          productVariant { rawCloth { id name } }
          order { customerName sellers { id name } }
          possibleBatchCloths(perPage: 9999) {
            nodes { id dyeVat { id vatCount } meterLength yardLength balanceWeightValue gramWeight }
            pageInfo { ...pageInfo }
            meterBalanceLength yardBalanceLength totalBalanceWeight
          }
        }
        pageInfo { ...pageInfo }
        totalQuantitySummary { ...quantitySummary }
        totalAmount totalReceptionCount totalReceptionBalanceQuantities totalReceptionAmount
      }
    }
  `),
  variables: ({ route }) => {
    const { productVariantId, id }: { productVariantId?: string; id?: string } = route.params?.data ?? {};
    if (!productVariantId && !id) return undefined;
    return {
      page: 1,
      perPage: 10,
      orderBy: newestFirst,
      productVariantId,
      orderId: productVariantId ? undefined : id,
    };
  },
  fetchPolicy: 'network-only',
  pages: 'orderItems',
});

/** The lines of the colour, or of the customer, that the route shows. */
export const fetchOrderItem = query({
  property: 'orderItems',
  document: orderItemsDocument,
  variables: ({ route }) => {
    const { colorId, id } = (route.params ?? {}) as { colorId?: string; id?: string };
    if (!colorId && !id) return undefined;
    return { page: 1, perPage: 10, orderBy: newestFirst, colorId, customerId: id };
  },
  fetchPolicy: 'network-only',
  pages: 'orderItems',
});

/** The same within the period of the dashboard from which the customer was opened. */
export const fetchOrderItemForCustomerDetail = query({
  property: 'orderItems',
  document: orderItemsDocument,
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    customerId: (route.params?.id || null) as string | null,
    colorId: (route.params?.colorId || null) as string | null,
    orderBy: newestFirst,
    startDate: (route.params?.startDateDashboardSale ?? null) as string | null,
    endDate: (route.params?.endDateDashboardSale ?? null) as string | null,
  }),
  fetchPolicy: 'network-only',
  pages: 'orderItems',
});

/** The line that is picked for a preorder. */
export const fetchOrderItemWithPreorder = query({
  property: 'orderItem',
  document: graphql(`query orderItemWithPreorder($id: ID) { orderItem(id: $id) { ...orderItem } }`),
  variables: ({ route }) => ({ id: route.params?.product?.id }),
  fetchPolicy: 'network-only',
});

/** What was inspected in a period, line by line; at first today. */
export const fetchProductionReports = query({
  property: 'orderItems',
  document: graphql(`
    query productionReports(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $orderId: ID, $productCategoryId: ID, $productNameCont: String,
      $colorId: ID, $factoryPatternId: ID, $startDate: Date, $endDate: Date, $qcStartDate: Date, $qcEndDate: Date,
      $qcDate: Date
    ) {
      orderItems(
        page: $page, perPage: $perPage, orderBy: $orderBy, orderId: $orderId, productCategoryId: $productCategoryId,
        productNameCont: $productNameCont, colorId: $colorId, factoryPatternId: $factoryPatternId,
        startDate: $startDate, endDate: $endDate, qcStartDate: $qcStartDate, qcEndDate: $qcEndDate, qcDate: $qcDate
      ) {
        nodes {
          id quantity quantityUnitLabel { ...label }
          price priceUnitLabel { ...label }
          currencyUnitLabel { ...label }
          inspectionBatchCount inspectionLength inspectionWeight inspectionAvgGramWeight possibleAmount
          order { id orderNumber }
          productVariant { ...baseProductVariant product { id gramWeight gramWeightUnitLabel { ...label } } }
          productions2 { nodes { id meterWeight meterWeightUnitLabel { ...label } } }
        }
        pageInfo { ...pageInfo }
      }
      orderItemsMeta(
        orderId: $orderId, productCategoryId: $productCategoryId, productNameCont: $productNameCont, colorId: $colorId,
        factoryPatternId: $factoryPatternId, startDate: $startDate, endDate: $endDate, qcStartDate: $qcStartDate,
        qcEndDate: $qcEndDate, qcDate: $qcDate
      ) {
        inspectionBatchCount inspectionLength inspectionWeight totalInspectionPiece
      }
    }
  `),
  variables: () => {
    const today = formatDate(new Date());
    return { page: 1, perPage: 10, orderBy: newestFirst, qcStartDate: today, qcEndDate: today };
  },
  fetchPolicy: 'network-only',
  pages: 'orderItems',
});

/** The quality report of one line's rolls, a picture with the columns that the print settings show. */
export const fetchQcReport = query({
  property: 'qcReport',
  document: graphql(`
    query qcReport(
      $itemId: ID, $itemType: String, $columns: [String!], $itemColumns: [String!], $dimention: String,
      $mode: QcReportMode, $orderBy: OrderBy
    ) {
      qcReport(
        itemId: $itemId, itemType: $itemType, columns: $columns, itemColumns: $itemColumns, dimention: $dimention,
        mode: $mode, orderBy: $orderBy
      )
    }
  `),
  variables: ({ route, state }) => {
    const shown = state.printSetting.payload;
    const { itemId, itemType } = (route.params ?? {}) as { itemId?: string; itemType?: string };
    const byVatCount = shown.orderItem_orderByVatCount ?? true;
    return {
      itemId,
      itemType,
      columns: Object.entries(getColumns)
        .filter(([key]) => (key === 'orderItem_note' ? shown[key] === true : shown[key] !== false))
        .map(([, column]) => column),
      itemColumns: Object.entries(getItemColumns)
        .filter(([key]) => shown[key] === true)
        .map(([, column]) => column),
      dimention: '1000x',
      mode: shown.needShowDyeVatMode ? ('grouped' as const) : ('simple' as const),
      orderBy:
        itemType === 'OrderItem'
          ? { field: byVatCount ? 'VatCount' : 'Normal', direction: 'ASC' as const }
          : null,
    };
  },
  fetchPolicy: 'network-only',
});

export const updateOrderItem = mutation(
  graphql(`
    mutation updateOrderItem($input: UpdateOrderItemInput!) { updateOrderItem(input: $input) { success } }
  `),
);

/** An `error` beside the line is a notice: the change waits for approval. */
export const updateOrderItemPriceAndQuantity = mutation(
  graphql(`
    mutation updateOrderItemPriceAndQuantity($input: UpdateOrderItemPriceAndQuantityInput!) {
      updateOrderItemPriceAndQuantity(input: $input) { orderItem { id } error { ...error } }
    }
  `),
);

export const deleteOrderItem = mutation(
  graphql(`mutation deleteOrderItem($input: IdInput!) { deleteOrderItem(input: $input) { success } }`),
);

/** On: a change of quantity or price needs a reason and an approval. */
export const orderItemEditAuditingSetting = setting(
  'orderItemEditAuditingSetting',
  'order_item_edit_auditing',
);
