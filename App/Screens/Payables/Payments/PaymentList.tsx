/*
 * Lists the payments and deductions made to receivers, with filters, a summary of the sums and a
 * button to create another. The filters chosen on screen pass through useMoneyTabs, which turns
 * them into query variables; the query's answer then feeds both the list and the summary. Whether
 * the company uses several currencies decides which of two draw functions renders the cards.
 */
import { StyleSheet, Text } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { payableItemDefaultType } from '@/Data/enumQueries';
import type { PayableItemFragment, PayableItemsQueryVariables } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, payableItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  departmentFilter,
  enumFilter,
  type ListFilters,
  logisticsCompanyFilter,
  pagedFactoryFilter,
  pagedSupplierFilter,
  relevanceFilter,
  staffFilter,
} from '@/Forms/listFilters';
import { amountFilter, currencyFilter, totalFilter, withAmount } from '@/Forms/money/moneyFilters';
import { paidSummary } from '@/Forms/money/paidSummary';
import { useMoneyTabs } from '@/Forms/money/useCategories';
import { DocumentList } from '@/Forms/records/DocumentList';
import { opens } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { capitalsOf, getAmountTextColor } from '@/Utilities/money';
import { fetchPayableItems } from '../../Receivables/queries';
import { byReceiver, type ReceiverFilter } from '../receivers';

/**
 * What is chosen here doesn't reach the query as it stands: byReceiver and withAmount first
 * translate the receiver and the amount, in the mapping given to useMoneyTabs. A new filter whose
 * name isn't a query variable needs such a translation too.
 */
const filters: ListFilters<PayableItemsQueryVariables, ReceiverFilter> = [
  pagedFactoryFilter('factoryId'),
  pagedSupplierFilter('supplierId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  currencyFilter('currencyUnit'),
  relevanceFilter('relevanceId'),
  departmentFilter('departmentId'),
  staffFilter('employeeId', { dropDownTitle: '员工' }),
  logisticsCompanyFilter('logisticsCompanyId'),
  enumFilter(payableItemDefaultType, 'type', '付款类型'),
  totalFilter('total', true, false),
  amountFilter('amount'),
];

type Props = { data: PayableItemFragment; multiCurrency: boolean };

/**
 * A deduction is marked by a badge, and the colour of the amount depends on whether the payment is
 * reversed. The exchange rate shows only where several currencies are in use.
 */
function PaymentCard({ data, multiCurrency }: Props) {
  // The creator may be missing. The foot then begins with an empty name, and trimming it removes
  // the space that would be left before the time.
  const { amount, currencyUnitLabel, creator } = data;
  return (
    <RecordCard
      record={data}
      title={data.receiverName}
      badges={[[typeToLabel(data.receiverTypeLabel)], data.deduction && ['抵扣']]}
      rows={[
        [
          '付款金额：',
          <Text key="amount" style={[styles.amount, { color: getAmountTextColor(data.reverse) }]}>
            {figure(data, 'amount')}
            <Text style={styles.capitals}>{capitalsOf(amount, currencyUnitLabel)}</Text>
          </Text>,
        ],
        [multiCurrency && ['汇率：', data.exchangeRate], ['付款账户：', data.account?.name]],
        ['事由：', data.reason],
        ['备注：', data.note],
      ]}
      foot={`${creator?.name ?? ''} ${formatTime(data.payedAt)}`.trim()}
    />
  );
}

/**
 * Both variants stand outside the component, so the list gets the same function on each render. An
 * inline arrow would be a new one each time and could make the rows draw again for nothing.
 */
const drawWithRate = (data: PayableItemFragment) => <PaymentCard data={data} multiCurrency />;
const drawPlain = (data: PayableItemFragment) => <PaymentCard data={data} multiCurrency={false} />;

/** What the company paid and set off, newest first. */
export const PaymentList = withData(
  [fetchPayableItems, fetchCurrencySetting, payableItemPermission],
  function PaymentList({ payableItems: query, currencySetting, payableItemPermission: permission }) {
    const list = useMoneyTabs(
      query,
      'payableItems',
      [{ id: 'all', title: '全部付款' }],
      // The sums take the server a while: after the first look they are there for who asks.
      ({ total = false, ...chosen }) => ({ ...byReceiver(chosen), ...withAmount(chosen), total }),
    );
    // Until the first answer arrives there is no payableItems: the count then reads 0 and the sums
    // stay undefined. The sums also depend on the total variable, which is why paidSummary is told
    // whether they were asked for.
    const { count = 0, payedAmounts, deductionAmounts } = query.payableItems ?? {};
    // Opened without parameters, the payment form asks for a receiver, and what it books belongs
    // to no payable.
    const create = opens('CreatePayableItem');
    return (
      <DocumentList
        list={list}
        title="付款"
        filters={filters}
        onCreate={!isForbidden(permission, 'create') ? create : undefined}
        createTitle="创建"
        summary={paidSummary('付款', {
          count,
          total: query.variables.total,
          paid: payedAmounts,
          deducted: deductionAmounts,
        })}
        draw={currencySetting.multiCurrency?.flag ? drawWithRate : drawPlain}
      />
    );
  },
);

/**
 * Nested text inherits the style around it, so the capitals have to set their own size and weight,
 * or they would be as large and bold as the amount. The colour they do inherit.
 */
const styles = StyleSheet.create({
  amount: { flex: 1, fontSize: 16, lineHeight: 21, fontWeight: 'bold' },
  capitals: { fontSize: 10, fontWeight: 'normal' },
});
