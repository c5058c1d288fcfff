import { defineRoutes, page, type Refetch } from '@/Store/routes';

export default defineRoutes({
  PreorderList: page(() => require('./PreorderList').PreorderList),
  PreorderDetail: page<{ id: string; data?: Refetch }>(
    () => require('./Detail/PreorderDetail').PreorderDetail,
  ),
  UpdatePreorderItem: page<Refetch & { item: { id: string } }>(
    () => require('./Detail/UpdatePreorderItem').UpdatePreorderItem,
  ),
});
