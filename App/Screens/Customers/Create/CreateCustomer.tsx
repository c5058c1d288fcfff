import { withData } from '@/Data/withData';
import { EditAddress } from './EditAddress';
import { EditCustomer } from './EditCustomer';
import { NewCustomer } from './NewCustomer';

/** Opened with a `customer` or an `address` it edits that one; else it makes a new customer. */
export const CreateCustomer = withData([], function CreateCustomer({ route }) {
  const { customer, address } = route.params ?? {};
  if (customer) return <EditCustomer />;
  return address ? <EditAddress /> : <NewCustomer />;
});
