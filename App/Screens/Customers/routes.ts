import type { AddressFragment, ContactFragment, CustomerFragment } from '@/Data/generated/graphql';
import { defineRoutes, page, record, type Scope } from '@/Store/routes';

export default defineRoutes({
  /** The dashboard names the panel that leads here, and its period, to which the page behind it is narrowed. */
  CustomerDetail: record<
    Scope & { id: string; name?: string | null; fromRoute?: string } & {
      [date in `${'start' | 'end'}DateDashboard${'Sale' | 'Warehouse'}`]?: string;
    }
  >('updateCustomer', () => require('./Detail/CustomerDetail').CustomerDetail),
  AuditingCustomerDetail: record<Scope & { id: string; name?: string | null }>(
    'updateCustomer',
    () => require('./Detail/AuditingCustomerDetail').AuditingCustomerDetail,
  ),
  /** Makes a new one, or edits a customer or an address. */
  CreateCustomer: page<{
    customer?: CustomerFragment;
    address?: AddressFragment;
    callback?: (customer: CustomerFragment) => unknown;
  }>(() => require('./Create/CreateCustomer').CreateCustomer),
  CreateContact: page<{
    data?: ContactFragment;
    id?: string;
    type?: string;
    callback?: (contact: { id: string; name: string; mobile: string | null }) => unknown;
  }>(() => require('./ContactForm').ContactForm),
  CreateAddress: page<{
    id: string;
    type: string;
    callback?: (address: AddressFragment) => unknown;
  }>(() => require('./AddressForm').AddressForm),
  CreateCustomerPhone: page<{
    id: string;
    callback?: (phone: string) => unknown;
  }>(() => require('./CustomerPhoneForm').CustomerPhoneForm),
  CustomerFinanceDetail: record<{ id: string }>(
    'updateCustomer',
    () => require('./Finance/CustomerFinanceDetail').CustomerFinanceDetail,
  ),
  CreateCurrencyAccount: page<{ customerId: string }>(
    () => require('./Finance/CreateCurrencyAccount').CreateCurrencyAccount,
  ),
});
