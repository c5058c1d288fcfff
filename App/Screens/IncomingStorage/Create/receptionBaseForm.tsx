/*
 * Defines the form with which a reception begins, and how its fields steer one another. The type
 * of reception decides whether the source is asked for, the kind of source decides between a
 * factory and a supplier, and a chosen order brings currency, notes and colour tag and narrows the
 * production plans. Fields are tied through the form's values: showIf reads them and onChange
 * writes them. The kind of source picked last goes through the printSetting store, so that a later
 * form can begin with it.
 */
import { fetchProductVariantCategory, fetchShipperType } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { alike } from '@/Forms/merging';
import { orderOptions, pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, unitOption } from '@/Forms/recordOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndexForCreateReception } from '@/Screens/Orders/queries';
import { fetchProductionSn } from '@/Screens/Productions/queries';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import printSetting from '@/Store/printSetting';
import type { RootState } from '@/Store/store';
import { fetchPurchaseRefundsSimple, fetchRefundsIndex, receptionType } from '../queries';
import { isDyed, type ReceptionValue } from './receptionValue';

/**
 * The least the two tests below ask of a form, so they fit both showIf, which is handed a larger
 * body, and the defaults, where a bare { form } is passed.
 */
type Held = { form: { getFieldValue: <K extends keyof ReceptionValue>(name: K) => ReceptionValue[K] } };

/**
 * Gives a test that can stand as showIf. With no type chosen it is false, so a field that hangs on
 * a type stays hidden.
 */
const typeIs = (type: string) => (body: Held) => body.form.getFieldValue('reception_type')?.value === type;
/**
 * Reads the stored value, not whether its field shows: once shipperType is emptied, factory and
 * supplier both go out of sight.
 */
const comesFrom = (type: string) => (body: Held) => body.form.getFieldValue('shipperType')?.value === type;

type OrderOfGoods = {
  currencyUnitLabel: Parameters<typeof unitOption>[0];
  colorTagLabel: Parameters<typeof unitOption>[0] | null;
  warehouseAttentions: readonly { name: string }[];
};

/** What an order tells of the goods that come in for it; without one they are paid for in the company's own currency. */
const broughtBy = (order: OrderOfGoods | undefined) => ({
  currencyUnit: order && unitOption(order.currencyUnitLabel),
  ...(!!order?.warehouseAttentions.length && {
    notes: order.warehouseAttentions.map(({ name }) => name).join('；'),
  }),
  ...(order?.colorTagLabel && { colorTag: unitOption(order.colorTagLabel) }),
});

/**
 * The same object is the initial value and an option. Its counterpart holds a real false, which is
 * sent as an answer and is not the same as none.
 */
const yes = { label: '是', value: true };
const no = { label: '否', value: false };

