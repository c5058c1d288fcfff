/*
 * Defines the two paged queries behind the production screens, one that returns orders and one
 * that returns their lines. Both start on page 1 with ten rows, newest first, and take the same
 * paging, sort and period variables. The figures are fragments that the query for orders spreads
 * by name, once on the order and once on its items. Names of variables must agree with the filter
 * lists of the screen that uses them.
 */
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Orders and their lines with how far production and shipping are.

export const followedFiguresFragment = graphql(`
  fragment orderFigures on Order {
    quantityInStock expectedQuantity totalActualQuantity totalLabelQuantity shipmentBalanceQuantity
  }

  fragment orderItemFigures on OrderItem {
    quantityInStock expectedQuantity totalActualQuantity totalLabelQuantity shipmentBalanceQuantity
  }
`);

/**
 * Sorted by an OrderOrder, and searched by parts of the product name and the order number.
 */
export const fetchFollowedOrders = query({
  document: graphql(`
    query followedOrders(
      $page: Int, $perPage: Int, $orderBy: OrderOrder, $sellerId: ID, $customerId: ID, $colorId: ID,
      $productNameCont: String, $factoryPatternId: ID, $orderNumberCont: String, $startDate: Date, $endDate: Date
    ) {
      orders(
        page: $page, perPage: $perPage, orderBy: $orderBy, sellerId: $sellerId, customerId: $customerId,
        colorId: $colorId, productNameCont: $productNameCont, factoryPatternId: $factoryPatternId,
        orderNumberCont: $orderNumberCont, startDate: $startDate, endDate: $endDate
      ) {
        nodes { ...orderCard ...orderFigures items { ...orderItemFigures } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Starting values; the screen's own sort and filters come on top of them.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'orders',
});

/**
 * Sorted by an OrderItemOrder and narrowed by product and order id. Each line brings along its
 * order's number, customer and due date, since it is shown apart from that order.
 */
export const fetchFollowedOrderItems = query({
  document: graphql(`
    query followedOrderItems(
      $page: Int, $perPage: Int, $orderBy: OrderItemOrder, $sellerId: ID, $customerId: ID, $colorId: ID, $productId: ID,
      $factoryPatternId: ID, $orderId: ID, $startDate: Date, $endDate: Date
    ) {
      orderItems(
        page: $page, perPage: $perPage, orderBy: $orderBy, sellerId: $sellerId, customerId: $customerId,
        colorId: $colorId, productId: $productId, factoryPatternId: $factoryPatternId, orderId: $orderId,
        startDate: $startDate, endDate: $endDate
      ) {
        nodes {
          id quantity quantityUnitLabel { ...label }
          completingBatchCount completingLength completingWeight
          completedBatchCount completedLength completedWeight
          order { id orderNumber customerName dueAt }
          productVariant { ...baseProductVariant images { ...attachmentSimple } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The name in pages below has to be the field of the result that holds nodes and pageInfo.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'orderItems',
});
