/*
 * Draws the end of a preorder sheet: a box with the totals, then the terms with room for the
 * customer's signature and the date. The totals always tell products, rolls and quantity, and add
 * prices, charges and the grand total only when isPriced is set. The grand total is worked out
 * here from the price of the goods and those charges that share the currency of the preorder.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { PreorderForYardQuery } from '@/Data/generated/graphql';
import { Shades } from '@/Theme/Themes';
import { printed } from '@/Utilities/figure';
import { capitalsOf } from '@/Utilities/money';
import { floatNumberToFixed } from '@/Utilities/numbers';
import type { ShipmentSetting } from './look';
import { SheetLine } from './StatementTotal';

type Totals = { preorder: NonNullable<PreorderForYardQuery['preorder']>; isPriced: boolean };

/** How much cloth waits for the customer, and in a statement what it costs. */
export function PreorderTotals({ preorder, isPriced }: Totals) {
  const { items, receivables, totalShippedPrice, currencyUnitLabel } = preorder;
  // This figure is printed as the price of the goods and is also where the sum below starts.
  const inFull = floatNumberToFixed(totalShippedPrice);
  // A charge in another currency stands in its own line above, and in no sum with this one.
  const charges = receivables.filter((charge) => charge.currencyUnitLabel?.name === currencyUnitLabel?.name);
  // Starting from inFull, goods of 1000 with a charge of 50 in the same currency and one of 20 in
  // another come to 1050. Without charges the total is the price of the goods alone.
  const whole = floatNumberToFixed(charges.reduce((sum, { amount }) => sum + amount, inFull));
  return (
    <View style={styles.totals}>
      <Text style={styles.text}>
        合计：本单据含有 {items.length} 个产品，共计 {floatNumberToFixed(preorder.totalBatchCount)} 匹{' '}
        {preorder.totalBalanceQuantity}{' '}
        {isPriced && (
          <Text style={styles.money}>{printed({ amount: inFull, currencyUnitLabel }, 'amount')}</Text>
        )}
      </Text>
      {isPriced && receivables.length > 0 && (
        <Text style={[styles.text, styles.money]}>
          杂费：总计：{preorder.totalReceivablesAmountWithoutIntern}，
          {receivables.map((charge) => `${charge.reason || '金额'}：${printed(charge, 'amount')}`).join('，')}
        </Text>
      )}
      {isPriced && (
        <Text style={[styles.text, styles.money]}>
          金额总计：{printed({ amount: whole, currencyUnitLabel }, 'amount')}
          {capitalsOf(whole, currencyUnitLabel)}
        </Text>
      )}
    </View>
  );
}

/** What the customer signs. */
export const PreorderTerms = ({ setting }: { setting?: ShipmentSetting }) => (
  <View>
    <SheetLine>
      客户收货后，请从速验收，如质量问题，七天内通知我司，逾期通知或经开剪或经加工的视为无质量问题，谢谢合作!
    </SheetLine>
    <SheetLine>{setting?.printName?.flag ? setting.printName.val : undefined}</SheetLine>
    <Text style={styles.sign}>客户签名：</Text>
    <Text style={styles.sign}>日期：</Text>
  </View>
);

/**
 * The box has no line at its top, so it joins the border of what is drawn above it.
 */
const styles = StyleSheet.create({
  totals: { padding: 10, gap: 6, borderWidth: 1, borderTopWidth: 0, borderColor: Shades.sheetLine },
  text: { fontSize: 16, color: 'black' },
  money: { color: 'red' },
  sign: { paddingTop: 15, fontSize: 18, color: 'black' },
});
