import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';

// One order for the flows that start from it, and for scanned codes.

const orderOfRoute = ({ route }: Source) => ({ id: route.params?.data?.id ?? route.params?.orderID });

export const fetchOrderForUpdateOrder = query({
  property: 'orderForUpdateOrder',
  document: graphql(`
    query orderForUpdateOrder($id: ID) {
      order(id: $id) {
        id exchangeRate dueAt colorTag
        currencyUnitLabel { ...label }
        customer { ...customerOption }
        receiver { id name }
        address { ...address }
        factoryAttentions { id name }
        warehouseAttentions { id name }
        items {
          id price
          currencyUnitLabel { ...label }
          quantityUnitLabel { ...label }
          productVariant { id name variantCode }
        }
      }
    }
  `),
  variables: orderOfRoute,
});

/** An order with what its lines still lack. */
const orderToShip = graphql(`
  query orderToShip($id: ID) {
    order(id: $id) {
      id currencyUnit
      orderType { id productCategory }
      currencyUnitLabel { ...label }
      colorTagLabel { ...label }
      invoiceTitle { id title }
      warehouseAttentions { id name }
      customer { ...customerOption }
      receiver { id name mobile }
      address { ...address }
      items { ...orderItem moreOrLessRange unshipmentsQuantityWithUnit productVariant { quantityInStock } }
    }
  }
`);

/** Whether samples are ordered: they leave the warehouse as such, often for nothing, and are cut from other rolls. */
export const isOfSamples = (order?: { orderType?: { productCategory?: string | null } | null } | null) =>
  order?.orderType?.productCategory === 'samples';

/** How much of each line of its order is on no shipment yet. */
export const fetchQuantityLeft = query({
  property: 'quantityLeft',
  document: graphql(`
    query quantityLeft($id: ID) {
      orderItem(id: $id) {
        id
        order {
          id
          items {
            id quantity moreOrLess moreOrLessMark unshipmentsQuantityWithUnit quantityUnitLabel { ...label }
            price currencyUnitLabel { ...label }
            productVariant { id name variantCode product { ...soldProduct } }
          }
          shipments { id items { orderItem { id } } }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** The rolls that were made for an order, with whether they may leave. */
export const fetchRollsOfOrder = query({
  property: 'rollsOfOrder',
  document: graphql(`
    query rollsOfOrder($id: ID) {
      order(id: $id) { id items { id batchCloths { ...labelledBatchCloth stockStatus allocStatus parent @guess { id } } } }
    }
  `),
  start: 'onDemand',
});

export const fetchOrderForCreateOutStorageOrder = query({
  property: 'orderForCreateOutStorageOrder',
  document: orderToShip,
  variables: orderOfRoute,
});

export const fetchOrderForCreatePreorder = query({
  property: 'orderForCreatePreorder',
  document: orderToShip,
  variables: orderOfRoute,
});

/** Whether a scanned order exists. */
export const fetchOrderJustId = query({
  property: 'orderJustId',
  document: graphql(
    `query orderJustId($id: ID, $orderNumber: String) { order(id: $id, orderNumber: $orderNumber) { id } }`,
  ),
  start: 'onDemand',
});

/** The order of a scanned line. */
export const fetchOrderItemById = query({
  property: 'orderItemById',
  document: graphql(`query orderItemById($id: ID) { orderItem(id: $id) { id order { id } } }`),
  start: 'onDemand',
});
