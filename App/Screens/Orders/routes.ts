import { defineRoutes } from '@/Store/routes';

const orderList = {
  getComponent: () => require('./OrderList').OrderList,
  options: { headerShown: false },
};

export default defineRoutes({
  Order: orderList,
  SampleOrder: orderList,
});
