/*
 * Shows a card with the reason why money is due, and two buttons: one asks to do without the
 * payment, the other records it. `isPurchase` decides throughout which of two payments is meant,
 * and is handed on to both screens.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import type { OrderFinanceFragment } from '@/Data/generated/graphql';
import { openDeposit } from '@/Screens/Payables/openDeposit';
import { opens } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';

type Props = { order: OrderFinanceFragment; isPurchase: boolean };

/** What the customer has to pay before the order goes on, until he has: it is taken, or somebody asks to do without. */
export function MoneyDueFirst({ order, isPurchase }: Props) {
  // The reason alone decides whether the card appears; the amount isn't looked at.
  const reason = isPurchase ? order.purchaseDepositReason : order.depositReason;
  if (!reason) return null;
  // Put over the order's own field below, so that the next screen finds either amount under one
  // name: with `isPurchase`, a `purchaseDepositsAmount` of 500 arrives as an
  // `expectedDepositAmount` of 500.
  const expectedDepositAmount = isPurchase ? order.purchaseDepositsAmount : order.expectedDepositAmount;
  const take = opens('CreateDeposit', () => ({
    order: { ...order, expectedDepositAmount, openDeposit: openDeposit(order, isPurchase) },
    isPurchase,
  }));
  const skip = opens('CreateSkipDepositsApplication', { order, isPurchase });
  return (
    <Card style={styles.card}>
      <Text style={styles.reason}>{reason}</Text>
      <View style={styles.buttons}>
        <Button
          title={isPurchase ? '申请免提货款' : '申请免定金'}
          look="ghost"
          onPress={skip}
          style={styles.button}
        />
        <Button
          title={isPurchase ? '创建提货款' : '创建定金'}
          look="ghost"
          onPress={take}
          style={styles.button}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, padding: 15, gap: 12 },
  reason: Texts.paragraph,
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
