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

const clears = [
  orderDraft.orderClearDraft,
  orderFormDraft.orderFormClearDraft,
  customerFormDraft.customerFormClearDraft,
  shipmentFormDraft.shipmentFormClearDraft,
  strikeOffFormDraft.strikeOffFormClearDraft,
  refundFormDraft.refundFormClearDraft,
  refundDirectlyFormDraft.refundDirectlyFormClearDraft,
  factoryPatternFormDraft.factoryPatternFormClearDraft,
  receptionFormDraft.receptionFormClearDraft,
  rawClothsReceptionFormDraft.rawClothsReceptionFormClearDraft,
  productionFormDraft.productionFormClearDraft,
  purchaseRefundFormDraft.purchaseRefundFormClearDraft,
  preOrderFormDraft.preOrderFormClearDraft,
  /** Those of the lines of existing records, both. */
  outStorageOrderDraft.clearDraft,
  /** Keeps the values of one form only. */
  () => commonDraft.commonDraftSuccess({ createNewProduct: undefined }),
];

/** Empties the drafts of all flows. */
export const clearDrafts = () => (dispatch: Dispatch) => {
  for (const clear of clears) dispatch(clear());
};
