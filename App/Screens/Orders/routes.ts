import { defineRoutes } from '@/Store/routes';

const orderList = {
  getComponent: () => require('./OrderList').OrderList,
  options: { headerShown: false },
};

const orderDetail = {
  getComponent: () => require('./Detail/OrderDetail').OrderDetail,
  options: { headerShown: false },
};

export default defineRoutes({
  Order: orderList,
  SampleOrder: orderList,
  OrderDetail: orderDetail,
  /** One above another, as after a copy. */
  NestedOrderDetail: orderDetail,
});
