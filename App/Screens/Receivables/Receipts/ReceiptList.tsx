/*
 * Lists the receipts of all customers, or of one when opened for him, with filters, a summary of
 * what was paid and deducted, and a menu for booking more. The query result feeds three things:
 * useCategories for the rows, paidSummary for the totals, and ReceiptCard for the single record.
 * Whether the company works with several currencies decides which of two draw functions is used.
 */
import { StyleSheet, Text } from 'react-native';
import { RecordCard, RecordTitle } from '@/Components/Display/RecordCard';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { receivableItemDefaultType } from '@/Data/enumQueries';
import type { ReceivableItemFragment, ReceivableItemsQueryVariables } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, receivableItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  customerFilter,
  enumFilter,
  type ListFilters,
  orderFilter,
  shipmentFilter,
  staffFilter,
} from '@/Forms/listFilters';
import { amountFilter, currencyFilter, totalFilter, withAmount } from '@/Forms/money/moneyFilters';
import { paidSummary } from '@/Forms/money/paidSummary';
import { useCategories } from '@/Forms/money/useCategories';
import { DocumentList } from '@/Forms/records/DocumentList';
import { opens, paramsOf } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { capitalsOf, getAmountTextColor } from '@/Utilities/money';
import { CustomerLink } from '../../Customers/CustomerLink';
import { fetchReceivableItems } from '../queries';

/**
 * The type ties the entries to the variables of the receipts query. Here customerId takes one
 * customer, unlike the customerIds of the receivables list. The total filter sets the variable
 * that the summary reads back below.
 */
const filters: ListFilters<ReceivableItemsQueryVariables> = [
  customerFilter('customerId'),
  orderFilter('orderId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  shipmentFilter('shipmentId'),
  currencyFilter('currencyUnit'),
  staffFilter('sellerIds', { searchAlphabetViewCheckMode: true }),
  enumFilter(receivableItemDefaultType, 'type', '回款类型'),
  totalFilter('total', 'only_total', 'without_total'),
  amountFilter('amount'),
];

type Props = { data: ReceivableItemFragment; multiCurrency: boolean };

function ReceiptCard({ data, multiCurrency }: Props) {
  // The customer may be missing, so the fields below are read with ?. and the card still renders.
  // The amount's colour depends on data.reverse, not on its sign. Without a creator, trim()
  // removes the space that would otherwise stand before the time.
  const { customer, amount, currencyUnitLabel, creator } = data;
  return (
    <RecordCard
      record={data}
      title={
        <CustomerLink id={customer?.id} name={customer?.name} connectors={customer?.connectors}>
          <RecordTitle>{customer?.name}</RecordTitle>
        </CustomerLink>
      }
      badges={[data.deduction && ['抵扣']]}
      rows={[
        [
          '回款金额：',
          <Text key="amount" style={[styles.amount, { color: getAmountTextColor(data.reverse) }]}>
            {figure(data, 'amount')}
            <Text style={styles.capitals}>{capitalsOf(amount, currencyUnitLabel)}</Text>
          </Text>,
        ],
        [multiCurrency && ['汇率：', data.exchangeRate], ['回款账户：', data.account?.name]],
        ['备注：', data.note],
      ]}
      images={data.images}
      foot={`${creator?.name ?? ''} ${formatTime(data.createdAt)}`.trim()}
    />
  );
}

/** What customers paid and what was deducted, newest first. */
export const ReceiptList = withData(
  [fetchReceivableItems, fetchCurrencySetting, receivableItemPermission],
  function ReceiptList({ receivableItems: query, currencySetting, route, ...data }) {
    // Only whether the text is there matters here; its content isn't read.
    const isOpenedForOne = !!paramsOf<'ReceivableItems'>(route).defaultFilterText;
    // customerId is pulled out with null as its default, so filtering by amount alone sends
    // customerId: null explicitly and releases the customer the screen was opened with. Leaving
    // the key out would not say that. A customer picked in the filter passes through unchanged.
    const list = useCategories(
      query,
      'receivableItems',
      '全部回款',
      // The customer of a notice holds until somebody filters.
      ({ customerId = null, ...chosen }) => ({ customerId, ...withAmount(chosen) }),
      isOpenedForOne,
    );
    // Before there is a result the empty object stands in: count becomes 0 and both amounts stay
    // undefined.
    const { count = 0, receivedAmounts, deductionAmounts } = query.receivableItems ?? {};
    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    const mayReceive = !isForbidden(data.receivableItemPermission, 'create');
    // The entry for a receipt is false without the permission, and flatMap then turns it into an
    // empty array, so the menu shows one entry instead of two.
    const actions = [
      mayReceive && {
        label: '创建回款',
        onPress: opens('CreateReceivableItem'),
      },
      {
        label: '创建提货款',
        onPress: opens('CreateDeposit', { isPurchase: true }),
      },
    ];
    // The summary gets the total variable the query actually ran with, so it fits the loaded rows
    // and not a filter still being edited.
    return (
      <DocumentList
        list={list}
        title="回款"
        filters={filters}
        right={<PopoverMenu data={actions.flatMap((action) => action || [])} />}
        summary={paidSummary('回款', {
          count,
          total: query.variables.total,
          paid: receivedAmounts,
          deducted: deductionAmounts,
        })}
        draw={multiCurrency ? drawWithRate : drawPlain}
      />
    );
  },
);

/**
 * Two fixed functions instead of one made in the component: the list gets the same draw on each
 * render, and a different one just when the currency setting changes. They may stand below
 * ReceiptList because they are read when it renders, after the module has loaded.
 */
const drawWithRate = (data: ReceivableItemFragment) => <ReceiptCard data={data} multiCurrency />;
const drawPlain = (data: ReceivableItemFragment) => <ReceiptCard data={data} multiCurrency={false} />;

const styles = StyleSheet.create({
  amount: { flex: 1, fontSize: 16, lineHeight: 21, fontWeight: 'bold' },
  capitals: { fontSize: 10, fontWeight: 'normal' },
});
