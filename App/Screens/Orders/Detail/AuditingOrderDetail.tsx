import { withData } from '@/Data/withData';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { orderSight, orderSightQueries } from '../orderSight';
import { fetchOrderForAuditing } from '../queries';
import { OrderDetailTabs } from './OrderDetailTabs';
import { OrderHead } from './OrderHead';

/** An order that is to be approved, or whose void is. */
export const AuditingOrderDetail = withData(
  [fetchOrderForAuditing, ...orderSightQueries],
  function AuditingOrderDetail({ order: query, route, ...answers }) {
    const sight = orderSight(answers, route.params);
    const { order, receptionsMeta } = query;
    const made = order?.creationAuditing;
    return (
      <ApprovalScreen
        title="订单详情"
        query={query}
        approval={made?.canApprove ? made : order?.delAuditing}
        route={route}
      >
        {order && (
          <>
            <OrderHead order={order} hideCustomer={sight.hideCustomer} />
            <OrderDetailTabs
              order={order}
              receptionsMeta={receptionsMeta}
              sight={sight}
              withoutAction
              onRefetch={() => query.refetch()}
            />
          </>
        )}
      </ApprovalScreen>
    );
  },
);
