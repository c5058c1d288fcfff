/*
 * Keeps two display switches, both on at the start, as the payload of a request state whose rules
 * are shared with the drafts. A success may carry just one switch, so it goes through
 * mergeSuccess.
 */
import { failure, mergeSuccess, noRequest, type Request, request } from './Drafts/draftRules';
import { defineSlice } from './slice';

/** Which amounts of the finance panel are shown; the others are masked. */
type ShowSetting = { showReceivableItem: boolean; showPayableItem: boolean };

export const INITIAL_STATE: Request<ShowSetting> = Object.freeze({
  ...noRequest,
  payload: { showReceivableItem: true, showPayableItem: true },
});

const slice = defineSlice(INITIAL_STATE, {
  showSettingRequest: [(data?: unknown) => ({ data }), request],
  showSettingSuccess: [(payload: Partial<ShowSetting>) => ({ payload }), mergeSuccess],
  showSettingFailure: [() => ({}), failure],
});

export default slice.creators;
export const { reducer, types: ShowSettingTypes } = slice;
