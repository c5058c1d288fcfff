/*
 * Ties the names of the preorder screens to their components and to the params each one takes.
 * Components are required inside functions, so their modules load when first needed, and the
 * imports above bring in types only. Both ways of creating a preorder name the same mutation,
 * createPreorder.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, form, page, wizard } from '@/Store/routes';
import type { OrderToReserve } from './Create/CreatePreorder';
import type { LineToReserve } from './Create/ReservedOrderLine';

export default defineRoutes({
  PreorderList: page(() => require('./PreorderList').PreorderList),
  PreorderDetail: page<{ id: string }>(() => require('./Detail/PreorderDetail').PreorderDetail),
  UpdatePreorderItem: form<{ item: { id: string }; preorderId: string }>(
    'updatePreorderItem',
    () => require('./Detail/UpdatePreorderItem').UpdatePreorderItem,
  ),

  CreatePreorderWithoutOrder: form(
    'createPreorder',
    wizard<{ variantCategory?: ProductVariantCategory }>(() => require('./Create/preorderFlow')),
  ),
  CreatePreorder: form<OrderToReserve>(
    'createPreorder',
    () => require('./Create/CreatePreorder').CreatePreorder,
  ),
  CreatePreorderProductEdit: page<LineToReserve>(
    () => require('./Create/ReservedOrderLine').ReservedOrderLine,
  ),
});
