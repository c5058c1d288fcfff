import { withData } from '@/Data/withData';
import { waitingFor } from '@/Forms/records/ApprovalBar';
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
    // A changed line is approved in the same way as a new order.
    const waiting = waitingFor(route, {
      提交订单: order?.creationAuditing,
      申请作废订单: order?.delAuditing,
    });
    return (
      <ApprovalScreen title="订单详情" query={query} {...waiting} route={route}>
        {order && (
          <>
            <OrderHead order={order} hideCustomer={sight.hideCustomer} />
            <OrderDetailTabs order={order} receptionsMeta={receptionsMeta} sight={sight} withoutAction />
          </>
        )}
      </ApprovalScreen>
    );
  },
);
