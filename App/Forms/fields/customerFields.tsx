import { useEffect } from 'react';
import { IconButton } from '@/Components/IconButton';
import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { useChangedElsewhere } from '@/Data/connection/changes';
import type { AddressFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { fetchContacts } from '@/Screens/Customers/contactQueries';
import { customersGrouped, fetchCustomerByIdForAdd } from '@/Screens/Customers/queries';
import orderDraft from '@/Store/Drafts/orderDraft';
import { opens } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Toast } from '@/Utilities/Toast';
import { getAddressText } from '@/Utilities/texts';
import type { Choice, Input } from '../defineForm';
import { groupedPeople, pagedOptions } from '../queryOptions';
import { namedOption } from '../recordOptions';

export type Address = Partial<AddressFragment>;
export type Contact = { id: string; name: string; mobile?: string | null };

export type Customer = {
  id: string;
  name: string;
  taxInclusive?: boolean | null;
  customerType?: string | null;
  contacts?: readonly Contact[] | null;
  addresses?: readonly Address[] | null;
};

/** What a form holds of its customer, and of how he is reached. */
export type CustomerValues = {
  organization_id?: Choice | null;
  organization_connector?: Choice | null;
  connector_phone?: Choice | null;
  receiver_address?: Choice | null;
};

type Name = keyof CustomerValues;

type Body = {
  form: {
    getFieldValue: (name: Name) => Choice | null | undefined;
    setFieldsValue: (values: CustomerValues) => void;
  };
  dispatch: ReturnType<typeof useAppDispatch>;
};

type Changed = { value: Choice | null | undefined };
type Drawn = Pick<Body, 'form'> & { input: Input<Choice | null | undefined> };

export const addressOption = (address: Address): Choice => ({
  value: address.id!,
  label: getAddressText(address, ' '),
});

const contactOption = (contact: Contact) => ({ ...namedOption(contact), data: contact });
/** Among those of all customers, many have the same name. */
const anyContactOption = (contact: Contact & { customer?: Pick<Customer, 'name'> | null }) => ({
  ...contactOption(contact),
  tipLabel: contact.customer?.name,
});
export const phoneOption = (phone: string | null | undefined) =>
  phone ? { value: phone, label: phone } : undefined;

/** How a customer is reached until somebody chooses otherwise: by his first contact, at his first address. */
export function reachOf(
  customer: Customer | null | undefined,
  contact = customer?.contacts?.[0],
): Omit<CustomerValues, 'organization_id'> {
  const address = customer?.addresses?.[0];
  return {
    organization_connector: contact && namedOption(contact),
    connector_phone: phoneOption(contact?.mobile),
    receiver_address: address && addressOption(address),
  };
}

/** Lets the fields offer the contacts and addresses of a customer. */
export const offer = (customer: Customer | null | undefined) =>
  orderDraft.orderDraftOrgRelatedRequest({ data: customer });

/** For a customer who comes with a contact or a sample: any other contact may still take their place. */
export const picked = (customer: Customer | null | undefined) =>
  customer && { ...namedOption(customer), data: { type: 'picked' } };

/**
 * What changes with the customer for whom goods are brought along. Whoever opens the flow once more, as after a look at the
 * cart, keeps the contact and the address that he has chosen: `held` is the customer of the draft, see `heldFor`.
 */
export const broughtFor = <V extends CustomerValues>(
  customer: Choice | null | undefined,
  held: Choice | null | undefined,
  valuesOfCustomer: V,
): CustomerValues & Partial<V> =>
  customer && customer.value === held?.value
    ? {}
    : { organization_id: customer ?? null, ...valuesOfCustomer };

const isPicked = (form: Body['form']) => form.getFieldValue('organization_id')?.data?.type === 'picked';

/** A draft or a copied order knows less of him than the list: whoever finds him there again keeps what was chosen for him. */
const isReached = ({ form, value }: Pick<Body, 'form'> & Changed) =>
  !!value &&
  value.value === form.getFieldValue('organization_id')?.value &&
  !isPicked(form) &&
  !!(form.getFieldValue('organization_connector') || form.getFieldValue('receiver_address'));

