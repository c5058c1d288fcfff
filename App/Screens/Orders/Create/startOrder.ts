import type { CustomValue } from '@/Forms/customFields/values';
import { getDynamicColumnValue } from '@/Forms/customFields/values';
import type { Choice } from '@/Forms/defineForm';
import { broughtFor, type Customer, offer, picked } from '@/Forms/fields/customerFields';
import type { Form } from '@/Forms/form';
import { type GivenLine, linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import { heldFor, noteOffer } from '@/Forms/productLine/offerOfDraft';
import { namedOption } from '@/Forms/recordOptions';
import type { Opened } from '@/Forms/wizard/defineFlow';
import store from '@/Store/store';
import type { Numeric } from '@/Utilities/numbers';
import { type OrderValue, valuesOfCustomer } from '../orderValue';
import { orderFlowDraft, termsOf } from './orderFlowDraft';

/** What the wizard can be opened with: the lines of a cart or of a copied order, and whom they are for. */
export type Brought = Opened & {
  /** The lines are there already, as in a copied record. */
  skipAddProduct?: boolean;
  offerId?: string;
  /** The name of the screen that has opened the flow. */
  route?: string;
  /** The type of the list in which the order will stand. */
  orderTypeId?: string;
  data?: Readonly<Record<string, GivenLine>>;
  /** The company's own fields of a copied order. */
  optionalInputs?: readonly CustomValue[];
  /** The sample that is ordered. */
  strikeOff?: Choice;
  /** For whom the sample was made, or to whom the goods were offered. */
  customer?: Customer | null;
  /** The currency of the prices, where it isn't the company's own. */
  mainCurrencyUnit?: Choice;
  exchangeRate?: Numeric;
};

/** Puts it into the draft and the form, where the user goes on with it. */
export function startOrder(opened: Brought, form: Form<OrderValue>) {
  const { skipAddProduct, data = {}, offerId, optionalInputs } = opened;
  const { strikeOff, customer, mainCurrencyUnit, exchangeRate } = opened;
  const lines = linesFromRecords(skipAddProduct ? data : {});
  const held = heldFor(orderFlowDraft, offerId);
  if (Object.keys(lines).length) orderFlowDraft.saveLines(lines);
  if (Object.keys(lines).length || offerId) noteOffer(orderFlowDraft, opened);

  if (optionalInputs?.length) {
    const values = getDynamicColumnValue(optionalInputs);
    const fields = optionalInputs.map(({ column }) => [
      column.name,
      { ...column, value: values[column.name] },
    ]);
    orderFlowDraft.clearOwnFields();
    orderFlowDraft.saveOwnFields(Object.fromEntries(fields));
  }

  if (mainCurrencyUnit) {
    form.setFieldsValue({ currencyUnitAndExchangeRate: { picker: mainCurrencyUnit, text: exchangeRate } });
  }
  if (strikeOff?.value || offerId) {
    const asOption = strikeOff ? picked : namedOption;
    const owner = customer?.id ? asOption(customer) : null;
    form.setFieldsValue({
      strikeOff,
      ...broughtFor(owner, held, valuesOfCustomer(customer)),
    });
    store.dispatch(offer(customer));
  }
  if (Object.keys(lines).length) {
    // The draft may still say the currency of an order that was left; the prices don't follow it by themselves.
    orderFlowDraft.saveSource('terms', {
      ...termsOf(form.getFieldsValue()),
      currency: mainCurrencyUnit?.value,
    });
    // What is brought tells the category, where nobody has chosen one.
    const isRaw = Object.values(lines).every(({ productVariant }) => productVariant);
    if (isRaw && !form.getFieldValue('variantCategory'))
      form.setFieldsValue({ variantCategory: { value: 'raw', label: '坯布' } });
  }
}
