/*
 * Builds the form fields that tie a deposit to the document it is meant for, and turns the chosen
 * one back into the type and id that the server takes. The choice in holdType decides which picker
 * shows, since each compares its own kind with it through ofKind. Some pickers also write the
 * customer, the currency or the amount into the same form when a document is chosen, so the fields
 * work together through form state and not by calling each other. When the form is sent,
 * documentOf reads the kind again and takes the value of the matching field alone: a choice left
 * behind under another kind has no effect.
 */
import type { DepositableType } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { moneyField } from '@/Forms/money/moneyFields';
import type { MoneyValues } from '@/Forms/money/moneyValues';
import { offering } from '@/Forms/money/offering';
import { type ReceiverKind, receiverNames } from '@/Forms/money/receiverFields';
import { unitOption } from '@/Forms/recordOptions';
import { fetchReceptionIndex } from '@/Screens/IncomingStorage/queries';
import { fetchOrdersIndexForCreateDeposit, fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import { fetchProductionSn } from '@/Screens/Productions/queries';
import { fetchRawClothsReceptionIndex } from '@/Screens/Purchases/queries';
import { fetchShipmentsIndex } from '@/Screens/Shipments/queries';
import type { Label } from '@/Utilities/labels';
import { numberText } from '@/Utilities/numbers';
import { fetchStrikeOffSampleCodes } from '../queries';

// The document that a deposit is meant for: its kind first, then one of that kind.

type Holder = { form: { getFieldValue: (name: 'holdType') => Choice | undefined } };

/**
 * The outer call fixes the kind when a field is defined, the inner one runs against the live form.
 * As long as no kind is chosen the comparison is with undefined, so the picker stays hidden.
 */
const ofKind =
  (kind: string) =>
  ({ form }: Holder) =>
    form.getFieldValue('holdType')?.value === kind;

const byNumber = ({ id, number }: { id: string; number: string }) => ({ value: id, label: number });
const byOrderNumber = ({ id, orderNumber }: { id: string; orderNumber: string }) => ({
  value: id,
  label: orderNumber,
});

/**
 * Names just the two form methods that these handlers use, so both a full form and a narrower one
 * fit. The value may be null or missing, because a handler also has to cope with a choice that was
 * cleared.
 */
type Chosen = { form: Pick<Form<MoneyValues>, 'getFieldValue' | 'setFieldsValue'>; value?: Choice | null };

/** Nobody pays for what somebody else gets. */
function takeCustomer({ form, value: document }: Chosen) {
  const customer = document?.data?.customer;
  // Without a customer the empty value is still written: clearing the document clears the customer
  // it brought along, and nobody from an earlier choice remains.
  form.setFieldsValue({ customer: customer && { value: customer.id, label: customer.name } });
}

/** A document is paid for in its own currency. */
function takeCurrency({ form, value: document }: Chosen) {
  const currency = document?.data?.currencyUnitLabel;
  // The exchange rate belongs to the currency it was entered for, so both change in one step. A
  // second document in the same currency leaves a rate that was already entered alone, and a
  // document without a currency changes nothing.
  if (currency && currency.name !== form.getFieldValue('currencyUnit')?.value)
    form.setFieldsValue({ currencyUnit: unitOption(currency), exchangeRate: undefined });
}

/** A deposit isn't used in another currency. */
const isIn = ({ currencyUnitLabel: own }: { currencyUnitLabel: Label | null }, currencyUnit?: string) =>
  !own || !currencyUnit || own.name === currencyUnit;

/**
 * The keys do more than name the labels: they are the values of holdType, the last four are also
 * the names of the fields where documentOf looks, and all but Shipment go to the server as they
 * stand. Renaming one means changing all of these.
 */
const kinds = {
  Order: '订单',
  Shipment: '出仓单',
  RawClothsReception: '采购单',
  Production: '生产计划',
  Reception: '入仓单',
  Sample: '打样任务',
};
type Kind = keyof typeof kinds;

/**
 * The order of the arguments matters: the first kind offered is the one selected at the start, so
 * holdTypeField('Shipment', 'Order') opens on the shipment picker.
 */
export const holdTypeField = (...offered: Kind[]) => {
  const options = offered.map((kind) => ({ value: kind, label: kinds[kind] }));
  return moneyField({
    name: 'holdType',
    label: '关联单号',
    required: true,
    type: 'buttons',
    options,
    initialValue: options[0],
  });
};

/**
 * Chosen here, an order changes no other field. The currency works the other way round: isIn
 * offers the orders that match the currency in the form, and also those that have none.
 */
export const orderField = moneyField({
  name: 'orderId',
  label: '关联订单',
  placeholder: '请选择关联订单',
  showIf: ofKind('Order'),
  render: offering({
    from: fetchOrdersIndexSimple,
    place: 'orders',
    option: byOrderNumber,
    search: 'orderNumberCont',
    isOffered: isIn,
  }),
});

/** The order that waits for a deposit, for a form that takes the customer, the currency and the amount from it. */
export const orderToPayField = moneyField({
  name: 'orderId',
  label: '关联订单',
  placeholder: '请选择关联订单',
  showIf: ofKind('Order'),
  onChange: ({ form, getProps, value: order }) => {
    // The amount due depends on how the form was opened: where the customer is among the fixed
    // fields, the order's purchase deposits count, otherwise its expected deposit.
    const due = getProps('fixed')?.includes('customer') ? 'purchaseDepositsAmount' : 'expectedDepositAmount';
    takeCustomer({ form, value: order });
    takeCurrency({ form, value: order });
    // An amount that somebody typed outlives a change of order, unless it was emptied again. With
    // 500 typed, choosing an order that expects 300 leaves 500; with the field blank, 300 is
    // proposed. A due amount of zero is turned into null first, so it isn't proposed as a figure.
    if (!form.isTyped('debt') || !form.getFieldValue('debt'))
      form.propose({ debt: numberText(order?.data?.[due] || null) }, { orderId: order });
  },
  goesWith: ['customer'],
  render: offering({
    from: fetchOrdersIndexForCreateDeposit,
    place: 'orders',
    option: byOrderNumber,
    search: 'orderNumberCont',
  }),
});

export const shipmentField = moneyField({
  name: 'shipmentId',
  label: '关联出仓单',
  placeholder: '请选择关联出仓单',
  showIf: ofKind('Shipment'),
  // Unlike an order to pay, a shipment brings no amount along: just the customer and the currency
  // are taken from it.
  onChange: (chosen: Chosen) => {
    takeCustomer(chosen);
    takeCurrency(chosen);
  },
  goesWith: ['customer'],
  render: offering({
    from: fetchShipmentsIndex,
    place: 'shipments',
    option: byNumber,
    search: 'numberCont',
  }),
});

/**
 * The fields that say who is paid. The pickers that narrow their list by ofReceiver name them in
 * goesWith, because their offer depends on these values.
 */
const receiver = ['receiverType', ...receiverNames] as const;

/** Nobody is paid for what somebody else delivers. */
function ofReceiver({ receiverType: kind, ...values }: MoneyValues) {
  // The value of the receiver type is at the same time the name of the field that holds the
  // receiver, so one lookup finds it whatever its type. Until both are chosen the result is empty
  // and names nobody.
  const receiver = kind && values[kind.value as ReceiverKind];
  return receiver && { receiverType: kind.value, receiverId: receiver.value };
}

/** What the company pays for in advance. Somebody's own documents are offered where the form says whose. */
export const boughtDocuments = (searchPurchasesBy: 'numberCont' | 'rawClothNameCont') =>
  [
    moneyField({
      name: 'RawClothsReception',
      label: '关联采购单',
      placeholder: '请选择关联采购单',
      showIf: ofKind('RawClothsReception'),
      goesWith: receiver,
      onChange: takeCurrency,
      render: offering({
        from: fetchRawClothsReceptionIndex,
        place: 'rawClothsReceptions',
        option: byNumber,
        search: searchPurchasesBy,
        whose: ofReceiver,
        isOffered: isIn,
      }),
    }),
    moneyField({
      name: 'Production',
      label: '关联生产计划',
      placeholder: '请选择关联生产计划',
      showIf: ofKind('Production'),
      goesWith: receiver,
      render: offering({
        from: fetchProductionSn,
        place: 'productions',
        // Productions carry their number as sn, so byNumber doesn't fit here.
        option: ({ id, sn }) => ({ value: id, label: sn }),
        search: 'snCont',
        whose: ofReceiver,
      }),
    }),
    moneyField({
      name: 'Reception',
      label: '关联入仓单',
      placeholder: '请选择关联入仓单',
      showIf: ofKind('Reception'),
      goesWith: receiver,
      render: offering({
        from: fetchReceptionIndex,
        place: 'receptions',
        option: byNumber,
        search: 'numberCont',
        whose: ofReceiver,
      }),
    }),
    moneyField({
      name: 'Sample',
      label: '关联打样任务',
      placeholder: '请选择关联打样任务',
      showIf: ofKind('Sample'),
      render: offering({
        from: fetchStrikeOffSampleCodes,
        place: 'samples',
        option: byNumber,
        search: 'numberCont',
      }),
    }),
  ] as const;

/** The chosen document as the server takes it; without an id the deposit stays free. */
export function documentOf(values: MoneyValues) {
  // A form without the kind field, or with nothing chosen in it, is treated as one for orders.
  const kind = (values.holdType?.value ?? 'Order') as Kind;
  // These two kinds keep their document under a field name that differs from the kind; the other
  // four are found under the kind itself.
  const received = { Order: values.orderId, Shipment: values.shipmentId };
  const document = kind === 'Order' || kind === 'Shipment' ? received[kind] : values[kind];
  // The type is sent even when the id is undefined. For example, holdType Shipment with shipment 7
  // chosen gives BaseShipment and 7, even if an order is still held in orderId.
  return {
    depositableType: (kind === 'Shipment' ? 'BaseShipment' : kind) as DepositableType,
    depositableId: document?.value,
  };
}
