import { withData } from '@/Data/withData';
import { paramsOf } from '@/Store/navigation';
import { EditAddress } from './EditAddress';
import { EditCustomer } from './EditCustomer';
import { NewCustomer } from './NewCustomer';

/** Opened with a `customer` or an `address` it edits that one; else it makes a new customer. */
export const CreateCustomer = withData([], function CreateCustomer({ route }) {
  const { customer, address } = paramsOf<'CreateCustomer'>(route);
  if (customer) return <EditCustomer />;
  return address ? <EditAddress /> : <NewCustomer />;
});
