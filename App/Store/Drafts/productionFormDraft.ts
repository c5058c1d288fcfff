/*
 * Makes a draft whose value field is `productionFormValue`; creators, reducer and types all come
 * from that one `defineDraft` call.
 */
import { defineDraft } from './draft';

const draft = defineDraft('productionForm', 'productionFormValue');

export default draft.creators;
export const {
  INITIAL_STATE,
  reducer,
  types: ProductionFormDraftTypes,
  clearDynamicDraft,
  clearDraft,
} = draft;
export const {
  valuesDraft: productionFormValuesDraft,
  dynamicValuesDraft: dynamicProductionFormValuesDraft,
} = draft;
export * from './draftRules';
