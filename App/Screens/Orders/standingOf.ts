import type { OrderStandingFragment } from '@/Data/generated/graphql';
import { getTextWithPrefix } from '@/Utilities/texts';

/** The status of an order, with the step of work that was last completed in it. */
export const standingOf = ({
  status,
  lastStatusHistory,
}: Pick<OrderStandingFragment, 'status' | 'lastStatusHistory'>) =>
  status.name + getTextWithPrefix(lastStatusHistory?.lastCompletedSubStatusHistory?.subStatus.name);
