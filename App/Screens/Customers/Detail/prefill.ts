import type { CustomerFragment } from '@/Data/generated/graphql';
import { namedOption } from '@/Forms/recordOptions';
import orderDraft from '@/Store/Drafts/orderDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import store from '@/Store/store';
import { getAddressText } from '@/Utilities/texts';

const nobody = { value: null, label: null };

/** What an order or a shipment takes over from its customer. */
function valuesFrom(customer: CustomerFragment) {
  const [contact] = customer.contacts;
  const [address] = customer.addresses;
  return {
    organization_id: namedOption(customer),
    organization_connector: contact ? namedOption(contact) : nobody,
    connector_phone: contact?.mobile ? { value: contact.mobile, label: contact.mobile } : nobody,
    receiver_address: { value: address?.id ?? null, label: getAddressText(address) },
    taxInclusive: !!customer.taxInclusive,
  };
}

const drafts = {
  orderFormDraft: orderFormDraft.orderFormValuesDraft,
  shipmentFormDraft: shipmentFormDraft.shipmentFormValuesDraft,
};

/** Puts the customer into the draft that a wizard opens with. What else the draft holds stays. */
export function prefill(draft: keyof typeof drafts, customer: CustomerFragment) {
  // The wizard offers this customer's addresses and contacts.
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest({ ...namedOption(customer), data: customer }));
  const held = store.getState()[draft].orderValue;
  store.dispatch(drafts[draft]({ ...held, ...valuesFrom(customer) }));
}