/** The base information of a reception: what comes, from where, and who has to do with it. */
export const receptionBaseFormDefinition = defineForm<ReceptionValue>()({
  composeGpl: [
    fetchWarehouses,
    receptionType,
    fetchProductVariantCategory,
    fetchShipperType,
    fetchRefundsIndex,
    fetchPurchaseRefundsSimple,
    fetchOrdersIndexForCreateReception,
    fetchProductionSn,
    props<Currencies>(),
  ],
  // Written by the onChange of shipperType and read by its default and by the onChange of
  // reception_type.
  mapToProps: ({ printSetting }: RootState) => ({
    lastShipperType: printSetting.payload.receptionShipperType,
  }),

  defaults: {
    warehouse_id: firstWarehouse,
    // A function, so the time is taken when the default is asked for and not when the module
    // loads.
    arrivedAt: () => new Date(),
    reception_type: ({ receptionType }) => enumOptions(receptionType)?.[0],
    // Of a purchase nobody is asked who has delivered, so it waits for the type above.
    shipperType: ({ lastShipperType, receptionType }, form) =>
      !!enumOptions(receptionType) && !typeIs('created_by_purchase')({ form }) && lastShipperType,
  },

  layout: [
    ['variantCategory', 'split'],
    ['shipperType', 'factory_id', 'supplierId', 'reception_type', 'refund_id', 'purchase_refund_id'],
    ['warehouse_id', 'qc', 'order_index', 'production_sn'],
    ['tracker_id', 'noticerIds', 'colorTag', 'notes'],
    ['currencyUnit', 'exchangeRate', 'arrivedAt'],
  ],

  fields: [
    {
      name: 'variantCategory',
      label: '产品类别',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('productVariantCategory')),
    },
    {
      name: 'split',
      label: '缸号模式',
      initialValue: false,
      type: 'tick',
      // isDyed takes a reception, so the one value it needs here is wrapped as a piece of one.
      showIf: ({ form }) => isDyed({ variantCategory: form.getFieldValue('variantCategory') }),
    },
    {
      name: 'shipperType',
      label: '来源单位',
      isSent: false,
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('shipperType')),
      showIf: (body) => !typeIs('created_by_purchase')(body),
      onChange: ({ dispatch, value }) =>
        dispatch(printSetting.printSettingSuccess({ receptionShipperType: value })),
    },
    {
      name: 'factory_id',
      label: '来源工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      showIf: comesFrom('Factory'),
    },
    {
      name: 'supplierId',
      label: '供应商',
      required: true,
      type: 'person',
      of: suppliersGrouped,
      showIf: comesFrom('Supplier'),
    },
    {
      name: 'reception_type',
      label: '入仓单类别',
      required: true,
      type: 'choice',
      options: ({ getProps }) => enumOptions(getProps('receptionType')),
      // Of a purchase nobody is asked who has delivered: the last reception's factory hasn't.
      onChange: ({ form, getProps, value }) => {
        const isPurchase = value?.value === 'created_by_purchase';
        // The form's own value wins. After a purchase it is empty, so the stored one steps in:
        // with 'Factory' picked, going to a purchase empties the field and going back to a repair
        // restores 'Factory'.
        const known = form.getFieldValue('shipperType') ?? getProps('lastShipperType');
        // Hiding the field would not be enough: a value left in it would keep the factory or
        // supplier field on show.
        form.setFieldsValue({ shipperType: isPurchase ? undefined : known });
      },
    },
    {
      name: 'refund_id',
      label: '关联退货记录',
      placeholder: '请选择退货记录',
      type: 'choice',
      showIf: typeIs('created_by_repair'),
      options: ({ getProps }) =>
        pagedOptions(getProps('refundsIndex'), 'refunds', numberOption, 'numberCont'),
    },
    {
      name: 'purchase_refund_id',
      label: '关联采购退货记录',
      required: true,
      type: 'choice',
      showIf: typeIs('created_by_exchange'),
      options: ({ getProps }) =>
        pagedOptions(getProps('purchaseRefunds'), 'purchaseRefunds', numberOption, 'numberCont'),
    },
    {
      name: 'warehouse_id',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    {
      name: 'qc',
      label: '是否生成验布任务',
      initialValue: yes,
      rules: [{ required: true, message: '请选择是否生成验布任务' }],
      type: 'buttons',
      options: [yes, no],
    },
    {
      name: 'order_index',
      label: '关联订单号',
      placeholder: '请选择关联订单',
      type: 'choice',
      options: ({ getProps }) => orderOptions(getProps('ordersIndexForCreateReception')),
      // The form must still hold the previous order when this runs, since what that order brought
      // is worked out from it.
      onChange: ({ form, value }) => {
        // An order known without its data can't tell what it brings, so everything stays as it is.
        // An emptied choice passes, and takes back what the former order brought.
        if (value && !value.data) return;
        const former = broughtBy(form.getFieldValue('order_index')?.data);
        // What still equals the former order's gift goes with it; what the user has changed since
        // is not cleared here.
        const gone = Object.entries(former).filter(([name, own]) =>
          alike(own, form.getFieldValue(name as keyof typeof former)),
        );
        // Has the key currencyUnit even without an order, so the spread below overwrites the
        // currency each time. Notes and colour tag have a key only when the order has them.
        const brought = broughtBy(value?.data);
        // Has to be worked out before the fields are set, while the form still holds the old
        // currency.
        const isAnother = brought.currencyUnit?.value !== form.getFieldValue('currencyUnit')?.value;
        // Clearing comes first, so that new gifts win. If the former order brought notes and a
        // colour tag and the new one brings only notes, the tag is emptied and the notes are
        // replaced.
        form.setFieldsValue({
          ...Object.fromEntries(gone.map(([name]) => [name, undefined])),
          ...brought,
          // The rate of another currency is looked up.
          ...(isAnother && { exchangeRate: undefined }),
        });
        const plan = form.getFieldValue('production_sn');
        // A plan of another order can't stay beside this one. A plan without an order stays, and
        // so does any plan when the order is emptied.
        if (value && plan?.data?.order && plan.data.order.id !== value.value)
          form.setFieldsValue({ production_sn: undefined });
      },
    },
    {
      name: 'production_sn',
      label: '关联生产计划',
      placeholder: '关联生产计划',
      type: 'choice',
      options: ({ form, getProps }) => {
        const plans = getProps('productionSn');
        // The plans of the chosen order.
        const orderNumber = form.getFieldValue('order_index')?.label ?? null;
        return {
          ...pagedOptions(plans, 'productions', ({ id, sn }) => ({ value: id, label: sn }), 'snCont'),
          // The plans are asked for when the list is opened, with the order chosen by then, or
          // null for none.
          onOpen: () => plans.offerNow({ orderNumber }),
        };
      },
      onChange: ({ form, value }) => {
        // A plan with a colour tag replaces the one in the form, even one brought by the order; a
        // plan without leaves it alone.
        const colorTag = value?.data?.colorTagLabel;
        if (colorTag) form.setFieldsValue({ colorTag: unitOption(colorTag) });
      },
    },
    { name: 'tracker_id', label: '跟单员', type: 'person' },
    { name: 'noticerIds', label: '通知人', type: 'people' },
    colorTagField,
    { name: 'notes', label: '备注', type: 'note' },
    currencyFields.currencyUnit,
    currencyFields.exchangeRate,
    {
      name: 'arrivedAt',
      label: '入仓时间',
      type: 'date',
      // What belongs to one of these comes in when its delivery is signed for.
      showIf: (body) =>
        !(['order_index', 'production_sn'] as const).some((name) => body.form.getFieldValue(name)) &&
        !(typeIs('created_by_repair')(body) && body.form.getFieldValue('refund_id')),
    },
  ],
});

/**
 * Shared by both lists of refunds: the id is what receptionInput sends, the number is what the
 * user reads.
 */
function numberOption({ id, number }: { id: string; number: string }) {
  return { value: id, label: number };
}
