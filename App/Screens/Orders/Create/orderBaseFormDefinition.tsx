/*
 * Defines the fields of an order's base form and how a choice in one fills others. Choosing a type
 * hands its record to valuesOfType, turning on the deposit hands the chosen type to missingShares,
 * and choosing a sample brings in its customer with the values of ofCustomer, which the customer
 * fields are built with too. The results are written to the form, where the showIf tests and the
 * status options read them back. Those that depend on the type find its full record through
 * chosenType, by id in the loaded list.
 */
import { DatePickerField } from '@/Components/Dates/DatePickerField';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { defineForm } from '@/Forms/defineForm';
import { currencyField } from '@/Forms/fields/CurrencyField';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { type Contact, type Customer, customerFields, offer } from '@/Forms/fields/customerFields';
import { invoiceTitleField } from '@/Forms/fields/newChoices';
import { TagField } from '@/Forms/fields/TagField';
import type { Rule } from '@/Forms/form';
import { groupedPeople, pagedOptions } from '@/Forms/queryOptions';
import { namedOption, soldCategories } from '@/Forms/recordOptions';
import { billingTypes } from '@/Utilities/optionConstants';
import {
  depositShares,
  missingShares,
  type OrderType,
  type OrderValue,
  valuesOfCustomer,
  valuesOfType,
} from '../orderValue';
import { type Body, chosenType, composeGpl, mapToProps } from './orderBody';
import { fillStart, fillType, orderDefaults } from './orderDefaults';

const must = (message: string): Rule[] => [{ required: true, message }];

/** Whether the sample that is ordered was made for somebody else. */
function isOthersSample({ form }: Body, who: Customer | undefined) {
  const { data } = form.getFieldValue('strikeOff') ?? {};
  // A sample with data is judged by its own customer; if that is empty, the sample has no owner
  // and stays. Without data, the customer in the form stands in: with customer 1 in the form and
  // customer 2 as who, the sample counts as somebody else's and is cleared.
  const owner = data ? data.customer?.id : form.getFieldValue('organization_id')?.value;
  return who && owner && owner !== who.id;
}

/** What this member of staff doesn't use, nothing fills. */
const ofCustomer = (who: Customer | undefined, contact: Contact | undefined, body: Body): OrderValue => ({
  ...Object.fromEntries(
    Object.entries(valuesOfCustomer(who, contact)).filter(
      ([name]) => !body.getProps('unused').includes(name),
    ),
  ),
  ...(isOthersSample(body, who) && { strikeOff: undefined }),
});
const customer = customerFields(ofCustomer);

const hasCustomer = ({ form }: Body) => form.getFieldValue('organization_id');
/**
 * Gives undefined while the order types aren't loaded or none matches, which keeps the deposit
 * fields hidden.
 */
const hasDeposit = ({ form, getProps }: Body) =>
  chosenType(form, getProps('orderTypes'))?.depositRecipe?.enabled;

/**
 * Taking the name from depositShares ties these fields to drawOrderBase, which puts its deposit
 * condition on that same list.
 */
const share = (name: (typeof depositShares)[number], label: string) => ({
  name,
  label,
  placeholder: '请填写',
  // The switch alone doesn't settle it: its value says nothing about whether the type chosen now
  // has a deposit recipe.
  showIf: (body: Body) => hasDeposit(body) && body.form.getFieldValue('depositSwitch'),
  rules: [
    {
      // The text is converted before comparing: '30' passes, '101' fails, and 'abc' becomes NaN,
      // for which both comparisons are false. An empty text counts as 0.
      check: (value: unknown) => Number(value) >= 0 && Number(value) <= 100,
      message: `${label}应在 0 到 100 之间`,
    },
  ],
  render: ({ input }: { input: object }) => <TextInputField {...input} unit="%" keyboardType="numeric" />,
});

/**
 * Without rules the choice is optional, as for noticer_ids.
 */
