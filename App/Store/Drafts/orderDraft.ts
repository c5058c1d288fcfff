/*
 * Makes a draft whose value field is `orderValue`, and exports its parts for the store and
 * screens.
 */
import { defineDraft } from './draft';

const draft = defineDraft('order', 'orderValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: OrderDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: orderValuesDraft, dynamicValuesDraft: dynamicOrderValuesDraft } = draft;
export * from './draftRules';
