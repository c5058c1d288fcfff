/*
 * Makes a draft whose value field is `strikeOffValue`, and exports its reducer along with the
 * matching creators and types.
 */
import { defineDraft } from './draft';

const draft = defineDraft('strikeOffForm', 'strikeOffValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: StrikeOffDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: strikeOffValuesDraft, dynamicValuesDraft: dynamicStrikeOffValuesDraft } = draft;
export * from './draftRules';
