/*
 * Follows the download of an update: three actions record its status, its progress or its failure,
 * each setting only the fields it names.
 */
import { defineSlice, merge } from './slice';

type State = {
  data: null;
  /**
   * Null before the first action, true after a status, false after progress or a failure.
   */
  fetching: boolean | null;
  status: unknown;
  /** The share of the running download that has arrived: "0.00" to "1.00". */
  progress: string | number;
  /**
   * Progress resets it to null; a new status does not touch it.
   */
  error: true | null;
  payload?: null;
};

const INITIAL_STATE: State = Object.freeze({
  data: null,
  fetching: null,
  status: null,
  progress: 0,
  error: null,
});

const slice = defineSlice(INITIAL_STATE, {
  codepushStatus: [
    (status: unknown) => ({ status }),
    (state, { status }) => merge(state, { fetching: true, status }),
  ],
  codepushProgress: [
    (progress: string) => ({ progress }),
    (state, { progress }) => merge(state, { fetching: false, error: null, progress }),
  ],
  codepushFailure: [() => ({}), (state) => merge(state, { fetching: false, error: true, payload: null })],
});

export default slice.creators;
export const { reducer } = slice;
