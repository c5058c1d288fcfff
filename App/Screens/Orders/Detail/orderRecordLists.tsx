/*
 * Describes the kinds of records that belong to an order, each with a title, a way to read its
 * count and a component that lists it. Counts come from one shared counts query, while a list
 * fetches its own rows by order number once it is mounted. listOf builds these components from a
 * query, a function that picks the rows and a function that draws a card. The two exported arrays
 * group the kinds into shipping and production, and what a card reveals follows the sight handed
 * down with the order.
 */
import type { ComponentType, ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList, type PaginatedListProps } from '@/Components/Lists/PaginatedList';
import { allRows, pagedRows } from '@/Components/Lists/pagedRows';
import type { OrderFragment, OrderRecordCountsQuery } from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import { type Data, useData } from '@/Data/withData';
import { FactoryShipmentCard } from '@/Screens/FactoryShipments/FactoryShipmentCard';
import {
  fetchFinishedRawClothsShipmentsByOrderId,
  fetchIntermediaryRawClothsShipmentsByOrderId,
  fetchMaterialRawClothsShipmentsByOrderId,
  fetchRawRawClothsShipmentsByOrderId,
} from '@/Screens/FactoryShipments/queries';
import { ReceptionCard } from '@/Screens/IncomingStorage/ReceptionCard';
import { ProductionCard } from '@/Screens/Productions/ProductionCard';
import { PurchaseCard } from '@/Screens/Purchases/PurchaseCard';
import {
  fetchFinishedRawClothsReceptionsPurchaseByOrderId,
  fetchIntermediaryRawClothsReceptionsPurchaseByOrderId,
  fetchMaterialRawClothsReceptionsPurchaseByOrderId,
  fetchRawClothsReceptionsPurchase,
} from '@/Screens/Purchases/queries';
import { fetchRefundRepairStatus, fetchRefundReturnStatus, fetchRefunds } from '@/Screens/Refunds/queries';
import { RefundCard } from '@/Screens/Refunds/RefundCard';
import { StrikeOffCard } from '@/Screens/Samples/StrikeOffCard';
import { fetchShipmentsByOrderId } from '@/Screens/Shipments/queries';
import { ShipmentCard } from '@/Screens/Shipments/ShipmentCard';
import type { OrderSight } from '../orderSight';
import { fetchFinishedBatchClothsForOrder, fetchRawBatchClothsForOrder } from '../queries';
import { fetchOrderProductions, fetchOrderReceptions, fetchOrderStrikeOffs } from '../recordQueries';
import { purchaseDirectly } from './followOnDocuments';
import { OrderBatchClothCard } from './OrderBatchClothCard';
import { OrderRawBatchClothCard } from './OrderRawBatchClothCard';

/**
 * The props of each list. They travel on unchanged to the functions that pick rows and draw cards,
 * so a card can follow the sight and a header can respect withoutAction.
 */
export type OrderPart = {
  order: OrderFragment;
  sight: OrderSight;
  withoutAction: boolean;
};

/** Records of one kind that hang on an order: how many there are, and their list. */
export type RecordKind = {
  title: string;
  /**
   * Undefined means that the counts hold nothing for this kind, which differs from a known count
   * of 0.
   */
  count: (counts: OrderRecordCountsQuery) => number | undefined;
  List: ComponentType<OrderPart>;
};

/**
 * What a card can draw on beside its record: the props of the list and the results of the
 * additional queries, each under the property name of its query.
 */
type Tools<M extends readonly QueryWrapper[]> = OrderPart & Data<M>;

/**
 * The list asks for its records when it is opened. `more` is what its cards
 * need beside their record.
 */
