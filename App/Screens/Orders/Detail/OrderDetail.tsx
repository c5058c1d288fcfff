/*
 * Puts the page of one order together from the order and the answers to the queries on what the
 * user may see. `orderSight` turns those answers and the route's parameters into one set of
 * permissions, which the head, the menu and the tabs share. The footer offers follow-on documents,
 * steps and the next status, and is left out when there is none of them or when the route says
 * `withoutAction`.
 */
import { View } from 'react-native';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { useNamed, useOffers } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { orderSight, orderSightQueries } from '../orderSight';
import { fetchOrder } from '../queries';
import { FollowOns } from './FollowOns';
import { followOnsOf } from './followOnDocuments';
import { NextStatus, nextStatuses } from './NextStatus';
import { OrderDetailTabs } from './OrderDetailTabs';
import { OrderHead } from './OrderHead';
import { OrderMenu } from './OrderMenu';
import { Procedures } from './Procedures';

/** One order: what was agreed, how far it is, and what can be done with it. */
export const OrderDetail = withData(
  [fetchOrder, ...orderSightQueries],
  function OrderDetail({ order: query, route, ...answers }) {
    const { withoutAction = false } = paramsOf<'OrderDetail'>(route);
    const sight = orderSight(answers, route.params);
    const { hideCustomer } = sight;
    const { order } = query;
    // Both hooks have to run before the early return below, as React needs the same hooks in the
    // same order at each render. `useNamed` therefore gets the order even while it is undefined.
    useNamed(order);
    const offers = useOffers();

    if (!order) return <MissingPage title="订单详情" query={query} />;
    // Undefined where the order has no approval record, which holds nothing up.
    const approval = order.creationAuditing?.status;
    // Only `pending` stops the order; a refused one still moves on if it has a next status and the
    // user is offered the change.
    const canMoveOn =
      approval !== 'pending' && nextStatuses(order).length > 0 && offers({ change: 'passOrderStatus' });

    // An order without a status history simply has no steps.
    const steps = order.lastStatusHistory?.subStatusHistories ?? [];
    // Follow-on documents the user isn't offered are dropped here, so they don't keep an empty
    // footer open.
    const followOns = withoutAction ? [] : followOnsOf(order).filter(({ open }) => offers(open));
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="订单详情"
          rightElement={
            !withoutAction && (
              <OrderMenu order={order} hideCustomer={hideCustomer} showMoney={sight.showMoney} />
            )
          }
        />
        <OrderHead order={order} hideCustomer={hideCustomer} />
        {approval === 'pending' && (
          <NoticeBar content="订单正在等待审核，审核通过后才能切换状态" fontSize={13} />
        )}
        {approval === 'refused' && (
          <NoticeBar content="订单审核未通过，修改订单后会重新提交审核" fontSize={13} />
        )}
        <OrderDetailTabs order={order} sight={sight} withoutAction={withoutAction} />
        {!withoutAction && (canMoveOn || steps.length > 0 || followOns.length > 0) && (
          <ScreenFooter>
            {followOns.length > 0 && <FollowOns followOns={followOns} />}
            {steps.length > 0 && <Procedures steps={steps} />}
            {canMoveOn && <NextStatus order={order} />}
          </ScreenFooter>
        )}
      </View>
    );
  },
);