/** A customer of the grouped list bears its fields' names with underscores. */
const asCustomer = (record: any): Customer | undefined =>
  record && {
    ...record,
    taxInclusive: record.taxInclusive ?? record.tax_inclusive,
    customerType: record.customerType ?? record.customer_type,
  };

/** The contact and the address of a draft may have moved since, or be gone: then others have to be chosen. */
function renewChoices(form: Body['form'], before: CustomerValues, { contacts, addresses }: Customer) {
  const offered = [
    ['organization_connector', '联系人', contacts?.map(namedOption)],
    ['receiver_address', '收货地址', addresses?.map(addressOption)],
  ] as const;
  const gone = offered.flatMap(([name, title, options]) => {
    const held = before[name];
    if (!held?.value || form.getFieldValue(name)?.value !== held.value) return [];
    const now = options?.find(({ value }) => value === held.value);
    form.setFieldsValue({ [name]: now && { ...held, label: now.label } });
    return now ? [] : title;
  });
  if (gone.includes('联系人')) form.setFieldsValue({ connector_phone: undefined });
  if (gone.length) Toast.warn(`${gone.join('和')}已被删除，请重新选择`);
}

type Offered = { contacts?: Customer['contacts']; address?: Customer['addresses'] };

function useCustomer(form: Body['form']) {
  const { customer } = useData([fetchCustomerByIdForAdd], {});
  const dispatch = useAppDispatch();
  const offered = useAppSelector((state) => state.orderDraft.source as Offered | null);

  /** Brings what was chosen and what can be up to date, for a draft of yesterday or a contact just added. */
  async function reload() {
    const id = form.getFieldValue('organization_id')?.value;
    if (!id) return;
    const before = {
      organization_connector: form.getFieldValue('organization_connector'),
      receiver_address: form.getFieldValue('receiver_address'),
    };
    const answer = await customer.peek({ id });
    if (!answer || form.getFieldValue('organization_id')?.value !== id) return;
    dispatch(offer(answer.customer));
    if (answer.customer) renewChoices(form, before, answer.customer);
  }
  return { offered, reload, dispatch };
}

type AddProps<Made, N extends string = Name> = {
  form: { getFieldValue: (name: any) => Choice | null | undefined };
  name: N;
  route: string;
  label: string;
  take: (made: Made) => void;
  params?: object;
};

/**
 * Leads to the form of a record that the field `name` lacks, and takes the new one. Who doesn't wait for a slow answer and
 * chooses another, or another customer, keeps that one.
 */
function AddButton<Made>({ form, name, route, label, take, params }: AddProps<Made, string>) {
  const held = () => [form.getFieldValue('organization_id')?.value, form.getFieldValue(name)?.value].join();
  const open = opens(route, () => {
    const before = held();
    return { ...params, callback: (made: Made) => held() === before && take(made) };
  });
  return <IconButton name="ios-add-circle-outline" size={20} label={label} onPress={open} />;
}

/** An `AddButton` for something of the chosen customer. */
function AddToCustomer<Made>(props: AddProps<Made>) {
  const id = props.form.getFieldValue('organization_id')?.value;
  return id && <AddButton {...props} params={{ id, type: 'Customer' }} />;
}

type Picked = Pick<AddProps<Customer, string>, 'form' | 'name'> & { input: Input<Choice | null | undefined> };

function CustomerPicker({ input, form, name }: Picked) {
  const { customersGrouped: list } = useData([customersGrouped], {});
  return (
    <MemberSelectField
      {...input}
      {...groupedPeople(list, 'customersGrouped', 'nameOrContactNameCont')}
      needClear
      extraLabel={
        <AddButton<Customer>
          form={form}
          name={name}
          route="CreateCustomer"
          label="新建客户"
          take={(customer) => input.onChange({ ...namedOption(customer), data: customer })}
        />
      }
    />
  );
}

/** For a form that needs to know nothing of the customer but who he is. */
export const customerIdField = {
  name: 'customerId',
  label: '客户',
  placeholder: '请选择客户',
  required: true,
  render: (drawing: Omit<Picked, 'name'>) => <CustomerPicker {...drawing} name="customerId" />,
} as const;

