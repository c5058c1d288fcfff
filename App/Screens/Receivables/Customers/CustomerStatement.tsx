/*
 * Lists a customer's account transactions as cards, and opens the printable statement from the
 * navigation bar. The rows come from fetchTransactions through pagedRows, and each is drawn by
 * TransactionCard. The customer id from the route is used here just for the printed document.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import type { AccountTransactionsQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { navigate, paramsOf } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { capitalsOf } from '@/Utilities/money';
import { fetchTransactions } from '../queries';

/**
 * Derived from the query's own result, so a field added to or removed from the query shows up here
 * without a second definition to keep in step.
 */
type Transaction = AccountTransactionsQuery['transactions']['nodes'][number];

function TransactionCard({ data }: { data: Transaction }) {
  const { transactionableType: kind, amount, currencyUnitLabel } = data;
  // A transaction without a type is treated as a debt too. This affects the colour of the title
  // alone; the label still comes from transactionableTypeLabel.
  const isDebt = !kind || kind === 'Receivable';
  return (
    <RecordCard
      record={data}
      labelWidth={53}
      title={
        <Text style={[styles.kind, isDebt && styles.debt]}>
          {`类别：${typeToLabel(data.transactionableTypeLabel)}`}
        </Text>
      }
      rows={[
        [
          '金额：',
          <Text key="amount" style={styles.amount}>
            {figure(data, 'amount')}
            <Text style={styles.capitals}>{capitalsOf(amount, currencyUnitLabel)}</Text>
          </Text>,
        ],
        ['事由：', data.reason],
        ['备注：', data.note],
      ]}
      foot={formatTime(data.createdAt)}
    />
  );
}

/**
 * Needs nothing from the component, so it lives outside and stays the same function between
 * renders without useCallback.
 */
const draw = (transaction: Transaction) => <TransactionCard data={transaction} />;

/** All that a customer was billed, paid and got back, one after the other. */
export const CustomerStatement = withData(
  [fetchTransactions],
  function CustomerStatement({ transactions, route }) {
    const { customerId } = paramsOf<'Transactions'>(route);
    // The document takes a general party, hence the type 'Customer' beside the id: the id alone
    // doesn't say what kind of party it belongs to. Both total flags are set, whatever the list
    // shows.
    const print = () =>
      navigate('TransactionStatementDocument', {
        transactionerId: customerId,
        transactionerType: 'Customer',
        totalReceivableItem: true,
        totalPayableItem: true,
      });
    return (
      <View style={orderListStyles.container}>
        <NavBar title="客户对账单" rightElement={<TextButton title="单据" onPress={print} />} />
        <PaginatedList {...pagedRows(transactions, 'transactions')} renderItem={draw} />
      </View>
    );
  },
);

/**
 * In the title, debt comes after kind in the style array, so its colour wins while size and weight
 * still come from kind. The capitals are nested inside the amount's Text and therefore inherit its
 * line height, overriding size and colour.
 */
const styles = StyleSheet.create({
  kind: { fontSize: 16, fontWeight: 'bold', color: Colors.lightPrimary },
  debt: { color: Colors.fire },
  amount: { flex: 1, fontSize: 16, lineHeight: 21, color: Colors.content },
  capitals: { fontSize: 10, color: Colors.description },
});
