/*
 * Makes a draft whose value field is `purchaseRefundValue`; its reducer and creators belong
 * together, as one `defineDraft` call yields both.
 */
import { defineDraft } from './draft';

const draft = defineDraft('purchaseRefundForm', 'purchaseRefundValue');

export default draft.creators;
export const {
  INITIAL_STATE,
  reducer,
  types: PurchaseRefundDraftTypes,
  clearDynamicDraft,
  clearDraft,
} = draft;
export const {
  valuesDraft: purchaseRefundValuesDraft,
  dynamicValuesDraft: dynamicPurchaseRefundValuesDraft,
} = draft;
export * from './draftRules';
