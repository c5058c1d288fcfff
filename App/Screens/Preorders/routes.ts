import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, page, type Refetch, wizard } from '@/Store/routes';
import type { OrderToReserve } from './Create/CreatePreorder';
import type { LineToReserve } from './Create/ReservedOrderLine';

export default defineRoutes({
  PreorderList: page(() => require('./PreorderList').PreorderList),
  PreorderDetail: page<{ id: string; data?: Refetch }>(
    () => require('./Detail/PreorderDetail').PreorderDetail,
  ),
  UpdatePreorderItem: page<Refetch & { item: { id: string } }>(
    () => require('./Detail/UpdatePreorderItem').UpdatePreorderItem,
  ),

  CreatePreorderWithoutOrder: wizard<Refetch & { variantCategory?: ProductVariantCategory }>(() =>
    require('./Create/preorderFlow'),
  ),
  CreatePreorder: page<OrderToReserve>(() => require('./Create/CreatePreorder').CreatePreorder),
  CreatePreorderProductEdit: page<LineToReserve>(
    () => require('./Create/ReservedOrderLine').ReservedOrderLine,
  ),
});
