/*
 * Keeps the state of a request together with edited lines, a source and a dynamic payload. The
 * creators shape the actions, and the functions from `./draftRules` work out the next state.
 * Entries with a creator alone name no state change.
 */
import { defineSlice } from '../slice';
import type { OrgCallback } from './draft';
import {
  dynamicSuccess,
  editProduct,
  failure,
  type Line,
  type Lines,
  mergeSource,
  noRequest,
  type Request,
  request,
  success,
  type Values,
} from './draftRules';

type State = Request & {
  /** The lines of an existing record as their edit screens saved them, by line id. */
  product: Lines;
  source: Values | null;
  dynamicPayload: Values | null;
};

/**
 * The freeze is shallow: it stops assignments to these fields, not changes inside `product`.
 */
export const INITIAL_STATE: State = Object.freeze({
  ...noRequest,
  product: {},
  source: null,
  dynamicPayload: null,
});

/**
 * Hands back the same object each time, not a copy, because the keeper compares slices by identity
 * to notice a cleared one and write at once.
 */
export const clearDraft = () => INITIAL_STATE;

const slice = defineSlice(INITIAL_STATE, {
  outStorageOrderDraftRequest: [(data?: unknown) => ({ data }), request],
  outStorageOrderDraftSuccess: [(payload: unknown) => ({ payload }), success],
  outStorageOrderDraftFailure: [() => ({}), failure],
  outStorageEditProduct: [(payload: Line) => ({ payload }), editProduct],
  /** Empties `incomingOrderDraft` too, which answers the same type. */
  clearDraft: [() => ({}), clearDraft],
  outStoragesFailure: [() => ({})],
  outStorageOrderDraftOrgRelatedRequest: [(id: string, callback: OrgCallback) => ({ id, callback })],
  outStorageOrderDraftSourceRequest: [() => ({})],
  outStorageOrderDraftSourceSuccess: [(name: string, source: unknown) => ({ name, source }), mergeSource],
  outStorageOrderDraftSourceFailure: [() => ({})],
  outStorageOrderDraftDynamicSuccess: [(payload: Values) => ({ payload }), dynamicSuccess],
});

export default slice.creators;
export const { reducer, types: OutStorageOrderDraftTypes } = slice;
export { dynamicSuccess as saveDynamic, editProduct, failure, mergeSource, request, success };
