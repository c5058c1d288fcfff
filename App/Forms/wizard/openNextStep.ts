import { navigate, type Params, replace, returnTo } from '@/Store/navigation';
import store from '@/Store/store';
import { getParentRoute, getParentRouteKey } from '@/Utilities/routes';

// A create flow is a stack of steps: `index` takes the base information, `dynamic` the company's own fields where there
// are any, `product` the lines, and `result` shows all of it and creates the record. The preview opens the first steps
// once more above itself to edit them, with `goBackAfterSubmit`; then they lead back to it.
//
// How a flow is written, after that of orders:
// - Its route is `{ steps: { index, dynamic, product, result } }`, and its draft one of `Store/Drafts`.
// - `index` is a `FormScreen` with its action `inHeader`, on a `useDraftForm`. Its `useSubmit` saves the values in the
//   draft (`send`) and leads on (`leave: () => openNextStep(params, ownFields)`). A `ClearDraftButton` stands `below`: it
//   empties the draft, and calls `startAnew`.
// - `dynamic` is a `CustomFieldsStep`. `product` is the `ProductItemFormScreen`; a `GoodsLineStep` where goods are only
//   moved; a step of its own on `useLineStep` where lines hold something else.
// - `result` has a `PreviewHeader`. Its `useSubmit` names the `draft`: that one is sent once at a time, and after a lost
//   answer not again unasked. `useFlowEnd` empties it when the answer comes, wherever the user is by then.
// - Who opens the flow with lines or values asks `mayReplaceDraft` first.

/** What a step is opened with; the steps hand it on, together with what belongs to their flow. */
export type WizardParams = Params & {
  goBackAfterSubmit?: boolean;
  /** The lines are there already, as in a copied record. */
  skipAddProduct?: boolean;
};

/** Leads on from `index`, or from `dynamic` when the company's own fields are done. */
export function openNextStep(params: WizardParams, ownFields: readonly unknown[] = []) {
  if (ownFields.length) navigate('dynamic', params);
  else if (params.goBackAfterSubmit) returnTo('result');
  else navigate(params.skipAddProduct ? 'result' : 'product', params);
}

/** Opens the shown flow anew at its first step, also from a step that edits: an emptied draft has nothing to preview. */
export function startAnew(params?: WizardParams) {
  const { nav } = store.getState();
  replace(getParentRouteKey(nav), getParentRoute(nav), params);
}
