/*
 * Closes a shipment's statement with a row for extra charges, the total, and a strip of facts
 * about the customer's account. Charges and total appear in priced mode; each account fact also
 * needs its flag in the company's setting. Without an account the strip is left out.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentDocumentFragment } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getMoneyFromAmounts } from '@/Utilities/money';
import { StatementRow, StatementTotal } from './StatementTotal';
import type { Look } from './yardKinds';

type Props = { shipment: ShipmentDocumentFragment; look: Look };

/** What a shipment costs with all that was charged beside its goods, and how its customer stands. */
export function ShipmentStatementEnd({ shipment, look: { isPriced, setting } }: Props) {
  const { receivables, paperAccount: account } = shipment;
  // `getMoneyFromAmounts` is given entries with a `value`, so the amount is renamed while its
  // currency stays beside it.
  const charged = receivables.map(({ amount, currencyUnitLabel }) => ({ value: amount, currencyUnitLabel }));
  // A missing setting, a missing entry and a missing flag all count as not asked for.
  const isAsked = (name: keyof NonNullable<typeof setting>) => !!setting?.[name]?.flag;
  // Conditions that fail leave `false` in the list, which the filter removes. An unpriced list can
  // show just the remaining debt, and it obeys the `remainder` flag, where a priced one obeys
  // `billRemainder`.
  const facts = account
    ? [
        isPriced && isAsked('latest') && ['回款金额', getMoneyFromAmounts(account.lastestAmounts)],
        isPriced && isAsked('latest') && ['回款时间', formatDate(account.lastestCreatedAt)],
        isPriced && isAsked('latestRefund') && ['上次退款', getMoneyFromAmounts(account.latestRefundAmounts)],
        isPriced &&
          isAsked('currentRemainderAmount') && [
            '前欠款',
            getMoneyFromAmounts(account.currentRemainderAmounts),
          ],
        isAsked(isPriced ? 'billRemainder' : 'remainder') && [
          '剩余欠款',
          getMoneyFromAmounts(account.remaindAmounts),
        ],
      ].filter((fact) => !!fact)
    : [];
  // The total is taken from the shipment's own record rather than added up here, in the currency
  // it was converted to, if there is one.
  return (
    <>
      {isPriced && receivables.length > 0 && (
        <StatementRow name="杂费明细" sum={getMoneyFromAmounts(charged)}>
          {receivables
            .map(
              ({ reason, amount, currencyUnitLabel }) =>
                `${reason || '金额'}：${amount} ${typeToLabel(currencyUnitLabel)}`,
            )
            .join('，')}
        </StatementRow>
      )}
      {isPriced && (
        <StatementTotal
          amount={shipment.totalShippedPriceWithManualDecimalDeduction}
          currency={shipment.toCurrencyUnitLabel ?? shipment.currencyUnitLabel}
        />
      )}
      {facts.length > 0 && (
        <View style={styles.account}>
          {facts.map(([name, value]) => (
            <Text key={name} style={styles.fact}>
              {name} {value}
            </Text>
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  account: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: '#dfdfdf',
  },
  fact: { flex: 1, paddingVertical: 8, fontSize: 18, color: 'black', textAlign: 'center' },
});
