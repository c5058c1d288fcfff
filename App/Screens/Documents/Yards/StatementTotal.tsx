import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { convertCurrency, getMoneyFromAmounts } from '@/Utilities/money';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

type Props = { name: string; children?: ReactNode; sum: ReactNode };

/** A last line of a statement: what is summed up, how it comes about, and the sum. */
export const StatementRow = ({ name, children, sum }: Props) => (
  <View style={styles.row}>
    <Text style={[styles.text, styles.name]}>{name}</Text>
    <Text style={[styles.text, styles.middle]}>{children}</Text>
    <Text style={[styles.text, styles.sum]}>{sum}</Text>
  </View>
);

/** The sum of a statement, for yuan in capitals, too. */
export function StatementTotal({
  amount,
  currency,
}: {
  amount: Numeric;
  currency: Label | null | undefined;
}) {
  return (
    <StatementRow name="合计" sum={`${floatNumberToFixed(amount).toFixed(2)} ${typeToLabel(currency)}`}>
      {currency?.name === 'rmb' && convertCurrency(amount ?? 0)}
    </StatementRow>
  );
}

type Priced = { currencyUnitLabel: Label | null; amount: number | null };

/** One for each currency. */
const sumsOf = (lines: readonly Priced[]) =>
  Array.from(
    Map.groupBy(
      lines.filter(({ amount }) => amount != null),
      ({ currencyUnitLabel }) => currencyUnitLabel?.name ?? '',
    ),
    ([name, alike]) => ({
      name,
      value: alike.reduce((sum, line) => sum + line.amount!, 0),
      currencyUnitLabel: alike[0]!.currencyUnitLabel,
    }),
  );

/** The sums of lines whose record has none of its own. */
export const StatementTotals = ({ lines }: { lines: readonly Priced[] }) =>
  sumsOf(lines).map(({ name, value, currencyUnitLabel }) => (
    <StatementTotal key={name} amount={value} currency={currencyUnitLabel} />
  ));

/** What a sum was converted from; nothing where all lines are in one currency. */
export function StatementParts({ lines }: { lines: readonly Priced[] }) {
  const sums = sumsOf(lines);
  return sums.length > 1 && <StatementRow name="其中" sum={getMoneyFromAmounts(sums)} />;
}

/** A further line below a sheet's table; none, when there is nothing to say. */
export const SheetLine = ({ children }: { children: string | null | undefined }) =>
  children ? <Text style={styles.line}>{children}</Text> : <View />;

const line = Shades.sheetLine;

const styles = StyleSheet.create({
  row: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: line,
  },
  text: { paddingVertical: 8, paddingHorizontal: 6, fontSize: 18, color: 'black' },
  name: { width: 179, textAlign: 'center' },
  middle: { flex: 1, color: 'red' },
  sum: { width: 319, textAlign: 'center', color: 'red' },
  line: { paddingTop: 8, fontSize: 14, color: 'black' },
});
