import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  CustomerDetail: page(() => require('./Detail/CustomerDetail').CustomerDetail),
  AuditingCustomerDetail: page(() => require('./Detail/AuditingCustomerDetail').AuditingCustomerDetail),
  /** Makes a new one, or edits a customer or an address. */
  CreateCustomer: page(() => require('./Create/CreateCustomer').CreateCustomer),
  CreateContact: page(() => require('./ContactForm').ContactForm),
  CreateAddress: page(() => require('./AddressForm').AddressForm),
  CreateCustomerPhone: page(() => require('./CustomerPhoneForm').CustomerPhoneForm),
  CustomerFinanceDetail: page(() => require('./Finance/CustomerFinanceDetail').CustomerFinanceDetail),
  CreateCurrencyAccount: page(() => require('./Finance/CreateCurrencyAccount').CreateCurrencyAccount),
  MergeCustomers: page(() => require('./Merge/MergeCustomers').MergeCustomers),
});
