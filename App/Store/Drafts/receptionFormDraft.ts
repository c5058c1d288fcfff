/*
 * Makes a draft whose value field is `receptionValue`, and renames its two value functions after
 * that field.
 */
import { defineDraft } from './draft';

const draft = defineDraft('receptionForm', 'receptionValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: ReceptionDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: receptionValuesDraft, dynamicValuesDraft: dynamicReceptionValuesDraft } = draft;
export * from './draftRules';
