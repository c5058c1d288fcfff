import type { CustomerFragment } from '@/Data/generated/graphql';
import { namedOption } from '@/Forms/recordOptions';
import orderDraft from '@/Store/Drafts/orderDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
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
  orderFormDraft: { record: '订单', save: orderFormDraft.orderFormValuesDraft },
  shipmentFormDraft: { record: '出仓单', save: shipmentFormDraft.shipmentFormValuesDraft },
};

/**
 * Puts the customer into the draft that a wizard opens with. What else the draft holds stays: the user is asked before
 * the goods of one customer become another's. False when he would rather not.
 */
export async function prefill(draft: keyof typeof drafts, customer: CustomerFragment) {
  const { record, save } = drafts[draft];
  const { orderValue, products } = store.getState()[draft];
  const before = orderValue?.organization_id;
  const count = Object.keys(products).length;
  if (count && before?.value && before.value !== customer.id) {
    const message = `${before.label}的${record}还没有提交（${count} 款产品）。继续将改为${customer.name}的${record}，产品保留。`;
    if (!(await dialog.confirm({ title: `有未完成的${record}`, message, confirm: '继续' }))) return false;
  }
  // The wizard offers this customer's addresses and contacts.
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest({ ...namedOption(customer), data: customer }));
  store.dispatch(save({ ...orderValue, ...valuesFrom(customer) }));
  return true;
}
