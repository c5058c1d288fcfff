import { type Customer, offer, reachOf } from '@/Forms/fields/customerFields';
import { namedOption } from '@/Forms/recordOptions';
import { progressOf } from '@/Forms/wizard/mayReplaceDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import shipmentFormDraft from '@/Store/Drafts/shipmentFormDraft';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import type { Label } from '@/Utilities/labels';
import { valuesOfCustomer } from '../Orders/orderValue';

/** The customer as his page shows him. */
type Shown = Customer & { customerTypeLabel?: Label | null };

/** What an order or a shipment takes over from its customer. */
const valuesFrom = (customer: Customer) => ({
  organization_id: namedOption(customer),
  ...reachOf(customer),
  taxInclusive: !!customer.taxInclusive,
});

/** How he pays, as if he had been chosen in the order itself. */
const termsFor = ({ customerTypeLabel, ...customer }: Shown) => ({
  billingType: valuesOfCustomer({ ...customer, customerType: customerTypeLabel?.name }).billingType,
});

const drafts = {
  orderFormDraft: { record: '订单', save: orderFormDraft.orderFormValuesDraft },
  shipmentFormDraft: { record: '出仓单', save: shipmentFormDraft.shipmentFormValuesDraft },
};

/**
 * Puts the customer into the draft that a wizard opens with. What else the draft holds stays: the user is asked before
 * the goods of one customer become another's. False when he would rather not.
 */
export async function prefill(draft: keyof typeof drafts, customer: Shown) {
  const { record, save } = drafts[draft];
  const { orderValue, products } = store.getState()[draft];
  const before = orderValue?.organization_id;
  const count = Object.keys(products).length;
  const isOther = !!before?.value && before.value !== customer.id;
  if (count && isOther) {
    const message = `${before.label}的${record}${progressOf(draft)}（${count} 款产品）。继续将改为${customer.name}的${record}，产品保留。`;
    if (!(await dialog.confirm({ title: `有未完成的${record}`, message, confirm: '继续' }))) return false;
  }
  // The wizard offers this customer's addresses and contacts.
  store.dispatch(offer(customer));
  // Whoever comes back to an order of the same customer keeps the address that he has chosen for it.
  if (before?.value === customer.id) return true;
  const forOrder = draft === 'orderFormDraft' && {
    ...termsFor(customer),
    ...(isOther && { strikeOff: null }),
  };
  store.dispatch(save({ ...orderValue, ...valuesFrom(customer), ...forOrder }));
  return true;
}
