/*
 * Ties the names of the order routes to their screens and to the params each is opened with. Every
 * screen is required inside a function, so its module loads when that function is called and not
 * when this table is read.
 */
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';
import type { LineToEdit } from './Edit/lineToEdit';
import type { OrderItemChange } from './Edit/useSaveOrderItem';

/**
 * One page under two names: a change to its params touches `Order` and `SampleOrder` alike.
 */
const orderList = page<Scope & { title?: string }>(() => require('./OrderList').OrderList);
const orderDetail = page<OneRecord & { withoutAction?: boolean }>(
  () => require('./Detail/OrderDetail').OrderDetail,
);

/**
 * The forms that correct an order share `updateOrderItem`, the whole order's form included.
 * `CreateOrder` hands `wizard` a whole module instead of one exported screen.
 */
export default defineRoutes({
  Order: orderList,
  SampleOrder: orderList,
  OrderDetail: orderDetail,
  /** One above another, as after a copy. */
  NestedOrderDetail: orderDetail,
  AuditingOrderDetail: page<OneRecord>(() => require('./Detail/AuditingOrderDetail').AuditingOrderDetail),
  /** For those who follow production. */
  ProduceOrders: page<{ defaultActiveIndex?: number; defaultDate?: string }>(
    () => require('./Follow/ProduceOrders').ProduceOrders,
  ),
  OrdersWithProduction: page(() => require('./Follow/OrdersWithProduction').OrdersWithProduction),
  /** Whoever may only hurry an order or complete it doesn't correct it. */
  UpdateOrder: form<OneRecord>('updateOrderItem', () => require('./Edit/UpdateOrder').UpdateOrder),
  UpdateOrderItem: form<{ data: LineToEdit }>(
    'updateOrderItem',
    () => require('./Edit/UpdateOrderItem').UpdateOrderItem,
  ),
  OrderItemEditReason: form<OrderItemChange & { update?: () => unknown }>(
    'updateOrderItem',
    () => require('./Edit/OrderItemEditReason').OrderItemEditReason,
  ),
  CreateOrder: form(
    'createOrder',
    wizard(() => require('./Create/orderFlow')),
  ),
});
