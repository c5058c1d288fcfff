import type { RootState } from '@/Store/store';
import { flowDraft } from '../wizard/flowDraft';
import type { FormType } from './lines';
import type { UnitOption } from './ProductLine';

/** What the lines of a sale read of the base information. */
type Terms = {
  currencyUnitAndExchangeRate?: { picker?: UnitOption | null } | null;
  currencyUnit?: UnitOption | null;
};

const drafts = {
  Order: flowDraft<Terms>('orderFormDraft'),
  Shipment: flowDraft<Terms>('shipmentFormDraft'),
  Refund: flowDraft<Terms>('refundDirectlyFormDraft'),
};

const draftOfNoFlow = flowDraft<Terms>('orderDraft');

/** The draft that holds the lines of a flow. */
export const lineDraft = (formType: FormType) => (formType && drafts[formType]) || draftOfNoFlow;

/** The currency that was chosen in the flow's first step. */
export function chosenCurrency(state: RootState, formType: FormType): UnitOption | undefined {
  const { values } = lineDraft(formType).read(state);
  return values.currencyUnitAndExchangeRate?.picker ?? values.currencyUnit ?? undefined;
}