function listOf<Query extends {}, Row extends { id: string }, M extends readonly QueryWrapper[] = []>(
  wrapper: QueryWrapper<string, Query>,
  rowsOf: (query: Query, of: OrderPart) => Partial<PaginatedListProps<Row>>,
  draw: (row: Row, tools: Tools<M>) => ReactElement,
  more?: M,
) {
  // Built once for each call of listOf, not at each render, so useData gets the same array every
  // time.
  const wrappers = [wrapper, ...(more ?? [])];
  // listOf has to be called at module level, as it is below. Called during a render it would make
  // a new component type each time, and React would unmount the list and lose its state.
  return function OrderRecordList(of: OrderPart) {
    // All queries get the same variables, the additional ones too, although those may have no use
    // for an order number.
    const data = useData(wrappers, { orderNumber: of.order.orderNumber });
    const query = data[wrapper.property] as Query;
    // Query results are spread last, so a query whose property was called order, sight or
    // withoutAction would hide the prop of that name. The cast is needed because the combined
    // array no longer carries the exact types of `more`.
    const tools = { ...of, ...data } as unknown as Tools<M>;
    return <PaginatedList {...rowsOf(query, of)} renderItem={(row) => draw(row, tools)} />;
  };
}

type Counted = { pageInfo: { totalCount: number } } | null | undefined;
/**
 * A missing page gives undefined, while a page without records gives 0.
 */
const total = (page: Counted) => page?.pageInfo.totalCount;

/**
 * The position in the array is part of the result: shipments come before refunds.
 */
export const shippingKinds: readonly RecordKind[] = [
  {
    title: '出仓单',
    count: ({ shipments }) => total(shipments),
    List: listOf(
      fetchShipmentsByOrderId,
      (query) => pagedRows(query, 'shipments'),
      (shipment, { sight }) => <ShipmentCard data={shipment} hideCustomer={sight.hideCustomer} />,
    ),
  },
  {
    title: '退货单',
    // The refund list also loads two status lists, because a refund card needs them to show its
    // return and repair status. They arrive in the tools under the names of their queries.
    count: ({ refunds }) => total(refunds),
    List: listOf(
      fetchRefunds,
      (query) => pagedRows(query, 'refunds'),
      (refund, { sight, refundReturnStatus, refundRepairStatus }) => (
        <RefundCard
          data={refund}
          returnStatus={refundReturnStatus.orphanEnumItems}
          repairStatus={refundRepairStatus.orphanEnumItems}
          hideCustomer={sight.hideCustomer}
          showPrice={sight.showPrice}
        />
      ),
      [fetchRefundReturnStatus, fetchRefundRepairStatus] as const,
    ),
  },
];

/**
 * The type is taken from one of the purchase queries. The others passed to the helper below must
 * give a result of a fitting shape, or the compiler rejects them.
 */
type Purchases = NonNullable<(typeof fetchRawClothsReceptionsPurchase)['gives']>;
type FactoryShipments = NonNullable<(typeof fetchRawRawClothsShipmentsByOrderId)['gives']>;

/**
 * The purchase lists differ only in their query and an optional header. A header function may
 * answer false, and `||` turns that into undefined, so the list has no header at all.
 */
const purchases = (
  wrapper: QueryWrapper<string, Purchases>,
  head?: (of: OrderPart) => ReactElement | false,
) =>
  listOf(
    wrapper,
    (query, of) => ({
      ...pagedRows(query, 'rawClothsReceptions'),
      ListHeaderComponent: head?.(of) || undefined,
    }),
    (purchase, { sight }) => <PurchaseCard data={purchase} showPrice={sight.showPrice} />,
  );

/**
 * No sight is used here: the card of a factory shipment gets the record and nothing else.
 */
const factoryShipments = (wrapper: QueryWrapper<string, FactoryShipments>) =>
  listOf(
    wrapper,
    (query) => pagedRows(query, 'rawClothsShipments'),
    (shipment) => <FactoryShipmentCard data={shipment} />,
  );

/**
 * Some kinds are paged queries with a total count. Others are plain arrays on the order itself,
 * counted by their length and listed through allRows.
 */
