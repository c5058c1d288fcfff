import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { isPermitted, seesCustomers } from '@/Data/permits';
import type { Data } from '@/Data/withData';
import { orderItemPermission, orderPermission } from './queries';

/** For every screen that shows orders: `withData([fetchOrders, ...orderSightQueries], …)`. */
export const orderSightQueries = [fetchCurrentStaffWithRole, orderPermission, orderItemPermission] as const;

/** How much of an order the role shows: the least while it is not known. */
export const orderSight = (answers: Data<typeof orderSightQueries>) => ({
  hideCustomer: !seesCustomers(answers.currentStaffWithRole.viewer),
  /** The terms of payment. */
  showMoney: isPermitted(answers.orderPermission, 'view_price'),
  showPrice: isPermitted(answers.orderItemPermission, 'view_price'),
  showCost: isPermitted(answers.orderItemPermission, 'view_cost'),
});

export type OrderSight = ReturnType<typeof orderSight>;
