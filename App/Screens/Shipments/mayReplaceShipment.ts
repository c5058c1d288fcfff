import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';

/** Asks before the wizard is opened with other lines than those of a shipment that was left unfinished. */
export const mayReplaceShipment = (lines?: readonly string[]) =>
  mayReplaceDraft('shipmentFormDraft', '出仓单', lines);