export const productionKinds: readonly RecordKind[] = [
  {
    title: '生产计划',
    // When the counts have no order the result is undefined, not 0.
    count: ({ order }) => order?.productions.length,
    List: listOf(
      fetchOrderProductions,
      (query) => allRows(query, query.order?.productions),
      (plan, { sight }) => <ProductionCard data={plan} hideCustomer={sight.hideCustomer} />,
    ),
  },
  {
    title: '入仓单',
    count: ({ order }) => order?.receptions.length,
    List: listOf(
      fetchOrderReceptions,
      (query) => allRows(query, query.order?.receptions),
      (reception, { sight }) => <ReceptionCard data={reception} hideCustomer={sight.hideCustomer} />,
    ),
  },
  {
    title: '成品布匹',
    // The counts query names finished and raw rolls apart, whereas each list query gives its rows
    // as batchCloths. The key given to pagedRows must therefore follow the list query, not the
    // name used in the count.
    count: ({ finishedBatchCloths }) => total(finishedBatchCloths),
    List: listOf(
      fetchFinishedBatchClothsForOrder,
      (query) => pagedRows(query, 'batchCloths'),
      (roll) => <OrderBatchClothCard item={roll} />,
    ),
  },
  {
    title: '坯布布匹',
    count: ({ rawBatchCloths }) => total(rawBatchCloths),
    List: listOf(
      fetchRawBatchClothsForOrder,
      (query) => pagedRows(query, 'batchCloths'),
      (roll) => <OrderRawBatchClothCard item={roll} />,
    ),
  },
  {
    title: '成品采购',
    // Of the purchase lists only this one has a button above its rows. It starts a purchase from
    // the lines of the order and is left out when the list is shown without actions.
    count: ({ finishedPurchases }) => total(finishedPurchases),
    List: purchases(
      fetchFinishedRawClothsReceptionsPurchaseByOrderId,
      ({ order, withoutAction }) =>
        !withoutAction && (
          <Button title="采购成品" look="ghost" onPress={purchaseDirectly(order)} style={styles.purchase} />
        ),
    ),
  },
  {
    title: '坯布采购',
    count: ({ rawPurchases }) => total(rawPurchases),
    List: purchases(fetchRawClothsReceptionsPurchase),
  },
  {
    title: '半成品采购',
    count: ({ intermediaryPurchases }) => total(intermediaryPurchases),
    List: purchases(fetchIntermediaryRawClothsReceptionsPurchaseByOrderId),
  },
  {
    title: '物料采购',
    count: ({ materialPurchases }) => total(materialPurchases),
    List: purchases(fetchMaterialRawClothsReceptionsPurchaseByOrderId),
  },
  {
    title: '坯布发厂',
    count: ({ rawFactoryShipments }) => total(rawFactoryShipments),
    List: factoryShipments(fetchRawRawClothsShipmentsByOrderId),
  },
  {
    title: '成品发厂',
    count: ({ finishedFactoryShipments }) => total(finishedFactoryShipments),
    List: factoryShipments(fetchFinishedRawClothsShipmentsByOrderId),
  },
  {
    title: '半成品发厂',
    count: ({ intermediaryFactoryShipments }) => total(intermediaryFactoryShipments),
    List: factoryShipments(fetchIntermediaryRawClothsShipmentsByOrderId),
  },
  {
    title: '物料发厂',
    count: ({ materialFactoryShipments }) => total(materialFactoryShipments),
    List: factoryShipments(fetchMaterialRawClothsShipmentsByOrderId),
  },
  {
    title: '打样',
    count: ({ order }) => order?.strikeOffs.length,
    List: listOf(
      fetchOrderStrikeOffs,
      (query) => allRows(query, query.order?.strikeOffs),
      (task, { sight }) => <StrikeOffCard data={task} hideCustomer={sight.hideCustomer} />,
    ),
  },
];

/**
 * The specific marginBottom wins over margin, so the button keeps 10 at the top and sides and adds
 * no gap below itself.
 */
const styles = StyleSheet.create({ purchase: { margin: 10, marginBottom: 0 } });
