/*
 * Makes a draft under its own action prefix, though its value field, `orderValue`, is named as in
 * other drafts.
 */
import { defineDraft } from './draft';

const draft = defineDraft('refundDirectlyForm', 'orderValue');

export default draft.creators;
export const {
  INITIAL_STATE,
  reducer,
  types: RefundDirectlyFormDraftTypes,
  clearDynamicDraft,
  clearDraft,
} = draft;
export const { valuesDraft: orderValuesDraft, dynamicValuesDraft: dynamicOrderValuesDraft } = draft;
export * from './draftRules';
