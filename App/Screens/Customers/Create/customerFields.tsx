/*
 * Declares the form in which a customer is entered: the shape of its values, the fields with their
 * labels and the keys reserved for creation. Three queries are composed into the form, and the
 * choice fields read their options from the results through getProps. Four address fields come
 * ready-made from the shared ones, and the credit line has a module of its own. Values stay in
 * form shape, with choices as whole options and amounts as text, until customerInput.ts turns them
 * into mutation input.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { TipTextInputField } from '@/Components/Inputs/TipTextInputField';
import { TextButton } from '@/Components/TextButton';
import { fetchChannelTypes, fetchCustomerTypes } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type AddressValues, addressFields } from '@/Forms/fields/addressFields';
import { isWhole } from '@/Forms/fields/numberRules';
import { pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { customerLevel, customerVisibility } from '@/Utilities/optionConstants';
import { companiesPositions } from '../contactQueries';
import { creditLineField } from '../creditLineField';

/**
 * Only name is required by the type, so code that reads any other key declared here must allow for
 * undefined. The street comes in through AddressValues, which is why onlyForNew may list it though
 * it is not declared here.
 */
export type CustomerValues = AddressValues & {
  name: string;
  aliasName?: string;
  number?: string;
  phone?: string;
  landline?: string;
  connectorIds?: Choice[];
  visibleEmployeeIds?: Choice[];
  /**
   * Holds the whole option out of the constant list, not its bare value; customerInput takes the
   * value out on sending.
   */
  visibility?: (typeof customerVisibility)[number];
  customerType?: Choice;
  channel?: Choice;
  taxInclusive?: boolean;
  level?: (typeof customerLevel)[number];
  /**
   * Text as typed. Only newCustomerInput converts and sends it; the shared customerInput leaves it
   * out.
   */
  creditLine?: string;
  enAddress?: string;
  contactPosition?: Choice;
  contactName?: string;
  contactMobile?: string;
  contactEmail?: string;
  email?: string;
  fax?: string;
  billingInterval?: string;
  tags?: Choice[];
  note?: string;
};

/** What a customer is created with; later each of these is changed in a place of its own. */
export const onlyForNew: readonly (keyof CustomerValues)[] = [
  'channel',
  'category',
  'addressType',
  'inBorderAddress',
  'outBorderAddress',
  'street',
  'enAddress',
  'creditLine',
  'contactPosition',
  'contactName',
  'contactMobile',
  'contactEmail',
];

/**
 * The const assertion keeps name and type as literals instead of widening them to string. This
 * field also decides whether an address is sent at all: newCustomerInput leaves the addresses out
 * while the street is empty.
 */
export const streetField = { name: 'street', label: '详细地址', type: 'note' } as const;
export const enAddressField = { name: 'enAddress', label: '英文地址' } as const;

/**
 * Just these four are taken from the shared address fields; the street and the English address are
 * defined above and follow them in the list.
 */
const { category, addressType, inBorderAddress, outBorderAddress } = addressFields;

/** All that is known of a customer, with the first address and the first contact. */
export const customerFields = defineForm<CustomerValues>()({
  composeGpl: [
    fetchCustomerTypes,
    fetchChannelTypes,
    companiesPositions,
    props<{
      /** Opens the dialog that reads a pasted contact. */
      autoDetect?: () => void;
    }>(),
  ],
  fields: [
    {
      name: 'name',
      label: '客户名称',
      placeholder: '请填写客户名称',
      required: true,
      render: ({ input, getProps }) => {
        // Optional: where the form is used without autoDetect, rightButton is undefined and the
        // name is a plain text field.
        const autoDetect = getProps('autoDetect');
        return (
          <TextInputField
            {...input}
            rightButton={autoDetect && <TextButton title="智能识别" fontSize={13} onPress={autoDetect} />}
          />
        );
      },
    },
    { name: 'aliasName', label: '别名' },
    { name: 'number', label: '代号' },
    { name: 'phone', label: '手机', type: 'phone' },
    { name: 'landline', label: '座机', type: 'phone' },
    { name: 'connectorIds', label: '对接人', type: 'people' },
    { name: 'visibleEmployeeIds', label: '可见人', type: 'people' },
    { name: 'visibility', label: '所有人可见', type: 'buttons', options: customerVisibility },
    {
      name: 'customerType',
      label: '结算类型',
      type: 'choice',
      // Read through getProps because the types are fetched, whereas visibility and level take
      // their options from constants.
      options: ({ getProps }) => enumOptions(getProps('customerTypes')),
    },
    {
      name: 'channel',
      label: '销售渠道',
      type: 'choice',
      options: ({ getProps }) => enumOptions(getProps('channelTypes')),
    },
    { name: 'taxInclusive', label: '是否含税', type: 'switch' },
    { name: 'level', label: '客户等级', type: 'buttons', options: customerLevel },
    creditLineField,
    category,
    addressType,
    inBorderAddress,
    outBorderAddress,
    streetField,
    enAddressField,
    {
      name: 'contactPosition',
      label: '联系人职位',
      type: 'choice',
      // Positions come page by page, unlike the two enums, so the query result is handed over
      // together with the name of its field and the function that makes a choice of a record.
      options: ({ getProps }) =>
        pagedOptions(getProps('companiesPositions'), 'companiesPositions', namedOption),
    },
    { name: 'contactName', label: '联系人姓名' },
    { name: 'contactMobile', label: '联系人手机', type: 'phone' },
    { name: 'contactEmail', label: '联系人邮箱' },
    { name: 'email', label: 'Email' },
    { name: 'fax', label: '传真', type: 'phone' },
    {
      name: 'billingInterval',
      label: '欠款天数',
      placeholder: '请填写欠款天数',
      rules: [isWhole('欠款天数')],
      render: ({ input, form }) => {
        // Read from the form at each render, since the answer depends on another field. A
        // customerType with the value 'cash' disables the input and shows the tip; any other type,
        // or none chosen yet, leaves it open.
        const paysAtOnce = form.getFieldValue('customerType')?.value === 'cash';
        return (
          <TipTextInputField
            {...input}
            unit="天"
            keyboardType="number-pad"
            disable={paysAtOnce}
            showTip={paysAtOnce}
            tipTitle="*现金客户无法配置欠款天数"
          />
        );
      },
    },
    { name: 'tags', label: '标签', type: 'tags', of: 'customer' },
    { name: 'note', label: '备注', type: 'note' },
  ],
});
