/*
 * Holds a stock check's request state together with the chosen storage and the cloths gathered so
 * far. Choosing or adding also ends a pending fetch and drops the last error.
 */
import { failure, noRequest, type Request, request, success } from './Drafts/draftRules';
import { defineSlice, merge } from './slice';

type Position = { id: string };
type BatchCloth = { id: string };
type State = Request & { selectedStorage: Position | null; batchCloths: BatchCloth[] };

export const INITIAL_STATE: State = Object.freeze({ ...noRequest, selectedStorage: null, batchCloths: [] });

export const selectStorage = (state: State, { payload }: { payload: Position }) =>
  merge(state, { fetching: false, error: null, selectedStorage: payload });

/**
 * Builds a new array, because the start state is frozen only at its top level: a push would change
 * the list that clearDraft returns to. The same cloth added twice is listed twice.
 */
export const addBatchCloth = (state: State, { payload }: { payload: BatchCloth }) =>
  merge(state, { fetching: false, error: null, batchCloths: [...state.batchCloths, payload] });

export const clearDraft = () => INITIAL_STATE;

const slice = defineSlice(INITIAL_STATE, {
  stockCheckRequest: [(data?: unknown) => ({ data }), request],
  stockCheckSuccess: [(payload: unknown) => ({ payload }), success],
  stockCheckSelectStorage: [(payload: Position) => ({ payload }), selectStorage],
  addBatchCloth: [(payload: BatchCloth) => ({ payload }), addBatchCloth],
  stockCheckClearDraft: [() => ({}), clearDraft],
  stockCheckFailure: [() => ({}), failure],
});

export default slice.creators;
export const { reducer, types: StockCheckTypes } = slice;
export { failure, request, success };
