/*
 * Widens a draft from `defineDraft` by one action that adds product lines. Creators, reducer and
 * types come from the widened slice, the clearing functions from the draft.
 */
import { defineSlice, merge } from '../slice';
import { type Draft, defineDraft } from './draft';
import type { Lines } from './draftRules';

const draft = defineDraft('factoryPatternForm', 'orderValue');

type State = Draft<'orderValue'>;

/**
 * With lines a and b held, a payload of b and c keeps a, replaces b whole and adds c.
 */
const mergeProducts = (state: State, { payload }: { payload: Lines }) =>
  merge(state, { products: { ...state.products, ...payload } });

const table = {
  ...draft.table,
  factoryPatternFormSaveProductsMerge: [(payload: Lines) => ({ payload }), mergeProducts],
} as const;

const slice = defineSlice<State, typeof table>(draft.INITIAL_STATE, table);

export default slice.creators;
export const { reducer, types: OrderDraftTypes } = slice;
export const { INITIAL_STATE, clearDynamicDraft, clearDraft } = draft;
export const { valuesDraft: orderValuesDraft, dynamicValuesDraft: dynamicOrderValuesDraft } = draft;
export * from './draftRules';
