/*
 * Declares the base form of a purchase as data: what it reads, its defaults, how the fields are
 * grouped and the rules of each. The small predicates take the current values and the host's
 * props, and showIf and isLocked use them to decide what is seen and what is fixed. The mode
 * matters most: 'edit' leaves out what is said at creation, such as billing type, pictures,
 * currency and automatic receiving, while 'reaudit' shows these but gets none of the defaults.
 */
import { StyleSheet, View } from 'react-native';
import { DateField } from '@/Components/Dates/DateField';
import { HelpTip } from '@/Components/Menus/HelpTip';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { fetchRawClothsReceptionBillingType, fetchShipperType } from '@/Data/enumQueries';
import { fetchRawClothsReceptionTypes } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { currencyFields } from '@/Forms/fields/CurrencyField';
import { notNegative } from '@/Forms/fields/notNegative';
import { warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { orderOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndex } from '@/Screens/Orders/queries';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import type { PurchaseValue } from './purchaseValue';

/**
 * What the screen showing the form hands in. It reaches the predicates through getProps, next to
 * the results of the queries in composeGpl.
 */
type PurchaseHost = {
  mode: 'new' | 'edit' | 'reaudit';
  /** Something is payable to whom the goods came from: it can't be another one any more. */
  isBilled?: boolean;
  /** The order is known. */
  isForOrder?: boolean;
  multiCurrency?: boolean;
  mainCurrency?: string | null;
  /** Whether the last purchase was received by itself. */
  receivesLikeLast?: boolean;
};

/**
 * The part of the form that the predicates need. getProps returns unknown, so its results are
 * compared or tested for truth here.
 */
type Reads = {
  form: { getFieldValue: <K extends keyof PurchaseValue>(name: K) => PurchaseValue[K] };
  getProps: (name: keyof PurchaseHost) => unknown;
};

/**
 * A refused purchase that is sent again counts as new, since the test is against 'edit' alone.
 */
const isNew = ({ getProps }: Reads) => getProps('mode') !== 'edit';
const isBilled = ({ getProps }: Reads) => getProps('isBilled');
/**
 * Makes a showIf for one kind of source: with the value 'Factory' the factory field shows and the
 * supplier field doesn't. With no source chosen, neither does.
 */
const comesFrom = (type: string) => (body: Reads) => body.form.getFieldValue('shipperType')?.value === type;

const isAutomatic = (body: Reads) => isNew(body) && body.form.getFieldValue('autoReceiving');
/**
 * Builds on isAutomatic, so the receiving factory or warehouse needs both the switch and the
 * matching target. Switching off hides it, even if the reception type still holds a value.
 */
const goesTo = (type: string) => (body: Reads) =>
  isAutomatic(body) && body.form.getFieldValue('autoReceivingReceptionType')?.value === type;

/** Prices of a refused purchase stand in its own currency, however many the company works in. */
const hasCurrency = (body: Reads) =>
  body.getProps('mode') === 'reaudit' || (isNew(body) && body.getProps('multiCurrency'));

/**
 * The values must stay equal to the strings given to goesTo below, or the field for the receiver
 * would not show.
 */
export const targets = [
  { label: '仓库', value: 'to_warehouse' },
  { label: '工厂', value: 'to_factory' },
];

/** The base information of a purchase: from whom, for what, in which money, and where the goods go when they come. */
export const purchaseBaseForm = defineForm<PurchaseValue>()({
  composeGpl: [
    fetchShipperType,
    fetchRawClothsReceptionBillingType,
    fetchRawClothsReceptionTypes,
    fetchOrdersIndex,
    fetchWarehouses,
    fetchCurrentStaffSimple,
    props<PurchaseHost>(),
  ],
  defaults: {
    // The first kind of source is preselected for a new purchase; an empty list gives undefined.
    // In the other modes each of these defaults comes out as false.
    shipperType: ({ mode, shipperType }) => mode === 'new' && enumOptions(shipperType)?.[0],
    buyerIds: ({ mode, currentStaffSimple: { viewer } }) => mode === 'new' && viewer && [namedOption(viewer)],
    // Keeps the whole type under data, in the same shape as the options of the field below, so
    // that a preselected type and a chosen one can be read alike.
    purchaseTypeId: ({ mode, rawClothsReceptionTypes: { rawClothsReceptionTypes: types } }) =>
      mode === 'new' && types?.[0] && { ...namedOption(types[0]), data: types[0] },
    autoReceiving: ({ mode, receivesLikeLast }) => mode === 'new' && receivesLikeLast,
  },
  layout: [
    ['shipperType', 'factoryShipperId', 'supplierId', 'billingType'],
    ['buyerIds', 'trackerIds', 'orderId', 'purchaseTypeId', 'receptionTags'],
    ['taxRate', 'spec', 'note', 'images'],
    ['currencyUnit', 'exchangeRate'],
    ['expectedArrivedAt', 'purchasedDate'],
    [
      'autoReceiving',
      'autoReceivingReceptionType',
      'autoReceivingFactory',
      'autoReceivingWarehouse',
      'autoSignReceived',
      'autoReceivingHandledAt',
      'autoReceivingNotifierIds',
      'autoReceivingImages',
      'autoReceivingNote',
    ],
  ],
  fields: [
    {
      name: 'shipperType',
      label: '来源单位',
      required: true,
      type: 'buttons',
      // getProps('shipperType') is the enum the queries supplied, not the chosen value; that one
      // comes from form.getFieldValue, as in comesFrom.
      options: ({ getProps }) => enumOptions(getProps('shipperType')),
      isLocked: isBilled,
    },
    {
      name: 'factoryShipperId',
      label: '工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      creator: 'CreateFactory',
      showIf: comesFrom('Factory'),
      isLocked: isBilled,
    },
    {
      name: 'supplierId',
      label: '供应商',
      required: true,
      type: 'person',
      of: suppliersGrouped,
      creator: 'CreateSupplier',
      showIf: comesFrom('Supplier'),
      isLocked: isBilled,
    },
    {
      name: 'billingType',
      label: '结款方式',
      type: 'choice',
      showIf: isNew,
      options: ({ getProps }) => enumOptions(getProps('rawClothsReceptionBillingType')),
    },
    { name: 'buyerIds', label: '采购人', required: true, type: 'people' },
    { name: 'trackerIds', label: '跟单员', type: 'people' },
    {
      name: 'orderId',
      label: '关联订单',
      type: 'choice',
      // An order known from the start is not chosen again; purchaseFlow sets isForOrder when it
      // was opened with an orderId.
      showIf: ({ getProps }) => !getProps('isForOrder'),
      options: ({ getProps }) => orderOptions(getProps('ordersIndex')),
    },
    {
      name: 'purchaseTypeId',
      label: '采购类型',
      required: true,
      type: 'choice',
      options: ({ getProps }) =>
        getProps('rawClothsReceptionTypes').rawClothsReceptionTypes?.map((type) => ({
          ...namedOption(type),
          data: type,
        })),
    },
    {
      name: 'receptionTags',
      label: '标签',
      placeholder: '请选择或新建标签',
      type: 'tags',
      of: 'raw_cloths_reception',
    },
    { name: 'taxRate', label: '税点', type: 'number', unit: '%', rules: [notNegative('税点')] },
    { name: 'spec', label: '规格备注' },
    { name: 'note', label: '备注', type: 'note' },
    { name: 'images', label: '底单图片', type: 'pictures', showIf: isNew },

    { ...currencyFields.currencyUnit, showIf: hasCurrency },
    {
      ...currencyFields.exchangeRate,
      // Where no currency is asked for, no rate is either. With a main currency of CNY, choosing
      // USD shows this field and choosing CNY hides it.
      showIf: (body) =>
        hasCurrency(body) && body.form.getFieldValue('currencyUnit')?.value !== body.getProps('mainCurrency'),
    },

    { name: 'expectedArrivedAt', label: '预计交期', type: 'date' },
    {
      name: 'purchasedDate',
      label: '采购时间',
      placeholder: '请选择时间',
      // Drawn here so that a help tip fits beside the picker. The form's input is spread first, so
      // the mode and style given after it win.
      render: ({ input }) => (
        <View style={styles.explained}>
          <DateField {...input} mode="date" style={styles.date} />
          <HelpTip label="说明" content="采购时间指采购这批次货物的下单时间" height={60} />
        </View>
      ),
    },

    { name: 'autoReceiving', label: '到货后自动流转', type: 'switch', showIf: isNew },
    {
      name: 'autoReceivingReceptionType',
      label: '流转类型',
      required: true,
      type: 'buttons',
      options: targets,
      showIf: isAutomatic,
    },
    {
      name: 'autoReceivingFactory',
      label: '接收工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      showIf: goesTo('to_factory'),
    },
    {
      name: 'autoReceivingWarehouse',
      label: '接收仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      showIf: goesTo('to_warehouse'),
    },
    { name: 'autoSignReceived', label: '自动签收', type: 'switch', showIf: isAutomatic },
    { name: 'autoReceivingHandledAt', label: '流转时间', type: 'date', showIf: isAutomatic },
    { name: 'autoReceivingNotifierIds', label: '通知人', type: 'people', showIf: isAutomatic },
    { name: 'autoReceivingImages', label: '流转图片', type: 'pictures', showIf: isAutomatic },
    { name: 'autoReceivingNote', label: '流转备注', type: 'note', showIf: isAutomatic },
  ],
});

const styles = StyleSheet.create({
  explained: { flexDirection: 'row', alignItems: 'center', paddingRight: 15 },
  date: { flex: 1 },
});
