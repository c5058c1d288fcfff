/*
 * Copies what a chosen record carries into the `source` of a draft, by plain dispatches and
 * without asking the server. `operateType` picks one of three ways: the columns of a record type,
 * the addresses of a contact's customer, or the addresses and contacts of the record itself. Only
 * the last way calls back. Lists that the record lacks are saved as empty ones, not skipped.
 */
import type { Dispatch } from '@reduxjs/toolkit';
import orderDraft from '@/Store/Drafts/orderDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import productionFormDraft from '@/Store/Drafts/productionFormDraft';
import rawClothsReceptionFormDraft from '@/Store/Drafts/rawClothsReceptionFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import strikeOffFormDraft from '@/Store/Drafts/strikeOffFormDraft';

type Request = Partial<ReturnType<typeof orderDraft.orderDraftOrgRelatedRequest>>;

/** Which draft a flow's record type belongs to, by the name that the flow gives. */
const sourceOf: Record<string, (name: string, source: unknown) => { type: string }> = {
  others: orderDraft.orderDraftSourceSuccess,
  rawClothsReception: rawClothsReceptionFormDraft.rawClothsReceptionFormDraftSourceSuccess,
  shipment: shipmentFormDraft.shipmentFormDraftSourceSuccess,
  production: productionFormDraft.productionFormDraftSourceSuccess,
  strikeOff: strikeOffFormDraft.strikeOffFormDraftSourceSuccess,
};

/** Brings along what belongs to the chosen record type, contact or customer. */
export function getOrderOrgRelatedSource(
  { data, operateType, resource = '', callback }: Request,
  dispatch: Dispatch,
) {
  // A request without data gives an empty record, so the branches below fall back to empty lists
  // instead of throwing.
  const record = (data as { data?: any } | undefined)?.data ?? {};
  const save = orderDraft.orderDraftSourceSuccess;

  if (operateType === 'optionalColumns') {
    // A `resource` that is missing or not in the table leads to the draft of the order form.
    const saveColumns = sourceOf[resource] ?? orderFormDraft.orderFormDraftSourceSuccess;
    dispatch(saveColumns('orderTypeId', record.id));
    dispatch(saveColumns('optionalColumns', record.optionalColumns ?? []));
  } else if (operateType === 'organization_connector') {
    dispatch(save('address', record.customer?.addresses ?? []));
  } else {
    const { addresses: address = [], contacts = [] } = record;
    // Runs before the store is written, so a callback that throws leaves the draft as it was.
    callback?.({ address, contacts });
    dispatch(save('address', address));
    dispatch(save('contacts', contacts));
  }
}
