/*
 * Lays out an order and its records as swipeable tabs. The first tab lists the order's lines below
 * its general information; the others get their records through components of their own. `sight`
 * decides which tabs exist at all, and the order, `sight` and `withoutAction` are passed down to
 * the parts that need them.
 */
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { OrderForAuditingQuery } from '@/Data/generated/graphql';
import { OrderActivities } from './OrderActivities';
import { OrderFinanceRecords } from './OrderFinanceRecords';
import { OrderInformation } from './OrderInformation';
import { OrderItemCard } from './OrderItemCard';
import { OrderPriceChanges } from './OrderPriceChanges';
import { OrderRecords } from './OrderRecords';
import { type OrderPart, productionKinds, shippingKinds } from './orderRecordLists';

type Props = OrderPart & {
  /** What comes into the warehouse for the order, for those who approve it. */
  receptionsMeta?: OrderForAuditingQuery['receptionsMeta'];
};

/**
 * Sets what is expected in the warehouse against what is still to come, each as rolls followed by
 * its quantities.
 */
function receptionSummary(meta: NonNullable<Props['receptionsMeta']>) {
  // Quantities that are null or empty are left out together with their space: `joined(12, '300m',
  // null)` gives `12 匹 300m`. The number of rolls stays even at 0.
  const joined = (rolls: number, ...quantities: (string | null)[]) =>
    [`${rolls} 匹`, ...quantities.filter(Boolean)].join(' ');
  const all = joined(
    meta.totalExpectedBatchCount,
    meta.totalQuantityLength,
    meta.totalQuantityWeight,
    meta.totalQuantityPiece,
  );
  const left = joined(
    meta.totalRemainBatchCount,
    meta.totalRemainQuantityLength,
    meta.totalRemainQuantityWeight,
    meta.totalRemainQuantityPiece,
  );
  return `预计入仓 ${all}，还剩 ${left}`;
}

/**
 * The order and the records that hang on it, on its own page and where it is approved. Both say with `orderSight` what
 * may be seen; who approves an order changes nothing else in it: `withoutAction`.
 */
export function OrderDetailTabs({ receptionsMeta, ...part }: Props) {
  const { order, sight } = part;
  const { orderNumber } = order;
  // Summary and information are the list's header, so they scroll with the lines and remain when
  // the order has none; the empty component is null to keep a notice from appearing below them.
  const details = (
    <PaginatedList
      data={order.items}
      renderItem={(item) => <OrderItemCard item={item} {...part} />}
      ListHeaderComponent={
        <>
          {receptionsMeta && <SummaryBar content={receptionSummary(receptionsMeta)} />}
          <OrderInformation order={order} sight={sight} />
        </>
      }
      ListEmptyComponent={null}
    />
  );
  // Shipping and production differ only in the kinds of record, so one component serves both tabs.
  const records = (kinds: typeof shippingKinds) => (
    <OrderRecords {...part} orderNumber={orderNumber} kinds={kinds} />
  );
  // Finance and price tabs are spread in conditionally: without the permission the tab is missing
  // altogether, not just empty. The `id` keeps a tab recognisable when its position shifts.
  return (
    <SwipeTabs
      pages={[
        { id: 'details', title: '订单详情', page: details },
        { id: 'shipping', title: '出仓退货', page: records(shippingKinds) },
        { id: 'production', title: '生产采购', page: records(productionKinds) },
        ...(sight.isReceivable ? [{ id: 'finance', title: '财务信息', page: <OrderFinanceRecords /> }] : []),
        {
          id: 'activities',
          title: '订单动态',
          page: <OrderActivities order={order} withoutAction={part.withoutAction} />,
        },
        ...(sight.showPrice ? [{ id: 'prices', title: '价格修改记录', page: <OrderPriceChanges /> }] : []),
      ]}
    />
  );
}
