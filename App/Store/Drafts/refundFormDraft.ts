/*
 * Adds line editing to a draft from `defineDraft`. The creators, reducer and types exported are
 * those of the widened slice; the draft's own would not include the edit.
 */
import { defineSlice } from '../slice';
import { type Draft, defineDraft } from './draft';
import { editProduct, type Line, type Lines } from './draftRules';

const draft = defineDraft('refundForm', 'refundValue');

type State = Draft<'refundValue'> & {
  /** What was changed on the shipment's items, by item id. */
  product?: Lines;
};

/**
 * The draft's entries come first, so one written here wins over a namesake.
 */
const table = {
  ...draft.table,
  refundFormEditProduct: [(payload: Line) => ({ payload }), editProduct],
} as const;

const slice = defineSlice<State, typeof table>(draft.INITIAL_STATE, table);

export default slice.creators;
export const { reducer, types: RefundDraftTypes } = slice;
export const { INITIAL_STATE, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: refundValuesDraft, dynamicValuesDraft: dynamicRefundValuesDraft } = draft;
export * from './draftRules';
