/*
 * Draws the end of a statement for callers that supply their own sum as `children`. It places the
 * extra charges first, then the sum, then the facts about the customer's account. Without prices
 * the first two are dropped, so a plain list can still show what is owed.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { PaperAccountFragment } from '@/Data/generated/graphql';
import { Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { printed } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { getMoneyFromAmounts } from '@/Utilities/money';
import type { Look } from './look';
import { StatementRow } from './StatementTotal';

type Charge = { reason: string | null; amount: number; currencyUnitLabel: Label };

type Props = {
  look: Look;
  /** What was charged beside the goods. */
  charges: readonly Charge[];
  /**
   * Null leaves out the whole strip of account facts, whatever the setting asks for.
   */
  account: PaperAccountFragment | null;
  /** How what the customer owes in all is called. */
  owed: string;
  /** The sum. */
  children: ReactNode;
};

/** The last lines of a statement: what was charged beside the goods, the sum, and how the customer stands. */
export function StatementEnd({ look: { isPriced, setting }, charges, account, owed, children }: Props) {
  // An absent setting or flag counts as not asked for.
  const isAsked = (name: keyof NonNullable<typeof setting>) => !!setting?.[name]?.flag;
  // Each fact needs its flag, and all but the debt need prices as well. The debt follows
  // `billRemainder` on a statement and `remainder` on a plain list. The names serve as React keys
  // below, so `owed` must differ from the other names here.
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
          owed,
          getMoneyFromAmounts(account.remaindAmounts),
        ],
      ].filter((fact) => !!fact)
    : [];
  // A charge without a reason is called "金额": an amount of 50 is then listed as that word, a colon
  // and the 50 as `printed` writes it. The row's sum covers all charges.
  return (
    <>
      {isPriced && charges.length > 0 && (
        <StatementRow
          name="杂费明细"
          sum={getMoneyFromAmounts(
            charges.map(({ amount, currencyUnitLabel }) => ({ value: amount, currencyUnitLabel })),
          )}
        >
          {charges.map((charge) => `${charge.reason || '金额'}：${printed(charge, 'amount')}`).join('，')}
        </StatementRow>
      )}
      {isPriced && children}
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
    borderColor: Shades.sheetLine,
  },
  fact: { flex: 1, paddingVertical: 8, fontSize: 18, color: 'black', textAlign: 'center' },
});
