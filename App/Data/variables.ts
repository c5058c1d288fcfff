import type { Source } from './query';

// What the variables of many queries have in common.

/** The order in which most lists open. */
export const newestFirst = { field: 'CreatedAt', direction: 'DESC' } as const;

const ofOrder = ['OrderDetail', 'NestedOrderDetail', 'AuditingOrderDetail'];

/** Whether a screen shows one order: then it is the `data` of the route. Elsewhere `data` may belong to an order. */
export const showsOrder = (name: string) => ofOrder.includes(name);

/** The order that the route shows, or to which its record belongs. */
export const orderIdOf = ({ name, params }: Source['route']): string | undefined =>
  params?.data?.[showsOrder(name) ? 'id' : 'orderId'];
