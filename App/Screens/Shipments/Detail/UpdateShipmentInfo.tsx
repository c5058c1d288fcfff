/*
 * Edits a shipment's departure time, tax flag, contact and address, showing only the fields the
 * caller handed over. The given data is turned into form values, edited, and turned back into ids
 * and text for the update. Customer data loaded alongside supplies the contacts and addresses to
 * choose from. The phone follows the contact and is shown but not sent.
 */
import { IconButton } from '@/Components/IconButton';
import { CheckField } from '@/Components/Inputs/CheckField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type Address, addressOption, type Contact, phoneOption } from '@/Forms/fields/customerFields';
import { plainOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { opens, paramsOf } from '@/Store/navigation';
import { formatTime, toDate } from '@/Utilities/dates';
import { fetchCustomerById } from '../../Customers/queries';
import { updateShipment } from '../changeQueries';
import { findShipment } from '../shipmentQueries';
import { infoToChange } from './infoToChange';

type Values = {
  shippedAt?: Date;
  taxInclusive?: boolean;
  contactId?: Choice;
  connector_phone?: Choice;
  addressId?: Choice;
};

/** What the caller wants to have changed: only these fields show. */
type Given = {
  /**
   * Needed for the update and the refetch; it has no field of its own.
   */
  id: string;
  shippedAt?: string;
  taxInclusive?: boolean;
  contactId?: Contact | null;
  connector_phone?: string;
  addressId?: Address | null;
};

/**
 * The route's parameters, passed on to the form as host props, where `getProps` reads them.
 */
export type InfoToChange = { data: Given; customerId?: string };

/**
 * Tests whether the key is there, not its value: `contactId: null` still shows the contact field,
 * while leaving the key out hides it.
 */
const isGiven =
  (name: keyof Given) =>
  ({ getProps }: { getProps: (name: 'data') => Given }) =>
    name in getProps('data');

/**
 * A customer still loading has an undefined contact count, which differs from 0, so the contact
 * field stays visible. It is hidden only when the list is known to be empty and no contact was
 * given.
 */
const shipmentInfoFields = defineForm<Values>()({
  composeGpl: [fetchCustomerById, props<{ data: Given; customerId?: string }>()],
  fields: [
    { name: 'shippedAt', label: '发货时间', type: 'datetime', showIf: isGiven('shippedAt') },
    {
      name: 'taxInclusive',
      label: '是否含税',
      showIf: isGiven('taxInclusive'),
      render: ({ input }) => <CheckField {...input} required />,
    },
    {
      name: 'contactId',
      label: '联系人',
      placeholder: '请选择联系人',
      required: true,
      // Who has no contacts can't be asked for one.
      showIf: ({ getProps }) =>
        isGiven('contactId')({ getProps }) &&
        (getProps('data').contactId || getProps('customer').customer?.contacts?.length !== 0),
      // Choosing a contact fills in that contact's mobile if the caller gave a phone. Clearing the
      // contact renews the phone field in either case, with no number to go by.
      onChange: ({ form, getProps, value }) => {
        if (getProps('data').connector_phone || !value) {
          form.setFieldsValue({ connector_phone: phoneOption(value?.data?.mobile) });
        }
      },
      // The whole contact travels in the option's `data`, which is where the change handler above
      // finds the mobile.
      render: ({ input, getProps }) => {
        const query = getProps('customer');
        const contacts = query.customer?.contacts;
        return (
          <SelectField
            {...input}
            {...plainOptions(
              query,
              contacts?.map((contact) => ({ ...namedOption(contact), data: contact })),
            )}
            needClear
          />
        );
      },
    },
    {
      name: 'connector_phone',
      label: '联络电话',
      placeholder: '请选择联络电话',
      showIf: isGiven('connector_phone'),
      // Disabled because its value is derived from the contact.
      render: ({ input }) => <SelectField<Choice> {...input} disable rightIcon={false} />,
    },
    {
      name: 'addressId',
      label: '收货地址',
      placeholder: '请选择收货地址',
      showIf: isGiven('addressId'),
      render: ({ input, getProps }) => {
        const query = getProps('customer');
        // Without a customer there is no button for a new address, so the `!` below isn't reached
        // with an empty id.
        const id = getProps('customerId');
        const add = opens('CreateAddress', () => ({
          id: id!,
          type: 'Customer',
          // A newly created address is selected at once, in the same option form as those in the
          // list.
          callback: (address: Address) => input.onChange(addressOption(address)),
        }));
        return (
          <SelectField
            {...input}
            {...plainOptions(query, query.customer?.addresses?.map(addressOption))}
            filedStyle={input.value ? 'vertical' : 'horizontal'}
            extraLabel={
              !!id && <IconButton name="ios-add-circle-outline" size={20} label="新建地址" onPress={add} />
            }
          />
        );
      },
    },
  ],
});

/**
 * A null contact or address stays null instead of becoming an option with nothing in it.
 */
const valuesOf = (info: Given): Known<Values> => ({
  shippedAt: toDate(info.shippedAt),
  taxInclusive: info.taxInclusive,
  contactId: info.contactId && namedOption(info.contactId),
  connector_phone: phoneOption(info.connector_phone),
  addressId: info.addressId && addressOption(info.addressId),
});

/**
 * The counterpart of `valuesOf`: options shrink to their ids and the date becomes text. The phone
 * is left out on purpose of the update, whose input is made from these four keys. Absent fields
 * come out as undefined.
 */
const inputOf = ({ shippedAt, taxInclusive, contactId, addressId }: Partial<Values>) => ({
  shippedAt: shippedAt && formatTime(shippedAt),
  taxInclusive,
  contactId: contactId?.value,
  addressId: addressId?.value,
});

/** Corrects when a shipment left, to whom it went, and whether its prices include tax. */
export const UpdateShipmentInfo = withData(
  [updateShipment, findShipment],
  function UpdateShipmentInfo(screen) {
    const { updateShipment, route } = screen;
    const { data, customerId } = paramsOf<'UpdateShipmentInfo'>(route);
    // Starts from the route's data without a request. A refetch brings the shipment into the same
    // shape through `infoToChange`, so both sources go through one mapping; a shipment no longer
    // found yields undefined.
    const form = useEditForm<Values, { info: Given | undefined }>(
      {
        info: data,
        async refetch() {
          const { shipment } = await screen.shipment.ask({ id: data.id });
          return { info: shipment ? infoToChange(shipment) : undefined };
        },
      },
      ({ info }) => info && valuesOf(info),
    );

    const sending = useSubmit({
      form,
      // `form.changes` gets `inputOf` so that it works in the terms of the mutation rather than in
      // options and dates. The id is added by hand, as it isn't a form value.
      send: (values) =>
        updateShipment({ variables: { input: { id: data.id, ...form.changes(values, inputOf) } } }),
      success: '更新成功',
    });

    return (
      <FormScreen title="编辑出仓单" fields={shipmentInfoFields} host={{ data, customerId }} {...sending} />
    );
  },
);
