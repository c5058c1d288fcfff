import { Badges, type ToneBadges } from '@/Components/Display/Badges';
import type { OrderStandingFragment } from '@/Data/generated/graphql';
import { standingOf } from './standingOf';

/** The status in which an order is made; there the step under way tells more. */
const inProduction = '生产';

/** Where an order stands, and what is pressing about it. */
export function orderBadges(order: OrderStandingFragment): ToneBadges {
  const { currentProcedure, urgent, overdue, receivableOverdue } = order;
  const standing =
    order.status.name === inProduction && currentProcedure
      ? currentProcedure.procedureType.name
      : standingOf(order);
  return [
    [standing, 'blue'],
    urgent && ['紧急', 'red'],
    overdue && [receivableOverdue ? '欠款延期' : '交货延期', 'orange'],
  ];
}

export const OrderBadges = ({ order }: { order: OrderStandingFragment }) => (
  <Badges badges={orderBadges(order)} />
);
