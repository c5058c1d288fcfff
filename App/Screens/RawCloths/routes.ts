import type { Choice } from '@/Forms/defineForm';
import type { ChosenVariant } from '@/Forms/productLine/ProductLine';
import { defineRoutes, page, record, wizard } from '@/Store/routes';
import type { Offer } from './Cloths/RawClothOfferForm';
import type { BoughtLineToRefund, BoughtToRefund } from './Refunds/CreatePurchaseRefund';

/** A raw cloth, and the variant under which it is kept. */
type OpenedCloth = { data: { id: string; rawClothId?: string } };

export default defineRoutes({
  RawClothList: page<{ type?: string }>(() => require('./Cloths/RawClothList').RawClothList),
  RawClothDetail: record<OpenedCloth>(
    'updateRawCloth',
    () => require('./Cloths/RawClothDetail').RawClothDetail,
  ),
  AuditingRawClothDetail: record<OpenedCloth>(
    'updateRawCloth',
    () => require('./Cloths/RawClothDetail').AuditingRawClothDetail,
  ),
  CreateRawClothOffer: page<{ data: { rawClothId?: string; offerItem?: Offer; update?: boolean } }>(
    () => require('./Cloths/RawClothOfferForm').RawClothOfferForm,
  ),
  CreateRawClothProductVariant: page<{
    /** The one to edit. */
    rawCloth?: { id: string };
    /** Takes the new one over, with what it says of the goods that are made of it. */
    createCallBack?: (values: {
      raw_cloths: Choice;
      specification?: string;
      compsNote?: string;
      compositionsNote?: string;
    }) => void;
    createNewProduct?: (line: { productVariant: ChosenVariant }) => void;
  }>(() => require('./Cloths/RawClothForm').RawClothForm),
  SupplierDetail: record<{ supplierId: string }>(
    'updateFactory',
    () => require('./Suppliers/SupplierDetail').SupplierDetail,
  ),
  /** Hands the new one to the form that lacked it. */
  CreateSupplier: page<{ callback?: (supplier: { id: string; name: string }) => unknown }>(
    () => require('./Suppliers/CreateSupplier').CreateSupplier,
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
