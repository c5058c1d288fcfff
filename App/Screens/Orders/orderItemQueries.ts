import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { setting } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';

// The lines of orders, and the reports on the rolls made for them.

const orderItemsDocument = graphql(`
  query orderItems(
    $page: Int, $perPage: Int, $orderBy: OrderItemOrder, $orderId: ID, $customerId: ID, $productVariantId: ID, $colorId: ID,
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
  document: graphql(`
    query orderItemsWithReceptions(
      $page: Int, $perPage: Int, $orderBy: OrderItemOrder, $orderId: ID, $productVariantId: ID, $startDate: Date,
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
  pages: 'orderItems',
});

/** The lines of a customer within the period of the dashboard from which he was opened. */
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
  pages: 'orderItems',
});

/** The line that is picked for a preorder. */
export const fetchOrderItemWithPreorder = query({
  document: graphql(`query orderItemWithPreorder($id: ID) { orderItem(id: $id) { ...orderItem } }`),
  variables: ({ route }) => ({ id: route.params?.product?.id }),
});

/** The shipments of the order whose line is edited: they have prices of their own. */
export const fetchShipmentsOfLine = query({
  property: 'shipmentsOfLine',
  document: graphql(`
    query shipmentsOfLine($id: ID) { orderItem(id: $id) { id order { id shipments { id items { id orderItem { id } } } } } }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id }),
});

export const updateOrderItem = mutation('updateOrderItem');

/** An `error` is a notice: the change was made, and waits for approval. */
export const updateOrderItemPriceAndQuantity = mutation(
  'updateOrderItemPriceAndQuantity',
  'notice: error { ...error }',
);

export const deleteOrderItem = mutation('deleteOrderItem');

/** On: a change of quantity or price needs a reason and an approval. */
export const orderItemEditAuditingSetting = setting(
  'orderItemEditAuditingSetting',
  'order_item_edit_auditing',
);
