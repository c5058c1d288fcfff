/*
 * Shows a card for each currency account of one customer, with its amounts in that account's
 * currency. The customer comes from the query by the route's id; without one, MissingRecord takes
 * the place of the cards, and a customer without accounts gets the empty view. Pressing the debt
 * on a card leads on to the customer's received detail.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { Touchable } from '@/Components/Touchable';
import type { CurrencyAccountFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Fonts } from '@/Theme/Themes';
import { figure, unitFor } from '@/Utilities/figure';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { fetchCustomerById } from '../queries';

/**
 * Titles for the known currency codes. A code that isn't listed is titled with its unit instead,
 * so a new currency still gets a readable card.
 */
const names: Record<string, string | undefined> = { rmb: '人民币', usd: '美元', eur: '欧元', jpy: '日元' };

/**
 * Draws one account; where a press on the debt leads is left to the parent.
 */
function Account({ account, onDebt }: { account: CurrencyAccountFragment; onDebt: () => void }) {
  const unit = unitFor(account, 'remainderAmount');
  // Writes one labelled amount without decimals: 1200.5 in an rmb account reads "1,201 元". Every
  // amount goes through figure with 'remainderAmount' as the field, whichever amount it is, so all
  // rows of a card are treated alike.
  const draw = (label: string, amount: Numeric) => (
    <Text style={styles.row}>
      {`${label}：`}
      <Text style={styles.amount}>{figure(account, 'remainderAmount', floatNumberToFixed(amount, 0))}</Text>
    </Text>
  );
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{`${names[account.currencyUnit] ?? unit}账户`}</Text>
      <View style={styles.line}>
        <Touchable onPress={onDebt} hitSlop={8} style={styles.debt}>
          {draw('剩余欠款', account.remainderAmount)}
          <Icon name="ios-arrow-forward" size={14} color={Colors.primary} />
        </Touchable>
        {draw('逾期总计', account.overdueAmount)}
      </View>
      {draw('可用额度', account.availableCredit)}
      {draw('已收账款', account.receivedAmount)}
      {draw('今日回款', account.dailyReceivedAmount)}
    </View>
  );
}

/** What the customer owes and may still owe, in each currency. */
export const CustomerFinanceDetail = withData(
  [fetchCustomerById],
  function CustomerFinanceDetail({ customer: query }) {
    const { customer } = query;
    // Shared by all cards: it hands over the whole customer and the id, not the account that was
    // pressed. It is built before the check for a missing customer, hence the optional id, though
    // a card that can call it exists only when there is a customer.
    const openDebt = () =>
      navigate('CustomerReceivedDetail', {
        customer,
        id: customer?.id,
      });
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="客户财务详情" />
        {!customer ? (
          <MissingRecord query={query} />
        ) : (
          <ScrollView contentContainerStyle={styles.page}>
            {customer.currencyAccounts.map((account) => (
              <Account key={account.id} account={account} onDebt={openDebt} />
            ))}
            {!customer.currencyAccounts.length && <ListEmptyView />}
          </ScrollView>
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { padding: 10, gap: 10 },
  card: { padding: 15, gap: 12, borderRadius: 8, backgroundColor: Colors.snow },
  title: { fontSize: 20, fontWeight: 'bold', color: Colors.content },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 12 },
  debt: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  row: { fontSize: Fonts.size.regular, lineHeight: 22, color: Colors.description },
  amount: { color: Colors.primary },
});
