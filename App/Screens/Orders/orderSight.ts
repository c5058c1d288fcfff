import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { isPermitted, seesCustomers } from '@/Data/permits';
import { orderItemPermission, orderPermission } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import type { Params } from '@/Store/navigation';

/** For every screen that shows orders: `withData([fetchOrders, ...orderSightQueries], …)`. */
export const orderSightQueries = [fetchCurrentStaffWithRole, orderPermission, orderItemPermission] as const;

/**
 * How much of an order the role shows: the least while it is not known. Production is followed without customers and
 * prices, whatever the role may see elsewhere.
 */
export function orderSight(answers: Data<typeof orderSightQueries>, opened: Params = {}) {
  const { currentStaffWithRole, orderPermission, orderItemPermission } = answers;
  const isPermittedHere = (...permit: Parameters<typeof isPermitted>) =>
    !opened.isProduceOrder && isPermitted(...permit);
  return {
    hideCustomer: !!opened.hideCustomer || !seesCustomers(currentStaffWithRole.viewer),
    /** The terms of payment. */
    showMoney: isPermittedHere(orderPermission, 'view_price'),
    /** What was charged and paid. */
    isReceivable: isPermittedHere(orderPermission, 'view_receivable'),
    showPrice: isPermittedHere(orderItemPermission, 'view_price'),
    showCost: isPermittedHere(orderItemPermission, 'view_cost'),
  };
}

export type OrderSight = ReturnType<typeof orderSight>;
