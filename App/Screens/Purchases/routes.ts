/*
 * Ties the purchase and purchase refund route names to the screens that serve them and to the
 * parameters those screens take. Plain screens go through page, and forms go through form together
 * with an operation name. The parameter types are imported as types alone, so this table loads no
 * screen module by naming them.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';
import type { ArrivedGoods } from './Arrival/ArrivedLine';
import type { GoodsToPassOn } from './Arrival/PassGoodsOn';
import type { Brought } from './Create/purchaseValue';
import type { ItemToEdit } from './Create/UpdatePurchaseItem';
import type { OpenedPurchase } from './Detail/usePurchaseSteps';
import type { BoughtLineToRefund, BoughtToRefund } from './Refunds/CreatePurchaseRefund';

/**
 * Every screen sits behind a function that calls require, so its module is loaded when that
 * function runs and not when the table is built. A page or plain form picks one named export,
 * while wizard is handed the whole flow module. Both refund creation routes carry the operation
 * name createPurchaseRefund, one through a wizard and one through a single form.
 */
export default defineRoutes({
  RawClothReceptionsPurchase: page<Scope>(() => require('./PurchaseList').PurchaseList),
  CreateRawClothReceptionPurchase: form(
    'createRawClothsReceptionPurchase',
    wizard<Brought>(() => require('./Create/purchaseFlow')),
  ),
  RawClothReceptionPurchaseDetail: page<OpenedPurchase>(
    () => require('./Detail/PurchaseDetail').PurchaseDetail,
  ),
  MarkRawClothsReceptionAsArrived: form<GoodsToPassOn>(
    'markRawClothsReceptionAsArrived',
    () => require('./Arrival/PassGoodsOn').PassGoodsOn,
  ),
  MarkRawClothsReceptionAsArrivedProductEdit: page<ArrivedGoods>(
    () => require('./Arrival/ArrivedLine').ArrivedLine,
  ),
  RawClothsReceptionDetail: page<OneRecord & { variantCategory?: ProductVariantCategory | null }>(
    () => require('./Detail/RawClothsReceptionDetail').RawClothsReceptionDetail,
  ),
  CreateRawClothsReceptionPurchaseProduct: form<ItemToEdit>(
    'updateRawClothsReceptionItem',
    () => require('./Create/UpdatePurchaseItem').UpdatePurchaseItem,
  ),

  PurchaseRefunds: page(() => require('./Refunds/PurchaseRefundList').PurchaseRefundList),
  PurchaseRefundDetail: page<{ id: string }>(
    () => require('./Refunds/PurchaseRefundDetail').PurchaseRefundDetail,
  ),
  CreatePurchaseRefundDirect: form(
    'createPurchaseRefund',
    wizard(() => require('./Refunds/purchaseRefundFlow')),
  ),
  CreatePurchaseRefund: form<BoughtToRefund>(
    'createPurchaseRefund',
    () => require('./Refunds/CreatePurchaseRefund').CreatePurchaseRefund,
  ),
  CreatePurchaseRefundProductEdit: page<BoughtLineToRefund>(
    () => require('./Refunds/CreatePurchaseRefund').RefundedPurchaseLine,
  ),
});
