import type { CustomValue } from '@/Forms/customFields/values';
import { getDynamicColumnValue } from '@/Forms/customFields/values';
import type { Choice } from '@/Forms/defineForm';
import { type Customer, offer, picked, reachOf } from '@/Forms/fields/customerFields';
import type { Form } from '@/Forms/form';
import { type GivenLine, linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import type { WizardParams } from '@/Forms/wizard/openNextStep';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import type { useAppDispatch } from '@/Store/store';
import type { Numeric } from '@/Utilities/numbers';
import type { OrderValue } from '../orderValue';
import { termsOf } from './linesToKeep';

/** What the wizard can be opened with: the lines of a cart or of a copied order, and whom they are for. */
export type Brought = WizardParams & {
  /** That of the list in which the order will stand. */
  orderTypeId?: string;
  data?: Readonly<Record<string, GivenLine>>;
  /** The company's own fields of a copied order. */
  optionalInputs?: readonly CustomValue[];
  /** The sample that is ordered, and its customer. */
  strikeOff?: Choice;
  customer?: Customer;
  mainCurrencyUnit?: Choice;
  exchangeRate?: Numeric;
};

/** Puts it into the draft and the form, where the user goes on with it. */
export function startOrder(
  { skipAddProduct, data = {}, optionalInputs, strikeOff, customer, mainCurrencyUnit, exchangeRate }: Brought,
  form: Form<OrderValue>,
  dispatch: ReturnType<typeof useAppDispatch>,
) {
  const lines = linesFromRecords(skipAddProduct ? data : {});
  if (Object.keys(lines).length) dispatch(orderFormDraft.orderFormSaveProducts(lines));

  if (optionalInputs?.length) {
    const values = getDynamicColumnValue(optionalInputs);
    const fields = optionalInputs.map(({ column }) => [
      column.name,
      { ...column, value: values[column.name] },
    ]);
    dispatch(orderFormDraft.orderFormClearDynamicDraft());
    dispatch(orderFormDraft.orderFormDynamicDraftSuccess(Object.fromEntries(fields)));
  }

  if (mainCurrencyUnit) {
    form.setFieldsValue({ currencyUnitAndExchangeRate: { picker: mainCurrencyUnit, text: exchangeRate } });
  }
  if (strikeOff?.value) {
    form.setFieldsValue({
      strikeOff,
      organization_id: customer?.id ? picked(customer) : null,
      ...reachOf(customer),
    });
    dispatch(offer(customer));
  }
  if (Object.keys(lines).length) {
    dispatch(orderFormDraft.orderFormDraftSourceSuccess('terms', termsOf(form.getFieldsValue())));
    // What is brought tells the category, where nobody has chosen one.
    const isRaw = Object.values(lines).every(({ productVariant }) => productVariant);
    if (isRaw && !form.getFieldValue('variantCategory'))
      form.setFieldsValue({ variantCategory: { value: 'raw', label: '坯布' } });
  }
}
