/*
 * Keeps values by name in one slice, where a success adds to those already held.
 */
import { defineSlice } from '../slice';
import { failure, mergeSuccess, noRequest, type Request, request, type Values } from './draftRules';

export const INITIAL_STATE: Request<Values> = Object.freeze({ ...noRequest, payload: {} });

/**
 * A request or a failure sets the payload to null, so the next success starts from nothing.
 */
const slice = defineSlice(INITIAL_STATE, {
  commonDraftRequest: [(data?: unknown) => ({ data }), request],
  commonDraftSuccess: [(payload: Values) => ({ payload }), mergeSuccess],
  commonDraftFailure: [() => ({}), failure],
});

export default slice.creators;
export const { reducer, types: CommonDraftTypes } = slice;
export { failure, mergeSuccess as success, request };
