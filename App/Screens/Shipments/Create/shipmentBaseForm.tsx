/*
 * Describes the first step of a new shipment as data: which queries and props it needs, what it
 * starts with, how the fields are laid out and when each one shows. Props come from three places:
 * the queries in composeGpl, the host that embeds the form, and this phone's print settings in the
 * store. They feed the defaults, init and the options of the fields. What a user picks then steers
 * the rest, since the sample fields open one after another and the warehouse decides who is told.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { warehouseAttention } from '@/Forms/fields/attentions';
import { currencyFields } from '@/Forms/fields/CurrencyField';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { customerFields } from '@/Forms/fields/customerFields';
import { invoiceTitleField, logisticsCompanyField } from '@/Forms/fields/newChoices';
import { warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { accountField } from '@/Forms/money/AccountPickerField';
import { orderOptions } from '@/Forms/queryOptions';
import { enumOptions, soldCategories } from '@/Forms/recordOptions';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import type { RootState } from '@/Store/store';
import { shipmentStatus } from '@/Utilities/optionConstants';
import { logisticsNumberField } from '../logisticsNumberField';
import { noticersFrom, shipmentDefaults, startGpl } from './shipmentDefaults';
import { type ShipmentValue, valuesOfCustomer } from './shipmentValue';

/**
 * One call supplies the four customer entries in the field list below, so they share the same
 * valuesOfCustomer.
 */
const customer = customerFields(valuesOfCustomer);

/**
 * Asks for no more of the form than reading a field, so the conditions below can serve as showIf
 * and also call each other. K ties the type of the result to the name that is read.
 */
type Held = { form: { getFieldValue: <K extends keyof ShipmentValue>(name: K) => ShipmentValue[K] } };

/**
 * Compares the value of the choice, not its label. Before a category is chosen this is false, and
 * all the fields that hang on it stay hidden.
 */
const isSample = ({ form }: Held) => form.getFieldValue('batch_category')?.value === 'samples';
/**
 * Builds on isSample because autoShip can hold a value for goods too: init fills it in whatever
 * the category is.
 */
const leavesAtOnce = (body: Held) => isSample(body) && !!body.form.getFieldValue('autoShip')?.value;
/**
 * The last link of the chain: samples, leaving at once, with autoEven on. If autoShip is switched
 * back, the account and the vouchers hide even though autoEven may still be true.
 */
const isSettled = (body: Held) => leavesAtOnce(body) && !!body.form.getFieldValue('autoEven');

