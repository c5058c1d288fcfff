/*
 * Describes the part of the shipping form that concerns the shipment as a whole and not its lines.
 * `valuesOf` turns an order into starting values, and `defaults` fill in warehouse, category and
 * people to tell from loaded data. Those people depend on the warehouse, so they are worked out
 * through `noticersOf` both at the start and whenever the warehouse changes. Which fields show
 * depends partly on what the opener passes, such as a plan or the currency of the order, and
 * partly on the category chosen in the form.
 */
import { DateField } from '@/Components/Dates/DateField';
import { SelectField } from '@/Components/Pickers/SelectField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { fetchShipmentBatchCategory } from '@/Data/enumQueries';
import type { OrderToShipQuery } from '@/Data/generated/graphql';
import { fetchShipmentNoticersSetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { dynamicGPLCompose } from '@/Forms/customFields/dynamicGPLCompose';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { warehouseAttention } from '@/Forms/fields/attentions';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { colorTagField } from '@/Forms/fields/colorTagField';
import {
  addressOption,
  type CustomerValues,
  customerFields,
  offer,
  phoneOption,
  reachOf,
} from '@/Forms/fields/customerFields';
import { invoiceTitleField, logisticsCompanyField } from '@/Forms/fields/newChoices';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { enumOptions, namedOption, unitOption } from '@/Forms/recordOptions';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { noticersFrom } from '../Create/shipmentDefaults';
import { logisticsNumberField } from '../logisticsNumberField';

/** What the shipments of an order have in common. */
export type OrderShipmentValues = CustomerValues & {
  /**
   * Holds the whole choice with value and label, not a bare id, as do the other fields of type
   * `Choice`.
   */
  warehouseId?: Choice | null;
  /** Goods or samples. */
  batchCategory?: Choice | null;
  noticer_ids?: readonly Choice[] | null;
  colorTag?: { value: string | null; label: string } | null;
  /**
   * Offered for samples only; it starts as false.
   */
  free?: boolean | null;
  note?: string | null;
  meterWeightRate?: string | null;
  invoiceTitleId?: Choice | null;
  logisticsCompanyId?: Choice | null;
  logisticsNumber?: string | null;
  warehouse_attention?: readonly Choice[] | null;
  images?: readonly PictureEntry[] | null;
  currencyUnit?: Choice | null;
  /**
   * Text as it was typed; the input of the mutation carries it as a number.
   */
  exchangeRate?: string | null;
  orderedAt?: Date | null;
};

/**
 * The query may answer without an order, so that case has to be dealt with before `valuesOf` is
 * called.
 */
export type ShippedOrder = NonNullable<OrderToShipQuery['order']>;

/** What an order tells of its shipments. */
export const valuesOf = (order: ShippedOrder): OrderShipmentValues => ({
  organization_id: order.customer && { ...namedOption(order.customer), data: order.customer },
  organization_connector: order.receiver && namedOption(order.receiver),
  connector_phone: phoneOption(order.receiver?.mobile),
  receiver_address: order.address && addressOption(order.address),
  invoiceTitleId: order.invoiceTitle && { value: order.invoiceTitle.id, label: order.invoiceTitle.title },
  colorTag: order.colorTagLabel && unitOption(order.colorTagLabel),
  warehouse_attention: order.warehouseAttentions.map(namedOption),
});

/** Goods of a plan may go to another customer: he is billed by a name of his own. */
const customer = customerFields((customer, contact) => ({
  ...reachOf(customer, contact),
  invoiceTitleId: undefined,
}));

/** Whom goods that leave a warehouse are told to, each person once. */
const noticersOf = (...from: Parameters<typeof noticersFrom>) => [
  ...new Map(noticersFrom(...from).map((person) => [person.value, person])).values(),
];

export const orderShipmentFields = defineForm<OrderShipmentValues>()({
  composeGpl: [
    fetchWarehouses,
    fetchShipmentNoticersSetting,
    fetchShipmentBatchCategory,
    ...dynamicGPLCompose,
    props<
      Currencies & {
        /**
         * Locks the category, so that it can be read but not changed.
         */
        isSample: boolean;
        /**
         * The value of the category to begin with, for example "samples".
         */
        startCategory?: string;
        /** The goods come from a plan, and may go to any customer. */
        fromProduction: boolean;
        /** The currency of the order. */
        currency?: string | null;
      }
    >(),
  ],

  init: ({ form, dispatch }) => {
    // Reads the full customer record that `valuesOf` puts under `data`, beside value and label.
    // Without a customer on the order it passes undefined.
    dispatch(offer(form.getFieldValue('organization_id')?.data));
    form.setFieldsValue({ orderedAt: new Date() });
  },
  defaults: {
    warehouseId: firstWarehouse,
    // Picks the category the opener asked for, and the first of the list if it named none or one
    // that isn't there. With no list yet, the result is undefined.
    batchCategory: ({ shipmentBatchCategory, startCategory }) => {
      const all = enumOptions(shipmentBatchCategory);
      return all?.find(({ value }) => value === startCategory) ?? all?.[0];
    },
    // Gives false until both the warehouses and the setting have arrived, because the people are
    // worked out from the warehouse that stands in the form by then.
    noticer_ids: ({ warehouses, shipmentNoticersSetting: setting }, form) =>
      !!warehouses.warehouses && !setting.loading && noticersOf(setting, form.getFieldValue('warehouseId')),
  },

  layout: [
    [
      'organization_id',
      'organization_connector',
      'connector_phone',
      'receiver_address',
      'warehouseId',
      'batchCategory',
    ],
  ],
  fields: [
    { ...customer.organization_id, showIf: ({ getProps }) => getProps('fromProduction') },
    customer.organization_connector,
    {
      ...customer.connector_phone,
      label: '联络电话',
      placeholder: '请选择联系人',
      required: '请填写联络电话',
    },
    { ...customer.receiver_address, required: true },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      // Replaces the list instead of adding to it, so the people of the former warehouse don't
      // stay, nor does anybody picked by hand.
      onChange: ({ value, form, getProps }) =>
        form.setFieldsValue({ noticer_ids: noticersOf(getProps('shipmentNoticersSetting'), value) }),
    },
    {
      name: 'batchCategory',
      label: '产品类别',
      placeholder: '请选择产品类别',
      required: true,
      // Drawn by hand because `isSample` has to lock the field and also take away its icon.
      render: ({ input, getProps }) => (
        <SelectField
          {...input}
          optionsData={enumOptions(getProps('shipmentBatchCategory'))}
          disable={getProps('isSample')}
          rightIcon={!getProps('isSample')}
        />
      ),
    },
    { name: 'noticer_ids', label: '抄送人', type: 'people' },
    { ...colorTagField, placeholder: '请填写颜色标签' },
    {
      name: 'free',
      label: '是否免费',
      initialValue: false,
      // Reads the live value, so the tick comes and goes as the category is switched.
      showIf: ({ form }) => form.getFieldValue('batchCategory')?.value === 'samples',
      type: 'tick',
    },
    { name: 'note', label: '备注', type: 'note' },
    { name: 'meterWeightRate', label: '长度重量转换系数', type: 'number' },
    invoiceTitleField,
    logisticsCompanyField,
    logisticsNumberField,
    { name: 'warehouse_attention', ...warehouseAttention },
    { name: 'images', label: '物流底单', type: 'pictures' },
    { ...currencyFields.currencyUnit, showIf: ({ getProps }) => !getProps('currency') },
    {
      ...currencyFields.exchangeRate,
      // An order that brings its currency hides the field for choosing one, so the rate has to be
      // decided from the order's currency and not from the form.
      showIf: (tools) => {
        const ofOrder = tools.getProps('currency');
        // Without a currency of the order the user picks one, and the field's usual rule applies.
        if (!ofOrder) return currencyFields.exchangeRate.showIf(tools);
        // An order in usd asks for a rate when the main currency is rmb, while one in rmb has
        // nothing to convert.
        return tools.getProps('multiCurrency') && ofOrder !== tools.getProps('mainCurrency');
      },
    },
    {
      name: 'orderedAt',
      label: '下单时间',
      placeholder: '请选择下单时间',
      // The earliest day is taken at each drawing, and `init` starts the field at the present
      // moment.
      render: ({ input }) => <DateField {...input} mode="date" minDate={new Date()} />,
    },
  ],
});
