import type { Customer } from '@/Forms/fields/customerFields';
import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';

/** Asks before the wizard is opened with other lines than those of a shipment that was left unfinished. */
export const mayReplaceShipment = (lines?: readonly string[], customer?: Customer | null) =>
  mayReplaceDraft('shipmentFormDraft', '出仓单', lines, undefined, customer);
