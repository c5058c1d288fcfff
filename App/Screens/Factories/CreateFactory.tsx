/*
 * Shows the form for a new factory and sends what was filled in. The fixed fields stand in a form
 * definition at module level, while the company's own properties come from a query and join them
 * as `host` fields at render. On submit the values pass through `inputOf`, which turns the form's
 * strings and choices into the input of the mutation. The answer must hold a factory, which then
 * goes to the `callback` that the route's parameters may carry.
 */
import { useMemo } from 'react';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { fetchFactoryTypes } from '@/Data/enumQueries';
import type { CreateFactoryInput, FactoryType } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { propertyInputs } from '@/Forms/customFields/properties';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions, namedOption, valuesIn } from '@/Forms/recordOptions';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { orderNumberType } from '@/Utilities/optionConstants';
import { createFactory, factoryProperties } from './factoryQueries';

type Values = {
  name: string;
  factoryNumberType: (typeof orderNumberType)[number];
  number?: string;
  factoryType?: Choice[];
  phone?: string;
  connectorIds?: Choice[];
  fax?: string;
  billingInterval?: string;
  businessScope?: string;
  note?: string;
};

/**
 * Taken by position: the first option is the initial choice and the second makes the field for the
 * number appear. A new order in `orderNumberType` would swap the two here.
 */
const [byItself, byHand] = orderNumberType;

const factoryFields = defineForm<Values>()({
  composeGpl: [fetchFactoryTypes, fetchCurrentStaffSimple],
  defaults: {
    // Proposes the current staff member as the one in contact with the factory. Without a viewer
    // there is nothing to propose and the field starts empty.
    connectorIds: ({ currentStaffSimple: { viewer } }) => viewer && [namedOption(viewer)],
  },
  fields: [
    { name: 'name', label: '工厂名称', required: true },
    {
      name: 'factoryNumberType',
      isSent: false,
      label: '工厂代号类型',
      required: true,
      initialValue: byItself,
      type: 'buttons',
      options: orderNumberType,
    },
    {
      name: 'number',
      label: '工厂代号',
      required: true,
      // The form holds the whole option, not its bare value, so `value` is compared on both sides.
      // While nothing is chosen the optional chaining gives undefined and the field stays hidden.
      showIf: ({ form }) => form.getFieldValue('factoryNumberType')?.value === byHand.value,
    },
    {
      name: 'factoryType',
      label: '工厂类型',
      type: 'choices',
      options: ({ getProps }) => enumOptions(getProps('factoryTypes')),
    },
    { name: 'phone', label: '联系方式', type: 'phone' },
    { name: 'connectorIds', label: '对接人', type: 'people' },
    { name: 'fax', label: '传真' },
    {
      name: 'billingInterval',
      label: '账期时间',
      type: 'number',
      unit: '天',
      rules: [
        notNegative('账期时间'),
        { check: (days) => Number.parseInt(days, 10) !== 0, message: '账期时间不能为 0' },
      ],
    },
    { name: 'businessScope', label: '营业范围' },
    { name: 'note', label: '备注' },
  ],
});

type Properties = Parameters<typeof propertyInputs>[0];

/**
 * `factoryNumberType` is left out, as it only decides whether the number is asked for. The billing
 * interval is typed as text and sent as a whole number of days: "30.4" becomes 30, while an empty
 * text becomes undefined instead of 0.
 */
const inputOf = (values: Values, properties: Properties): CreateFactoryInput => ({
  name: values.name,
  number: values.number,
  phone: values.phone,
  fax: values.fax,
  businessScope: values.businessScope,
  note: values.note,
  factoryTypes: valuesIn(values.factoryType) as FactoryType[],
  connectorIds: valuesIn(values.connectorIds),
  billingInterval: values.billingInterval ? Math.round(Number(values.billingInterval)) : undefined,
  properties: propertyInputs(properties, values),
});

/** A factory that the company begins to work with, also for the form that asked for it. */
export const CreateFactory = withData(
  [createFactory, factoryProperties],
  function CreateFactory({ createFactory, factoryProperties, route }) {
    const { callback } = paramsOf<'CreateFactory'>(route);
    const form = useForm<Values>();
    const properties = factoryProperties.properties?.nodes;
    // Made again only when the query brings other nodes, so that typing in the form doesn't
    // produce new field definitions. It is undefined as long as there are no properties.
    const ownFields = useMemo(() => properties?.map(getSimpleInputFormField), [properties]);
    const sending = useSubmit({
      form,
      doubt: perhapsMade('工厂', '重复创建'),
      marks: ({ name }) => [name],
      send: async (values) => {
        const answer = await createFactory({ variables: { input: inputOf(values, properties) } });
        // A reply without a factory is turned into an error instead of being returned. The `!` in
        // `callback` below rests on this check.
        if (!answer.createFactory.factory) throw nothingReturned('工厂');
        return answer;
      },
      success: '创建工厂成功',
      // Whoever opened the form gets the new factory, but only if there is no notice. The callback
      // is optional, since the form can also be opened for its own sake.
      callback: ({ createFactory }, notice) => !notice && callback?.(createFactory.factory!),
    });
    return (
      <FormScreen
        title="创建工厂"
        action="创建工厂"
        fields={factoryFields}
        host={{ fields: ownFields }}
        {...sending}
      />
    );
  },
);
