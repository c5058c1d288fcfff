import { defineRoutes, type OneRecord, page, record, type Scope, wizard } from '@/Store/routes';
import type { OrderItemChange } from './Edit/useSaveOrderItem';

const orderList = page<Scope & { title?: string }>(() => require('./OrderList').OrderList);
const orderDetail = record<OneRecord & { withoutAction?: boolean }>(
  'updateOrder',
  () => require('./Detail/OrderDetail').OrderDetail,
);

export default defineRoutes({
  Order: orderList,
  SampleOrder: orderList,
  OrderDetail: orderDetail,
  /** One above another, as after a copy. */
  NestedOrderDetail: orderDetail,
  AuditingOrderDetail: record<OneRecord>(
    'updateOrder',
    () => require('./Detail/AuditingOrderDetail').AuditingOrderDetail,
  ),
  /** For those who follow production. */
  ProduceOrders: page<{ defaultActiveIndex?: number; defaultDate?: string }>(
    () => require('./Follow/ProduceOrders').ProduceOrders,
  ),
  OrdersWithProduction: page(() => require('./Follow/OrdersWithProduction').OrdersWithProduction),
  UpdateOrder: page<OneRecord>(() => require('./Edit/UpdateOrder').UpdateOrder),
  UpdateOrderItem: page<{ data: object }>(() => require('./Edit/UpdateOrderItem').UpdateOrderItem),
  OrderItemEditReason: page<OrderItemChange & { update?: () => unknown }>(
    () => require('./Edit/OrderItemEditReason').OrderItemEditReason,
  ),
  CreateOrder: wizard(() => require('./Create/orderFlow')),
});
