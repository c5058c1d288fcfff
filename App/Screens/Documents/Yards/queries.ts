/*
 * Holds the queries behind the yard lists of transfers, refunds, purchases, factory shipments,
 * order items and preorders. Each takes its id from the route through `ofRoute` and shares the
 * `listedGoods` fragment for the goods. The field names are what the callbacks in `yardKinds`
 * read, so a field dropped here empties a cell there. With the `cache-and-network` policy a cached
 * answer can show at once while the server is still asked for a newer one.
 */
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';

// What the yard lists of goods on the move are made of. Those of shipments and orders lie with their areas.

export const listedGoodsFragment = graphql(`
  fragment listedGoods on ProductVariant {
    id name title variantCode variantCategory
    availableImages { ...attachmentSimple }
    images { ...attachmentSimple }
    rawCloth { id name }
  }
`);

/**
 * A route may carry the id directly or inside `data`; the direct one wins. If neither is there the
 * id is undefined, which the cast does not prevent.
 */
const ofRoute = ({ route }: Source) => ({
  id: (route.params?.id ?? route.params?.data?.id) as string | undefined,
});

/**
 * Label, deducted and balance values are all fetched per item because the list writes them out as
 * one subtraction.
 */
export const fetchTransferForYard = query({
  document: graphql(`
    query transferForYard($id: ID!) {
      transferShipment(id: $id) {
        id number createdAt shippedCount
        fromWarehouse { id name }
        toWarehouse { id name }
        items {
          id batchCount labelValue deductValue balanceQuantity
          quantityUnitLabel { ...label }
          images { ...attachmentSimple }
          productVariant { ...listedGoods }
          batchCloths { ...yardListRoll }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * Brings both sides of a refund: `quantity`, `money` and `sumMoney` are used until something has
 * come back, the cached batch figures and the refunded sums afterwards. The rolls are read through
 * their backups, with the label and deduction cached for the refund.
 */
export const fetchRefundForYard = query({
  document: graphql(`
    query refundForYard($id: ID!) {
      refund(id: $id) {
        id number reason returnedAt createdAt sumMoney sumRefundedMoney
        customer { id name }
        currencyUnitLabel { ...label }
        items {
          id quantity price rawNum cachedBatchCount cachedBatchQuantity money refundedMoney
          currencyUnitLabel { ...label }
          quantityUnitLabel { ...label }
          firstLabelUnitLabel { ...label }
          images { ...attachmentSimple }
          shipmentItem { id aliasName taxInclusive taxRate }
          productVariant { ...listedGoods }
          batchClothBackups { id batchCloth { id cachedRefundLabel cachedRefundDeduct } }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * `refundType`, `status` and each item's `batchQuantity` together decide whether the sheet tells
 * the agreed or the returned quantities, so all three are needed even though they are not printed
 * as such.
 */
export const fetchPurchaseRefundForYard = query({
  document: graphql(`
    query purchaseRefundForYard($id: ID!) {
      purchaseRefund(id: $id) {
        id number refundType status reason createdAt shipperName
        currencyUnitLabel { ...label }
        items {
          id quantity price rawNum refundedBatchCount batchQuantity refundedMoney
          currencyUnitLabel { ...label }
          quantityUnitLabel { ...label }
          images { ...attachmentSimple }
          productVariant { ...listedGoods }
          returnShipperBatchCloths { ...yardListRoll }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * The quantity, price and amount of a line come by way of the `billedLine` fragment, which belongs
 * with the function of the same name that the list runs on each item.
 */
export const fetchPurchaseForYard = query({
  document: graphql(`
    query purchaseForYard($id: ID!) {
      rawClothsReception(id: $id) {
        id number createdAt handledAt shipperName totalFinancialBatchCount
        items {
          ...billedLine
          id rawNum
          images { ...attachmentSimple }
          productVariant { ...listedGoods }
          manualBatchCloths { ...yardListRoll }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * Both `balanceQuantity` and `receivedQuantity` are needed, since the second stands in where the
 * first is empty or zero.
 */
export const fetchFactoryShipmentForYard = query({
  document: graphql(`
    query factoryShipmentForYard($id: ID!) {
      rawClothsShipment(id: $id) {
        id number createdAt handledAt shippedCount
        factory { id name }
        warehouse { id name }
        items {
          id price rawNum shippedCount balanceQuantity receivedQuantity shippedPrice
          currencyUnitLabel { ...label }
          quantityUnitLabel { ...label }
          images { ...attachmentSimple }
          orderItem { id aliasName }
          productVariant { ...listedGoods }
          batchCloths { ...yardListRoll }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * Asks for one order item, with its order beside it for the number and the customer's name in the
 * heading.
 */
export const fetchOrderItemForYard = query({
  document: graphql(`
    query orderItemForYard($id: ID) {
      orderItem(id: $id) {
        id price aliasName possibleAmount possibleBatchCount possibleBalanceQuantity taxInclusive taxRate
        order { id orderNumber customerName }
        currencyUnitLabel { ...label }
        quantityUnitLabel { ...label }
        images { ...attachmentSimple }
        productVariant { ...listedGoods }
        batchCloths { ...yardListRoll }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * Fetches the rolls in two groupings at once, by stock position and by vat within the position.
 * Switching the list between the two then needs no further request.
 */
export const fetchPreorderForYard = query({
  document: graphql(`
    query preorderForYard($id: ID!) {
      preorder(id: $id) {
        id number shippedAt totalBatchCount totalBalanceQuantity totalShippedPrice totalReceivablesAmountWithoutIntern
        order { id orderNumber customerName }
        customer { id name }
        sellers { id name }
        items { id }
        currencyUnitLabel { ...label }
        receivables { id reason amount currencyUnitLabel { ...label } }
        groupedBatchCloths {
          productVariant { ...listedGoods }
          quantityUnitLabel { ...label }
          stockPositionGroupedItems {
            stockPosition { id stockFullName }
            batchCount balanceQuantity
            batchCloths { ...yardListRoll }
          }
          stockPositionVatNumGroupedItems {
            stockPosition { id stockFullName }
            vatNumGroupedItems { vatNum batchCount balanceQuantity batchCloths { ...yardListRoll } }
          }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});
