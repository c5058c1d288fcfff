import { navigate, type Params, returnTo } from '@/Store/navigation';

// A create flow is a stack of steps: `index` takes the base information, `dynamic` the company's own fields where there
// are any, `product` the lines, and `result` shows all of it and creates the record. The preview opens the first steps
// once more above itself to edit them, with `goBackAfterSubmit`; then they lead back to it.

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