/** The base information of a shipment to a customer: what it is, where it comes from, and who has to do with it. */
export const shipmentBaseFormDefinition = defineForm<ShipmentValue>()({
  composeGpl: [
    ...startGpl,
    fetchProductVariantCategory,
    fetchOrdersIndexSimple,
    props<{
      /** The lines come from samples, so that nobody is asked. */
      isSample: boolean;
      /** Whoever has opened the wizard has said whether these are goods or samples. */
      isCategoryFixed: boolean;
      multiCurrency: boolean;
      /**
       * Matched against the values of the currency options to find the starting currencyUnit. If
       * none is equal, the currency starts out empty.
       */
      mainCurrency?: string | null;
    }>(),
  ],
  // These are the phone's own choices. startWarehouse looks for ownWarehouse among the loaded
  // warehouses and takes the first one if it isn't there; ownVariantCategory becomes a default
  // below, and ownAutoShip is used by init.
  mapToProps: ({ printSetting }: RootState) => ({
    ownWarehouse: printSetting.payload.shipmentWarehouse,
    ownVariantCategory: printSetting.payload.shipmentVariantCategory,
    ownAutoShip: printSetting.payload.autoShip,
  }),

  // Fills only what is still empty, so values that the form already holds are kept.
  init: ({ form, getProps }) => {
    // The date is made when the form starts. A date in a constant would be that of the moment the
    // module was loaded.
    if (!form.getFieldValue('orderedAt')) form.setFieldsValue({ orderedAt: new Date() });
    if (!form.getFieldValue('autoShip')) form.setFieldsValue({ autoShip: getProps('ownAutoShip') });
  },
  defaults: { ...shipmentDefaults, variantCategory: ({ ownVariantCategory }) => ownVariantCategory },

  layout: [
    [
      'organization_id',
      'variantCategory',
      'organization_connector',
      'connector_phone',
      'receiver_address',
      'warehouse_id',
      'taxInclusive',
      'batch_category',
      'autoShip',
      'free',
      'autoAlloc',
      'autoEven',
      'account',
      'receiveVouchers',
      'order_index',
      'seller',
      'noticer_ids',
      'colorTag',
      'warehouse_attention',
      'note',
      'meterWeightRate',
    ],
    ['currencyUnit', 'exchangeRate'],
    ['logisticsCompanyId', 'logisticsNumber', 'logisticsImages', 'invoiceTitleId'],
    ['orderedAt', 'delivery_date'],
  ],

  fields: [
    customer.organization_id,
    {
      name: 'variantCategory',
      label: '产品类别',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => soldCategories(getProps('productVariantCategory')),
    },
    customer.organization_connector,
    { ...customer.connector_phone, label: '收货人电话' },
    customer.receiver_address,
    {
      name: 'warehouse_id',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      // Picking another warehouse replaces the whole list of people to tell, including those added
      // by hand. It uses the same noticersFrom as the default, so a shipment that starts with a
      // warehouse and one that is switched to it get the same people.
      onChange: ({ value, form, getProps }) => {
        const setting = getProps('shipmentNoticersSetting');
        form.setFieldsValue({ noticer_ids: noticersFrom(setting, value) });
      },
    },
    { name: 'taxInclusive', label: '价格含税', type: 'switch' },
    {
      name: 'batch_category',
      label: '产品类型',
      placeholder: '请选择产品类型',
      required: true,
      // Hiding the question doesn't remove the need for an answer: isSample above reads the value
      // of batch_category, not the prop of the same name.
      showIf: ({ getProps }) => !getProps('isSample'),
      // Drawn here because the field can be locked: with isCategoryFixed the category still shows,
      // but it can't be opened and has no icon on the right.
      render: ({ input, getProps }) => (
        <SelectField
          {...input}
          optionsData={enumOptions(getProps('shipmentBatchCategory'))}
          disable={getProps('isCategoryFixed')}
          rightIcon={!getProps('isCategoryFixed')}
        />
      ),
    },

    { name: 'autoShip', label: '出仓状态', showIf: isSample, type: 'buttons', options: shipmentStatus },
    { name: 'free', label: '是否免费', showIf: isSample, type: 'switch' },
    { name: 'autoAlloc', label: '自动扣减库存', showIf: leavesAtOnce, type: 'switch' },
    { name: 'autoEven', label: '自动平账', showIf: leavesAtOnce, type: 'switch' },
    { ...accountField, label: '收款账户', placeholder: '请选择收款账户', showIf: isSettled },
    { name: 'receiveVouchers', label: '收款凭证', showIf: isSettled, type: 'pictures' },

    {
      name: 'order_index',
      label: '关联订单',
      type: 'choice',
      // Else the order of one customer would be billed to another.
      goesWith: ['organization_id'],
      // Orders are asked for when the picker opens, for the customer chosen by then in the form.
      // With no customer, customerId is null rather than undefined.
      options: ({ getProps, form }) => {
        const orders = getProps('ordersIndexSimple');
        const customerId = form.getFieldValue('organization_id')?.value ?? null;
        return { ...orderOptions(orders), onOpen: () => orders.offerNow({ customerId }) };
      },
    },
    { name: 'seller', label: '销售', required: true, type: 'people' },
    { name: 'noticer_ids', label: '抄送人', type: 'people' },
    colorTagField,
    { name: 'warehouse_attention', ...warehouseAttention },
    { name: 'note', label: '备注', type: 'note' },
    { name: 'meterWeightRate', label: '长度重量转换系数', type: 'number' },

    currencyFields.currencyUnit,
    currencyFields.exchangeRate,

    logisticsCompanyField,
    logisticsNumberField,
    { name: 'logisticsImages', label: '物流底单', type: 'pictures' },
    invoiceTitleField,
    { name: 'orderedAt', label: '下单时间', type: 'date' },
    { name: 'delivery_date', label: '预计交付时间', type: 'date' },
  ],
});
