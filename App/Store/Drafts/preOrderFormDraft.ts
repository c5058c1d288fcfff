/*
 * Makes a draft whose value field is `preOrderValue`, and exports its parts under names that tell
 * it apart.
 */
import { defineDraft } from './draft';

const draft = defineDraft('preOrderForm', 'preOrderValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: preOrderDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: preOrderValuesDraft, dynamicValuesDraft: dynamicPreOrderValuesDraft } = draft;
export * from './draftRules';
