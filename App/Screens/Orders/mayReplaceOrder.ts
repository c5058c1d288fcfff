import type { Customer } from '@/Forms/fields/customerFields';
import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';

/** Asks before the wizard is opened with other lines or values than those of an order that was left unfinished. */
export const mayReplaceOrder = (lines?: readonly string[], customer?: Customer | null) =>
  mayReplaceDraft('orderFormDraft', '订单', lines, undefined, customer);
