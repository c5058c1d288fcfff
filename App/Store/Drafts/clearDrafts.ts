import type { Dispatch } from '@reduxjs/toolkit';
import commonDraft from './commonDraft';
import customerFormDraft from './customerFormDraft';
import factoryPatternFormDraft from './factoryPatternFormDraft';
import orderDraft from './orderDraft';
import orderFormDraft from './orderFormDraft';
import outStorageOrderDraft from './outStorageOrderDraft';
import preOrderFormDraft from './preOrderFormDraft';
import productionFormDraft from './productionFormDraft';
import purchaseRefundFormDraft from './purchaseRefundFormDraft';
import rawClothsReceptionFormDraft from './rawClothsReceptionFormDraft';
import receptionFormDraft from './receptionFormDraft';
import refundDirectlyFormDraft from './refundDirectlyFormDraft';
import refundFormDraft from './refundFormDraft';
import shipmentFormDraft from './shipmentFormDraft';
import strikeOffFormDraft from './strikeOffFormDraft';

/** What a user may have thrown away when they sign out. */
const ofNewRecords = [
  orderDraft.orderClearDraft,
  orderFormDraft.orderFormClearDraft,
  productionFormDraft.productionFormClearDraft,
  preOrderFormDraft.preOrderFormClearDraft,
  factoryPatternFormDraft.factoryPatternFormClearDraft,
  purchaseRefundFormDraft.purchaseRefundFormClearDraft,
  rawClothsReceptionFormDraft.rawClothsReceptionFormClearDraft,
  receptionFormDraft.receptionFormClearDraft,
  refundDirectlyFormDraft.refundDirectlyFormClearDraft,
  shipmentFormDraft.shipmentFormClearDraft,
  strikeOffFormDraft.strikeOffFormClearDraft,
];

const others = [
  customerFormDraft.customerFormClearDraft,
  refundFormDraft.refundFormClearDraft,
  /** Those of the lines of existing records, both. */
  outStorageOrderDraft.clearDraft,
  /** Keeps the values of one form only. */
  () => commonDraft.commonDraftSuccess({ createNewProduct: undefined, createProductVariants: undefined }),
];

/** Empties the drafts of all flows, or only those of new orders, shipments and the like. */
export const clearDrafts =
  ({ onlyNewRecords = false } = {}) =>
  (dispatch: Dispatch) => {
    for (const clear of onlyNewRecords ? ofNewRecords : [...ofNewRecords, ...others]) dispatch(clear());
  };