const people = (name: 'seller' | 'approver_ids' | 'noticer_ids', label: string, rules?: Rule[]) => ({
  name,
  label,
  placeholder: `请选择${label}`,
  rules,
  render: ({ input, getProps }: { input: object } & Pick<Body, 'getProps'>) => (
    <MemberSelectField
      {...input}
      {...groupedPeople(getProps('employeesGrouped'), 'employeesGrouped')}
      checkMode
    />
  ),
});

/** The base information of an order: for whom it is, what kind of order it is, and who has to do with it. */
export const orderBaseFormDefinition = defineForm<OrderValue>()({
  composeGpl,
  mapToProps,

  init: fillStart,
  // The order types come from a query and may arrive after init, so fillType gets the next props
  // to work with.
  onPropsChange: ({ form, nextProps }) => fillType(form, nextProps),
  defaults: orderDefaults,
  layout: [
    ['organization_id', 'organization_connector', 'connector_phone', 'receiver_address'],
    ['variantCategory', 'order_type', 'custom_init_status'],
    ['split', 'orderNumberType', 'orderNumber'],
    ['billingType', 'taxInclusive', 'currencyUnitAndExchangeRate'],
    [['order_date', 'delivery_date']],
    [['createQCTask', 'urgent']],
    [
      'depositSwitch',
      ['depositPercentage', 'depositPercentageRange'],
      ['purchasePercentage', 'purchasePercentageRange'],
      'balancePercentage',
    ],
  ],

  fields: [
    customer.organization_id,
    customer.organization_connector,
    { ...customer.connector_phone, showIf: hasCustomer },
    { ...customer.receiver_address, showIf: hasCustomer },

    {
      name: 'variantCategory',
      label: '产品类别',
      rules: must('请选择产品类别'),
      // The value chosen here also decides about lines already added: linesToKeep expects a
      // productVariant on them for 'raw' and none for other categories.
      render: ({ input, getProps }) => (
        <OptionButtonsField {...input} data={soldCategories(getProps('productVariantCategory'))} />
      ),
    },
    {
      name: 'order_type',
      label: '订单类型',
      placeholder: '请选择订单类型',
      rules: must('请选择订单类型'),
      // The comparison relies on the form still holding the former type while this runs. For the
      // same reason the new type is passed to valuesOfType by itself, next to the current values.
      onChange: ({ value, form, getProps }) => {
        // Confirming the same one leaves what was changed since, and that of a copied order knows less.
        if (value?.value === form.getFieldValue('order_type')?.value) return;
        const { viewer } = getProps('currentStaffSimple');
        form.setFieldsValue(valuesOfType(value?.data as OrderType, form.getFieldsValue(), viewer));
      },
      // Each option carries its whole type as data, because onChange passes that on to
      // valuesOfType.
      render: ({ input, getProps }) => (
        <SelectField
          {...input}
          rightIcon={false}
          optionsData={getProps('orderTypes').orderTypes?.map((type) => ({
            ...namedOption(type),
            data: type,
          }))}
        />
      ),
    },
    {
      name: 'custom_init_status',
      label: '初始状态',
      placeholder: '请选择初始状态',
      rules: must('请选择初始状态'),
      // The statuses belong to the chosen type, so there is nothing to pick until one is found.
      render: ({ input, form, getProps }) => (
        <SelectField
          {...input}
          optionsData={chosenType(form, getProps('orderTypes'))?.orderStatuses.map(namedOption) ?? []}
        />
      ),
    },

    { name: 'split', label: '拆分为多个订单', type: 'switch' },
    {
      name: 'orderNumberType',
      label: '单号自动生成',
      type: 'switch',
      showIf: ({ form }) => !form.getFieldValue('split'),
    },
    {
      name: 'orderNumber',
      label: '单号手动输入',
      placeholder: '请输入单号',
      // With split off, true or undefined in orderNumberType keeps this hidden; just an explicit
      // false shows it.
      showIf: ({ form }) => !form.getFieldValue('split') && form.getFieldValue('orderNumberType') === false,
      rules: [
        { required: true, message: '请输入单号' },
        { pattern: /^[A-Za-z0-9-]+$/, message: '单号只支持英文、数字或 -' },
      ],
    },

    {
      name: 'billingType',
      label: '结款方式',
      placeholder: '请选择结款方式',
      render: ({ input }) => <SelectField {...input} needClear optionsData={billingTypes} />,
    },
    { name: 'taxInclusive', label: '价格含税', type: 'switch' },
    {
      ...currencyField,
      // Placed after the spread so that this condition wins over one that currencyField may bring.
      showIf: ({ getProps }) => getProps('multiCurrency'),
    },
    {
      name: 'order_date',
      label: '下单时间',
      placeholder: '请选择日期',
      render: ({ input }) => <DatePickerField {...input} mode="date" />,
    },
    {
      name: 'delivery_date',
      label: '预计交付时间',
      placeholder: '请选择日期',
      render: ({ input }) => <DatePickerField {...input} mode="date" />,
    },
    { name: 'createQCTask', label: '需要验布', type: 'switch' },
    { name: 'urgent', label: '紧急订单', type: 'switch' },

    {
      name: 'depositSwitch',
      label: '收取定金',
      showIf: hasDeposit,
      onChange: ({ value, form, getProps }) => {
        // Turning the switch off changes no percentages here; their showIf merely hides them.
        if (value)
          form.setFieldsValue(missingShares(chosenType(form, getProps('orderTypes')), form.getFieldsValue()));
      },
      type: 'switch',
    },
    share('depositPercentage', '定金付款比例'),
    share('depositPercentageRange', '定金允许浮动'),
    share('purchasePercentage', '提货付款比例'),
    share('purchasePercentageRange', '提货允许浮动'),
    share('balancePercentage', '尾款付款比例'),

    { ...invoiceTitleField, label: '发票抬头', placeholder: '请选择发票抬头' },
    people('seller', '销售', must('请选择销售')),
    people('approver_ids', '当前负责人', must('请选择当前负责人')),
    people('noticer_ids', '当前抄送人'),
    {
      name: 'strikeOff',
      label: '关联 S/O 样',
      placeholder: '请选择 S/O 样',
      onChange: ({ value, ...body }) => {
        // The cloth of a sample becomes a line of the order with the next step.
        const customer = value?.data?.customer;
        // Clearing the sample, or choosing one without a customer, leaves the customer of the
        // order as it is.
        if (customer) {
          // The customer has to be set before ofCustomer runs: isOthersSample falls back to
          // organization_id when the sample in the form has no data, and would otherwise compare
          // with the former customer.
          body.form.setFieldsValue({ organization_id: namedOption(customer) });
          body.dispatch(offer(customer));
          body.form.setFieldsValue(ofCustomer(customer, undefined, body));
        }
      },
      // The sample's number serves as label, and linesToKeep quotes it when asking whether to
      // replace the lines.
      render: ({ input, getProps }) => (
        <SelectField
          {...input}
          needClear
          {...pagedOptions(
            getProps('strikeOffs'),
            'strikeOffs',
            ({ id, number }) => ({ value: id, label: number }),
            'numberCont',
          )}
        />
      ),
    },
    {
      name: 'factory_attention',
      label: '工厂注意事项',
      placeholder: '请列出工厂需要注意的事项',
      render: ({ input, getProps }) => <TagField {...input} tags={getProps('factoryAttentionTags')} />,
    },
    {
      name: 'warehouse_attention',
      label: '仓库注意事项',
      placeholder: '请列出仓库需要注意的事项',
      render: ({ input, getProps }) => <TagField {...input} tags={getProps('warehouseAttentionTags')} />,
    },
    {
      name: 'orderTags',
      label: '订单标签',
      placeholder: '请选择或新建标签',
      render: ({ input, getProps }) => <TagField {...input} tags={getProps('orderTags')} />,
    },
    colorTagField,
  ],
});
