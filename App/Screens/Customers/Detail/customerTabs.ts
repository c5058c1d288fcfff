import type { CustomerQuery } from '@/Data/generated/graphql';

export type Props = {
  customer: Customer;
  /** In an approval nothing is changed from here. */
  isAuditing?: boolean;
};

export type Customer = NonNullable<CustomerQuery['customer']>;
