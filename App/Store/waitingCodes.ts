import { defineSlice, merge } from './slice';

/** Scanned codes whose booking the server hasn't answered yet: should the phone end the app, their user is told. */
type State = { codes: readonly string[] };

const none: State['codes'] = [];

const slice = defineSlice(Object.freeze<State>({ codes: none }), {
  codesWait: [
    (codes: readonly string[]) => ({ codes: codes.length > 0 ? codes : none }),
    (state, { codes }) => merge<State>(state, { codes }),
  ],
});

export const { codesWait } = slice.creators;
export const { reducer } = slice;
