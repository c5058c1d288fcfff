import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  CreateContact: page(() => require('./ContactForm').ContactForm),
  CreateAddress: page(() => require('./AddressForm').AddressForm),
  CreateCustomerPhone: page(() => require('./CustomerPhoneForm').CustomerPhoneForm),
  MergeCustomers: page(() => require('./Merge/MergeCustomers').MergeCustomers),
});
