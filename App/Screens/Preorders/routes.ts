import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, page, record, wizard } from '@/Store/routes';
import type { OrderToReserve } from './Create/CreatePreorder';
import type { LineToReserve } from './Create/ReservedOrderLine';

export default defineRoutes({
  PreorderList: page(() => require('./PreorderList').PreorderList),
  PreorderDetail: record<{ id: string }>(
    'finishPreorder',
    () => require('./Detail/PreorderDetail').PreorderDetail,
  ),
  UpdatePreorderItem: page<{ item: { id: string } }>(
    () => require('./Detail/UpdatePreorderItem').UpdatePreorderItem,
  ),

  CreatePreorderWithoutOrder: wizard<{ variantCategory?: ProductVariantCategory }>(() =>
    require('./Create/preorderFlow'),
  ),
  CreatePreorder: page<OrderToReserve>(() => require('./Create/CreatePreorder').CreatePreorder),
  CreatePreorderProductEdit: page<LineToReserve>(
    () => require('./Create/ReservedOrderLine').ReservedOrderLine,
  ),
});
