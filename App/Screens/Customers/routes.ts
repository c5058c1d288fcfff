/*
 * Registers the customer screens under their route names, together with the parameters that each
 * one accepts. Screens are required inside functions, so a module loads when its function is
 * called and not when the routes are defined. The forms are also tied to the name of a change,
 * such as createContact.
 */
import type { AddressFragment, ContactFragment, CustomerFragment } from '@/Data/generated/graphql';
import type { Customer } from '@/Forms/fields/customerFields';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';

/**
 * The keys are the names that navigation and the tests open screens by; renaming one means
 * changing its callers.
 */
export default defineRoutes({
  /** The dashboard names the panel that leads here, and its period, to which the page behind it is narrowed. */
  CustomerDetail: page<
    Scope & { id: string; name?: string | null; fromRoute?: string } & {
      /**
       * Expands to four optional keys, from startDateDashboardSale to endDateDashboardWarehouse.
       */
      [date in `${'start' | 'end'}DateDashboard${'Sale' | 'Warehouse'}`]?: string;
    }
  >(() => require('./Detail/CustomerDetail').CustomerDetail),
  AuditingCustomerDetail: page<Scope & { id: string; name?: string | null }>(
    () => require('./Detail/AuditingCustomerDetail').AuditingCustomerDetail,
  ),
  /** Makes a new one, or edits a customer or an address. */
  CreateCustomer: form<{
    customer?: CustomerFragment;
    address?: AddressFragment;
    callback?: (customer: Customer) => unknown;
  }>('createCustomer', () => require('./Create/CreateCustomer').CreateCustomer),
  CreateContact: form<{
    /**
     * The contact to edit; the form compares with it to send only what was changed.
     */
    data?: ContactFragment;
    /**
     * For a new contact, the id of its owner, with the kind of owner in type, for example
     * 'Customer'.
     */
    id?: string;
    type?: string;
    callback?: (contact: { id: string; name: string; mobile: string | null }) => unknown;
  }>('createContact', () => require('./ContactForm').ContactForm),
  CreateAddress: form<{
    id: string;
    type: string;
    callback?: (address: AddressFragment) => unknown;
  }>('createAddress', () => require('./AddressForm').AddressForm),
  CreateCustomerPhone: form<{
    /**
     * The customer that the phone number is saved to, which is why this form counts as an update.
     */
    id: string;
    callback?: (phone: string) => unknown;
  }>('updateCustomer', () => require('./CustomerPhoneForm').CustomerPhoneForm),
  CustomerFinanceDetail: page<{ id: string }>(
    () => require('./Finance/CustomerFinanceDetail').CustomerFinanceDetail,
  ),
  CreateCurrencyAccount: form<{ customerId: string }>(
    'createCurrencyAccount',
    () => require('./Finance/CreateCurrencyAccount').CreateCurrencyAccount,
  ),
});
