import { defineSlice } from '../slice';
import {
  editProduct,
  failure,
  type Line,
  type Lines,
  noRequest,
  type Request,
  request,
  success,
} from './draftRules';

type State = Request & {
  /** The lines of an existing record as their edit screens saved them, by line id. */
  product: Lines;
};

export const INITIAL_STATE: State = Object.freeze({ ...noRequest, product: {} });

export const clearDraft = () => INITIAL_STATE;

const slice = defineSlice(INITIAL_STATE, {
  incomingOrderDraftRequest: [(data?: unknown) => ({ data }), request],
  incomingOrderDraftSuccess: [(payload: unknown) => ({ payload }), success],
  incomingOrderDraftFailure: [() => ({}), failure],
  incomingEditProduct: [(payload: Line) => ({ payload }), editProduct],
  /** Empties `outStorageOrderDraft` too, which answers the same type. */
  clearDraft: [() => ({}), clearDraft],
});

export default slice.creators;
export const { reducer, types: IncomingOrderDraftTypes } = slice;
export { editProduct, failure, request, success };