function CustomerField({ input, form }: Drawn) {
  const { reload, dispatch } = useCustomer(form);
  useEffect(() => {
    // Another flow may have left what its customer offers.
    dispatch(offer(form.getFieldValue('organization_id')?.data));
    void reload();
  }, []);
  useChangedElsewhere(reload);

  return <CustomerPicker input={input} form={form} name="organization_id" />;
}

function ContactField({ input, form }: Drawn) {
  const { contacts } = useData([fetchContacts], {});
  const { offered } = useCustomer(form);
  const ofCustomer = form.getFieldValue('organization_id') && !isPicked(form);
  return (
    <SelectField
      {...input}
      {...(ofCustomer
        ? { optionsData: offered?.contacts?.map(contactOption) ?? [] }
        : pagedOptions(contacts, 'contacts', anyContactOption, 'pyNameCont'))}
      needClear
      extraLabel={
        <AddToCustomer<Contact>
          form={form}
          name="organization_connector"
          route="CreateContact"
          label="新建联系人"
          take={(contact) => input.onChange(contactOption(contact))}
        />
      }
    />
  );
}

function PhoneField({ input, form }: Drawn) {
  return (
    <SelectField<Choice>
      {...input}
      disable
      rightIcon={false}
      extraLabel={
        <AddToCustomer<string>
          form={form}
          name="connector_phone"
          route="CreateCustomerPhone"
          label="新建电话"
          take={(phone) => input.onChange(phoneOption(phone))}
        />
      }
    />
  );
}

function AddressField({ input, form }: Drawn) {
  const { offered } = useCustomer(form);
  return (
    <SelectField
      {...input}
      filedStyle={input.value ? 'vertical' : 'horizontal'}
      optionsData={offered?.address?.map(addressOption) ?? []}
      needClear
      extraLabel={
        <AddToCustomer<Address>
          form={form}
          name="receiver_address"
          route="CreateAddress"
          label="新建地址"
          take={(address) => input.onChange(addressOption(address))}
        />
      }
    />
  );
}

/**
 * For whom something is made, and how he is reached: fields to be taken into a form. Whatever sets another customer
 * replaces all that hangs on him, or the goods would go to the former one's address; `valuesOf` tells what that is.
 *
 *     const customer = customerFields((customer, contact) => ({
 *       ...reachOf(customer, contact), taxInclusive: !!customer?.taxInclusive,
 *     }));
 *     … fields: [customer.organization_id, customer.organization_connector, { ...customer.connector_phone, required: true }]
 */
export function customerFields<B extends Body = Body>(
  valuesOf: (
    customer: Customer | undefined,
    contact: Contact | undefined,
    body: B,
  ) => CustomerValues = reachOf,
) {
  const take = (body: B, customer?: Customer, contact = customer?.contacts?.[0]) => {
    body.dispatch(offer(customer));
    body.form.setFieldsValue(valuesOf(customer, contact, body));
  };
  return {
    organization_id: {
      name: 'organization_id',
      label: '客户',
      placeholder: '请选择客户',
      required: true,
      onChange: (change: B & Changed) => {
        const customer = asCustomer(change.value?.data);
        if (isReached(change)) change.dispatch(offer(customer));
        else take(change, customer);
      },
      render: (drawing: Drawn) => <CustomerField {...drawing} />,
    },
    organization_connector: {
      name: 'organization_connector',
      label: '联系人',
      placeholder: '请选择联系人',
      onChange: (change: B & Changed) => {
        const contact = change.value?.data;
        // Among the contacts of all customers, each brings its own.
        if (contact && 'customer' in contact) {
          const { customer } = contact;
          change.form.setFieldsValue({ organization_id: picked(customer) });
          take(change, customer && { ...customer, contacts: [contact] }, contact);
        } else {
          change.form.setFieldsValue({ connector_phone: phoneOption(contact?.mobile) });
        }
      },
      render: (drawing: Drawn) => <ContactField {...drawing} />,
    },
    connector_phone: {
      name: 'connector_phone',
      isSent: false,
      label: '联系人电话',
      placeholder: '随联系人填写',
      render: (drawing: Drawn) => <PhoneField {...drawing} />,
    },
    receiver_address: {
      name: 'receiver_address',
      label: '收货地址',
      placeholder: '请选择收货地址',
      render: (drawing: Drawn) => <AddressField {...drawing} />,
    },
  } as const;
}
