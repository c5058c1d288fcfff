/*
 * Makes a draft whose value field is `orderValue`; the two value functions are exported under
 * names that other drafts use too.
 */
import { defineDraft } from './draft';

const draft = defineDraft('shipmentForm', 'orderValue');

export default draft.creators;
export const { INITIAL_STATE, reducer, types: ShipmentFormDraftTypes, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: orderValuesDraft, dynamicValuesDraft: dynamicOrderValuesDraft } = draft;
export * from './draftRules';
