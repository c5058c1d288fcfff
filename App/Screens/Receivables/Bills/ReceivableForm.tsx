/*
 * Chooses between three forms by what the route carries: merging several receivables, editing one,
 * or creating one by hand. The merging and creating forms are built here with moneyForm, and both
 * put their common input together in sharedOf. What the route already fixes, such as a shipment or
 * a customer, decides which fields are left out, locked or filled in beforehand.
 */
import type { ColorTag } from '@/Data/generated/graphql';
import {
  agreedRate,
  amountField,
  chosenCurrency,
  colourField,
  customerField,
  dayField,
  debtSign,
  fundTypeField,
  moneyField,
  noteField,
  productField,
  reasonField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import type { MoneyValues } from '@/Forms/money/moneyValues';
import { unitOption } from '@/Forms/recordOptions';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { getExchangeRate } from '@/Utilities/numbers';
import { createReceivable, mergeReceivable } from '../queries';
import { EditReceivable } from './EditReceivable';

const taxField = moneyField({ name: 'taxInclusive', label: '是否含税', type: 'tick' });

/** One customer where all have the same. Two may bear one name. */
function commonCustomer(ids: readonly string[] = [], names: readonly string[] = []) {
  // Ids are compared, not names. Ids a, a give a with the first name; a, b give nothing, and
  // neither does an empty list, so the user has to choose.
  const [id] = ids;
  return id && ids.every((each) => each === id) ? { value: id, label: names[0] ?? '' } : undefined;
}

/**
 * Forms the second card of both forms, and its keys are the ones sharedOf reads.
 */
const dates = [dayField('debtDate', '交易日期', true), dayField('repayDate', '应还款日')] as const;

/** One bill made of several in one currency, whose rate may be agreed anew. */
const MergedReceivable = moneyForm<'CreateReceivable'>()({
  data: [mergeReceivable],
  inHeader: true,
  cards: [[fundTypeField, customerField, agreedRate, noteField, reasonField], dates],
  mode: (
    { receivableIds = [], receivableCustomerIds, receivableCustomers, booked },
    { mergeReceivable },
  ) => ({
    title: '合并应收记录',
    start: { customer: commonCustomer(receivableCustomerIds, receivableCustomers), repayDate: undefined },
    // No amount is sent, just the ids of the bills to merge. The rate comes from the raw form
    // value through getExchangeRate.
    send: (values, { note }) =>
      mergeReceivable({
        variables: {
          input: {
            ...sharedOf(values),
            ids: [...receivableIds],
            exchangeRate: getExchangeRate(values.exchangeRate),
            note,
          },
        },
      }),
    success: '合并成功',
    booked,
  }),
});

/** What is billed by hand. */
const NewReceivable = moneyForm<'CreateReceivable'>()({
  data: [createReceivable],
  inHeader: true,
  cards: [
    [
      fundTypeField,
      customerField,
      ...chosenCurrency,
      debtSign,
      amountField('金额'),
      taxField,
      productField,
      colourField,
      noteField,
      reasonField,
    ],
    dates,
  ],
  // A shipment settles the currency, so both currency fields go and its unit is used. A given
  // customer is locked, and the tax question is dropped.
  mode: ({ shipment, customerId, customerName }, { createReceivable }) => ({
    title: '创建应收记录',
    without: [
      ...(shipment ? (['currencyUnit', 'exchangeRate'] as const) : []),
      ...(customerId ? (['taxInclusive'] as const) : []),
    ],
    fixed: customerId ? ['customer'] : [],
    currency: shipment && unitOption(shipment.currencyUnitLabel),
    start: {
      customer: customerId ? { value: customerId, label: customerName ?? '' } : undefined,
      colorTag: { value: null, label: '无颜色' },
      repayDate: undefined,
    },
    // Optional parts are spread in by condition, so their keys are absent when they do not apply.
    // The tax answer is sent only when its field was shown, and an untouched tick counts as false.
    send: (values, { amount, currencyUnit, exchangeRate, note }) =>
      createReceivable({
        variables: {
          input: {
            ...sharedOf(values),
            ...(shipment && { receiveableType: 'BaseShipment', receiveableId: shipment.id }),
            ...(!customerId && { taxInclusive: !!values.taxInclusive }),
            amount,
            currencyUnit,
            exchangeRate,
            note,
            productId: values.product?.value,
            colorTag: (values.colorTag?.value ?? null) as ColorTag | null,
          },
        },
      }),
    success: '创建成功',
  }),
});

/**
 * A function declaration, so the forms above can use it. The customer must be chosen by the time
 * this runs, since its value is read without a check.
 */
function sharedOf(values: MoneyValues) {
  return {
    fundTypeId: values.fundTypeId?.value,
    customerId: values.customer!.value,
    debtAt: formatDate(values.debtDate),
    dueAt: formatDate(values.repayDate) || undefined,
    reason: values.reason ?? '',
  };
}

export function ReceivableForm(screen: Screen) {
  const { receivableId, receivableIds } = paramsOf<'CreateReceivable'>(screen.route);
  // The order matters: a list of ids wins over a single id, and even an empty list leads to
  // merging. With neither, a new receivable is created.
  const Form = receivableIds ? MergedReceivable : receivableId ? EditReceivable : NewReceivable;
  return <Form {...screen} />;
}
