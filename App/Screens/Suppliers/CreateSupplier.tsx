/*
 * Builds the form for a new supplier out of fixed fields and of properties fetched by query. On
 * submit the address is checked, the values are turned into the mutation's input, and the supplier
 * made goes to the callback of whoever opened the screen. The detect dialog writes what it finds
 * into the same form, so such values pass the same check as typed ones.
 */
import { useMemo, useState } from 'react';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { propertyInputs } from '@/Forms/customFields/properties';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type AddressValues, addressFields, addressInput, lacksStreet } from '@/Forms/fields/addressFields';
import { DetectDialog } from '@/Forms/fields/DetectDialog';
import { namedOption, valuesIn } from '@/Forms/recordOptions';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { wholeNumber } from '@/Utilities/numbers';
import { createSupplier, supplierProperties } from './queries';

type Values = AddressValues & {
  name: string;
  number?: string;
  connectorIds?: readonly Choice[];
  phone?: string;
  /**
   * Stays text while it is typed, and becomes a number only when the input is built.
   */
  billingInterval?: string;
  email?: string;
  note?: string;
};

/**
 * Spread after the shared settings of both address fields, so this placeholder wins over one that
 * they bring along.
 */
const place = { placeholder: '请选择供应商地址' };

const fields = defineForm<Values>()({
  composeGpl: [fetchCurrentStaffSimple],
  defaults: {
    // The signed-in staff member is chosen at first. Without a viewer there is no list, and nobody
    // is preset.
    connectorIds: ({ currentStaffSimple: { viewer } }) => viewer && [namedOption(viewer)],
  },
  fields: [
    { name: 'name', label: '供应商名', placeholder: '请填写供应商名称', required: true },
    { name: 'number', label: '供应商代号' },
    { name: 'connectorIds', label: '对接人', type: 'people' },
    { name: 'phone', label: '联系方式', placeholder: '请填写供应商联系方式', type: 'phone' },
    { name: 'billingInterval', label: '账期时间', type: 'digits', unit: '天' },
    { name: 'email', label: 'Email', placeholder: '请填写供应商 Email' },
    { ...addressFields.addressType, label: '地址类型' },
    { ...addressFields.inBorderAddress, ...place },
    { ...addressFields.outBorderAddress, ...place },
    { name: 'street', label: '详细地址', placeholder: '请填写供应商详细地址' },
    { name: 'note', label: '备注' },
  ],
});

/** A new supplier; whoever lacks him in a form gets him back there. */
export const CreateSupplier = withData(
  [createSupplier, supplierProperties],
  function CreateSupplier({ createSupplier, supplierProperties, route }) {
    const { callback } = paramsOf<'CreateSupplier'>(route);
    const form = useForm<Values>();
    // The dialog is mounted only while this is true, so each opening starts with fresh state.
    const [detecting, setDetecting] = useState(false);
    const properties = supplierProperties.properties?.nodes;
    // Kept until the fetched nodes change, so opening the dialog or another render doesn't build
    // the fields anew. It is undefined until the properties arrive.
    const ownFields = useMemo(() => properties?.map(getSimpleInputFormField), [properties]);

    const sending = useSubmit({
      form,
      check: (values) =>
        lacksStreet(values) ? { at: 'street', message: '请输入供应商详细地址' } : undefined,
      send: async (values) => {
        const { name, number, phone, email, note } = values;
        // Without a street, addresses is undefined, so no half-filled address is sent along. The
        // properties are matched against the fetched definitions, from which their fields were
        // made too.
        const input = {
          name,
          number,
          phone,
          email,
          note,
          billingInterval: wholeNumber(values.billingInterval),
          connectorIds: valuesIn(values.connectorIds),
          addresses: values.street ? [addressInput(values)] : undefined,
          properties: propertyInputs(properties, values),
        };
        const answer = await createSupplier({ variables: { input } });
        // An answer may come without a supplier in it. Throwing makes the submit fail, so that no
        // success is reported for it.
        if (!answer.createSupplier.supplier) throw nothingReturned('供应商');
        return answer;
      },
      doubt: perhapsMade('供应商', '重复创建'),
      marks: ({ name, phone }) => [name, phone],
      success: '创建成功',
      // The callback is optional, and is skipped when a notice is passed along. The supplier can
      // be taken as present, since send throws without one.
      callback: ({ createSupplier }, notice) => !notice && callback?.(createSupplier.supplier!),
    });

    return (
      <>
        <FormScreen
          title="创建供应商"
          headerRight={<TextButton title="智能识别" onPress={() => setDetecting(true)} />}
          action="创建供应商"
          fields={fields}
          host={{ fields: ownFields }}
          {...sending}
        />
        {detecting && <DetectDialog onDetect={form.setFieldsValue} onClose={() => setDetecting(false)} />}
      </>
    );
  },
);
