import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, type OneRecord, page, record, type Scope, wizard } from '@/Store/routes';
import type { ArrivedGoods } from './Arrival/ArrivedLine';
import type { GoodsToPassOn } from './Arrival/PassGoodsOn';
import type { Brought } from './Create/purchaseValue';
import type { ItemToEdit } from './Create/UpdatePurchaseItem';
import type { BoughtLineToRefund, BoughtToRefund } from './Refunds/CreatePurchaseRefund';

/** A purchase as the screen that opens it knows it. */
export type OpenedPurchase = {
  data: {
    id: string;
    /** The route of the list, see `fromPurchaseList`. */
    route?: string;
    variantCategory?: ProductVariantCategory | null;
  };
  variantCategory?: ProductVariantCategory | null;
  payeeId?: string;
};

export default defineRoutes({
  RawClothReceptionsPurchase: page<Scope>(() => require('./PurchaseList').PurchaseList),
  CreateRawClothReceptionPurchase: wizard<Brought>(() => require('./Create/purchaseFlow')),
  RawClothReceptionPurchaseDetail: record<OpenedPurchase>(
    'updateRawClothsReception',
    () => require('./Detail/PurchaseDetail').PurchaseDetail,
  ),
  MarkRawClothsReceptionAsArrived: page<GoodsToPassOn>(() => require('./Arrival/PassGoodsOn').PassGoodsOn),
  MarkRawClothsReceptionAsArrivedProductEdit: page<ArrivedGoods>(
    () => require('./Arrival/ArrivedLine').ArrivedLine,
  ),
  RawClothsReceptionDetail: record<OneRecord & { variantCategory?: ProductVariantCategory | null }>(
    'updateRawClothsReception',
    () => require('./Detail/RawClothsReceptionDetail').RawClothsReceptionDetail,
  ),
  CreateRawClothsReceptionPurchaseProduct: page<ItemToEdit>(
    () => require('./Create/UpdatePurchaseItem').UpdatePurchaseItem,
  ),

  PurchaseRefunds: page(() => require('./Refunds/PurchaseRefundList').PurchaseRefundList),
  PurchaseRefundDetail: record<{ id: string }>(
    'updatePurchaseRefundReturnStatus',
    () => require('./Refunds/PurchaseRefundDetail').PurchaseRefundDetail,
  ),
  CreatePurchaseRefundDirect: wizard(() => require('./Refunds/purchaseRefundFlow')),
  CreatePurchaseRefund: page<BoughtToRefund>(
    () => require('./Refunds/CreatePurchaseRefund').CreatePurchaseRefund,
  ),
  CreatePurchaseRefundProductEdit: page<BoughtLineToRefund>(
    () => require('./Refunds/CreatePurchaseRefund').RefundedPurchaseLine,
  ),
});
