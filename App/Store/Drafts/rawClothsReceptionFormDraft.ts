/*
 * Makes a draft whose value field is `rawClothsReceptionValue`, and passes on the shared draft
 * rules beside the parts of its own.
 */
import { defineDraft } from './draft';

const draft = defineDraft('rawClothsReceptionForm', 'rawClothsReceptionValue');

export default draft.creators;
export const {
  INITIAL_STATE,
  reducer,
  types: RawClothsReceptionDraftTypes,
  clearDynamicDraft,
  clearDraft,
} = draft;
export const {
  valuesDraft: rawClothsReceptionValuesDraft,
  dynamicValuesDraft: dynamicRawClothsReceptionValuesDraft,
} = draft;
export * from './draftRules';
