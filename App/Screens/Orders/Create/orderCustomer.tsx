import { IconButton } from '@/Components/IconButton';
import type { Form } from '@/Forms/form';
import { namedOption } from '@/Forms/recordOptions';
import orderDraft from '@/Store/Drafts/orderDraft';
import { hasScreen, navigate } from '@/Store/navigation';
import { Toast } from '@/Utilities/Toast';
import { addressOption, type Contact, type Customer, type OrderValue, valuesOfCustomer } from '../orderValue';
import type { Body } from './orderBody';

export const offer = (customer: Customer | null | undefined) =>
  orderDraft.orderDraftOrgRelatedRequest({ data: customer });

const unhidden = (values: OrderValue, hidden: readonly string[]): OrderValue =>
  Object.fromEntries(Object.entries(values).filter(([name]) => !hidden.includes(name)));

/** A customer of the grouped list bears its fields' names with underscores. */
export const asCustomer = (record: any): Customer | undefined =>
  record && {
    ...record,
    taxInclusive: record.taxInclusive ?? record.tax_inclusive,
    customerType: record.customerType ?? record.customer_type,
  };

/** Whatever sets the customer: contact, phone, address and what can be chosen of them are the new one's. */
export function takeCustomer(
  { form, getProps, dispatch }: Body,
  customer?: Customer | null,
  contact?: Contact,
) {
  dispatch(offer(customer));
  form.setFieldsValue(unhidden(valuesOfCustomer(customer, contact), getProps('unused')));
}

/** For a customer who comes with a contact or a sample: any other contact may still take their place. */
export const picked = (customer: Customer | null | undefined) =>
  customer && { ...namedOption(customer), data: { type: 'picked' } };

export const isPicked = (form: Form<OrderValue>) =>
  form.getFieldValue('organization_id')?.data?.type === 'picked';

/** The contact and the address of a draft may have moved since, or be gone: then others have to be chosen. */
function renewChoices(form: Body['form'], before: OrderValue, { contacts, addresses }: Customer) {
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

/** Brings what was chosen and what can be up to date, for a draft of yesterday or a contact just added. */
export async function reloadCustomer({ form, getProps, dispatch }: Body) {
  const before = form.getFieldsValue();
  const id = before.organization_id?.value;
  if (!id) return;
  const answer = await getProps('customer')
    .refetch({ id })
    .catch(() => undefined);
  if (!answer || form.getFieldValue('organization_id')?.value !== id) return;
  dispatch(offer(answer.customer));
  if (answer.customer) renewChoices(form, before, answer.customer);
}

export const reloadCustomers = ({ getProps }: Body) => {
  const { customersGrouped, refetch } = getProps('customersGrouped');
  if (customersGrouped) void refetch();
};

/** How the customer is reached. */
type Reach = 'organization_connector' | 'connector_phone' | 'receiver_address';

/**
 * Leads to the form of a record that the field `name` lacks, and takes the new one; nothing while there is no such form.
 * Who doesn't wait for a slow answer and chooses another, or another customer, keeps that one.
 */
export function add<Made>(
  { form }: Pick<Body, 'form'>,
  name: 'organization_id' | Reach,
  route: string,
  label: string,
  take: (made: Made) => void,
  params?: object,
) {
  if (!hasScreen(route)) return null;
  const held = () => [form.getFieldValue('organization_id')?.value, form.getFieldValue(name)?.value].join();
  const open = () => {
    const before = held();
    navigate(route, { ...params, callback: (made: Made) => held() === before && take(made) });
  };
  return <IconButton name="ios-add-circle-outline" size={20} label={label} onPress={open} />;
}

/** The same for something of the chosen customer. */
export function addToCustomer<Made>(
  body: Body,
  name: Reach,
  route: string,
  label: string,
  take: (made: Made) => void,
) {
  const id = body.form.getFieldValue('organization_id')?.value;
  const customerRefetch = () => reloadCustomer(body);
  return id && add(body, name, route, label, take, { id, type: 'Customer', customerRefetch });
}
