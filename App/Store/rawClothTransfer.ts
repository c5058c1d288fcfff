/*
 * Keeps the order and the products of a transfer side by side: each action replaces its own field
 * whole, without appending, and leaves the other untouched.
 */
import { defineSlice, merge } from './slice';

/** Holds a raw-cloth transfer while it is put together. */
type State = { order: unknown; products: unknown[] };

const slice = defineSlice(Object.freeze<State>({ order: null, products: [] }), {
  rawClothsTransferOrder: [
    (order: unknown) => ({ order }),
    (state, { order }) => merge<State>(state, { order }),
  ],
  rawClothsTransferProducts: [
    (products: unknown[]) => ({ products }),
    (state, { products }) => merge<State>(state, { products }),
  ],
});

export default slice.creators;
export const { reducer } = slice;
