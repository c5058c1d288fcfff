import { RecordCard } from '@/Components/Display/RecordCard';
import type { CustomersQuery } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';

type Customer = CustomersQuery['customers']['nodes'][number];

/** What a customer ordered and owes. */
export function CustomerSalesCard({ customer }: { customer: Customer }) {
  const { ordersMeta: orders, currencyAccounts } = customer;
  const amounts = (field: 'receivableAmount' | 'receivedAmount' | 'remainderAmount') =>
    currencyAccounts.map((account) => figure(account, field)).join(', ');
  return (
    <RecordCard
      record={customer}
      title={customer.name}
      rows={[
        ['下单次数：', orders.totalCount],
        ['下单数量：', [orders.totalQuantityLength, orders.totalQuantityWeight].filter(Boolean).join('， ')],
        ['应收金额：', amounts('receivableAmount')],
        ['实收金额：', amounts('receivedAmount')],
        ['欠款金额：', amounts('remainderAmount')],
      ]}
    />
  );
}
