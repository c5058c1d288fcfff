import orderDraft from '@/Store/Drafts/orderDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import refundDirectlyFormDraft from '@/Store/Drafts/refundDirectlyFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import type { RootState } from '@/Store/store';
import type { FormType } from './lines';
import type { UnitOption } from './ProductLine';

const drafts = {
  Order: {
    read: (state: RootState) => state.orderFormDraft,
    save: orderFormDraft.orderFormSaveProduct,
    remove: orderFormDraft.orderFormRemoveProductItem,
  },
  Shipment: {
    read: (state: RootState) => state.shipmentFormDraft,
    save: shipmentFormDraft.shipmentFormSaveProduct,
    remove: shipmentFormDraft.shipmentFormRemoveProductItem,
  },
  Refund: {
    read: (state: RootState) => state.refundDirectlyFormDraft,
    save: refundDirectlyFormDraft.refundDirectlyFormSaveProduct,
    remove: refundDirectlyFormDraft.refundDirectlyFormRemoveProductItem,
  },
};

const draftOfNoFlow = {
  read: (state: RootState) => state.orderDraft,
  save: orderDraft.orderSaveProduct,
  remove: orderDraft.orderRemoveProductItem,
};

/** The draft that holds the lines of a flow. */
export const lineDraft = (formType: FormType) => (formType && drafts[formType]) || draftOfNoFlow;

/** The currency that was chosen in the flow's first step. */
export function chosenCurrency(state: RootState, formType: FormType): UnitOption | undefined {
  const { orderValue } = lineDraft(formType).read(state);
  return orderValue?.currencyUnitAndExchangeRate?.picker ?? orderValue?.currencyUnit;
}
