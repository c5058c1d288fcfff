/*
 * Builds a draft slice with `customerForm` before its action names and its base values under
 * `customerValue`.
 */
import { defineDraft } from './draft';

const draft = defineDraft('customerForm', 'customerValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: CustomerDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: customerValuesDraft, dynamicValuesDraft: dynamicCustomerValuesDraft } = draft;
export * from './draftRules';
