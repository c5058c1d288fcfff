/*
 * Draws orders as cards with the amounts at each stage of production, which unfold into the lines
 * of the order. The query supplies the rows, the counts of issues and the types of orders, while
 * the route's default filter decides whether the tabs are kinds of issues or the statuses of one
 * type. The status tabs switch to another count once the types have come back changed, which
 * `useRecounted` remembers across renders. A touch on a card or a line leads to the plans behind
 * it.
 */
import { useCallback, useEffect, useState } from 'react';
import { Badges } from '@/Components/Display/Badges';
import { ColouredTitle } from '@/Components/Display/ColouredTitle';
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import { OverdueSwitch } from '@/Components/Filters/OverdueSwitch';
import { FootBar } from '@/Components/Tabs/FootBar';
import type { OrdersWithProductionInfoQuery, ProductionsMetaFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { navigate, paramsOf } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { events } from '@/Utilities/events';
import { sameValue } from '@/Utilities/sameValue';
import { orderFilterMenu, orderFilters } from '../../Orders/orderFilters';
import { orderLineRows } from '../../Orders/orderLineRows';
import { orderSight, orderSightQueries } from '../../Orders/orderSight';
import { standingOf } from '../../Orders/standingOf';
import type { OrderScope } from '../../Orders/useOrderTabs';
import { planViews } from '../planViews';
import { fetchOrdersWithProductionInfo } from '../queries';

type Order = OrdersWithProductionInfoQuery['orders']['nodes'][number];
type Types = OrdersWithProductionInfoQuery['orderTypes'];

/** How much of an order or of a line is how far; what there is none of is left out. */
const figuresOf = (meta: ProductionsMetaFragment) =>
  (
    [
      ['排单中', meta.pendingQuantities],
      ['生产中', meta.workingQuantities],
      ['待出厂', meta.toShipQuantities],
      ['已出厂', meta.shippedQuantities],
    ] as const
  ).flatMap(([label, quantities]) => (quantities.length ? [[label, quantities.join('、')] as const] : []));

/**
 * Which key the scope has matters to `AllPlans`: it holds on to a newly chosen order only if the
 * route came with `orderNumber`, not with `allOrderItemId`.
 */
const openPlans = (scope: { orderNumber: string } | { allOrderItemId: string }) =>
  navigate('OrdersWithProductionDetail', { defaultFilterValue: { ...scope, status: null } });

/** An order with the plans that are made for it; each opens those plans. */
function OrderProgressCard({ order, hideCustomer }: { order: Order; hideCustomer: boolean }) {
  // `figuresOf` serves the badges of the order and the rows of its lines alike. With '100 米' and
  // '20 千克' pending and nothing at the other stages, it gives the one pair 排单中 and '100 米、20 千克'.
  const { orderNumber, items, productionsMeta: meta, sellers } = order;
  // With the customer hidden, the order number moves up into the title and its row is dropped, so
  // that it isn't shown twice.
  return (
    <RecordCard
      record={order}
      title={
        <ColouredTitle color={order.colorTag}>
          {hideCustomer ? orderNumber : order.customerName}
        </ColouredTitle>
      }
      badges={[
        [standingOf(order), 'blue'],
        order.urgent && ['紧急', 'red'],
        order.overdue && ['逾期', 'orange'],
      ]}
      labelWidth={84}
      rows={[!hideCustomer && ['订单号', orderNumber], ['生产计划数', meta.totalCount]]}
      images={order.images}
      foot={[...sellers.map(({ name }) => name), formatTime(order.createdAt)].join('  |  ')}
      unfolds={{
        count: items.length,
        // A function beside `count`, so that the number of lines is known without building them.
        draw: () =>
          items.map((item, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={item.productVariant.name}
              rows={[
                ...orderLineRows(item),
                ['任务数', item.productionsMeta.totalCount],
                ...figuresOf(item.productionsMeta),
              ]}
              images={item.productVariant.availableImages}
              onPress={() => openPlans({ allOrderItemId: item.id })}
            />
          )),
      }}
      onPress={() => openPlans({ orderNumber })}
    >
      <Badges
        badges={[
          ...figuresOf(meta).map(([label, value]): [string] => [`${label} ${value}`]),
          [`总数量 ${order.totalMergedQuantities.join(', ')}`],
        ]}
      />
    </RecordCard>
  );
}

/**
 * The ids serve as tab ids and are looked up among the names in `issueTypeCounts`; one that
 * matches no name there shows a count of 0.
 */
const issues = [
  ['overdue', '交付延期'],
  ['receivable_overdue', '回款预警'],
  ['issue', '标记异常'],
] as const;

/** The types of orders with their counts, and whether these have changed since they were first there. */
function useRecounted(types: Types | undefined) {
  const [held, hold] = useState<{ types?: Types; recounted: boolean }>({ recounted: false });
  // Setting state during render makes React render again at once, so the comparison is what stops
  // a loop. The first types to arrive are held with `recounted` false; later ones that differ set
  // it to true, and it stays true from then on. Missing or empty types are passed over.
  if (types?.length && !sameValue(types, held.types)) hold({ types, recounted: !!held.types });
  // Returns the held types, not the given ones, so the status tabs keep their last known state
  // when a result brings none.
  return held;
}

/** Orders with how far production is for each of them. */
export const OrdersWithProductions = withData(
  [fetchOrdersWithProductionInfo, ...orderSightQueries],
  function OrdersWithProductions({ orders, route, ...permits }) {
    const scope: OrderScope = paramsOf<'OrdersWithProductions'>(route).defaultFilterValue ?? {};
    // What is left of the props, among it the results of `orderSightQueries`, decides whether
    // customers are hidden.
    const { hideCustomer } = orderSight(permits);
    const { types, recounted } = useRecounted(orders.orderTypes);
    const { issueCount = 0, issueTypeCounts = [] } = orders.ordersMeta ?? {};
    // Without a type in the scope, or before the types are there, this is empty and no row of
    // statuses appears.
    const statuses = types?.find(({ id }) => id === scope.orderTypeId)?.orderStatuses ?? [];
    // Depending on `scope.issue`, one of the two rows of tabs is left empty and is filtered out
    // further down. In the callback, a filter for an order number alone adds `completed: null`,
    // whereas an explicit `false` is kept, since `??` replaces only null and undefined.
    const list = useDocumentList(
      orders,
      'orders',
      {
        issueType: scope.issue
          ? [
              { id: 'all', title: `所有（${issueCount}）` },
              ...issues.map(([id, title]) => ({
                id,
                title: `${title}（${issueTypeCounts.find(({ name }) => name === id)?.count ?? 0}）`,
              })),
            ]
          : [],
        orderStatusId: scope.issue
          ? []
          : statuses.map(({ id, name, uncompletedOrderCount, orderCountByShowCompleted }) => ({
              id,
              title: `${name} ( ${recounted ? uncompletedOrderCount : orderCountByShowCompleted} )`,
            })),
      },
      // Who looks for one order looks among the completed ones, too.
      (filters) => (Object.keys(filters).length ? { completed: filters.completed ?? null } : {}),
    );
    // Turning it on names `completed: false` outright, because the callback above answers null for
    // filters that leave it out, and goes to all statuses. Turning it off drops every filter and
    // returns to the first status, or to 'all' where there are none.
    const turnOverdue = (overdue: boolean) =>
      list.clear({
        filters: overdue ? { overdue, completed: false } : {},
        orderStatusId: overdue ? 'all' : (statuses[0]?.id ?? 'all'),
      });
    // The empty dependency list makes this fire on mounting, not again with each new result.
    useEffect(() => events.emit('updateHeaderData'), []);
    // Has to change with `hideCustomer`, or the cards would go on being drawn with the earlier
    // choice of title.
    const drawOrder = useCallback(
      (order: Order) => <OrderProgressCard order={order} hideCustomer={hideCustomer} />,
      [hideCustomer],
    );
    // The switch keeps no state of its own: it reads `overdue` from the filters of the list, so it
    // also goes off when these are cleared elsewhere.
    return (
      <DocumentList
        // What the list was opened for holds only until somebody filters.
        list={{
          ...list,
          header: { ...list.header, scope: undefined },
          tabs: list.tabs.filter((row) => row.length),
        }}
        right={<OverdueSwitch value={!!list.state.filters?.overdue} onChange={turnOverdue} />}
        title="订单生产进度"
        filters={orderFilters}
        filterMenuItems={orderFilterMenu}
        sortFilters={[
          { key: 'CreatedAt', title: '创建时间' },
          { key: 'DueAt', title: '交付日期' },
        ]}
        draw={drawOrder}
      >
        <FootBar views buttons={planViews(route)} />
      </DocumentList>
    );
  },
);
