import type { OrderFinanceFragment } from '@/Data/generated/graphql';
import { floatNumberToFixed } from '@/Utilities/numbers';

/** 定金, or 提货款. */
export const depositsOf = (order: OrderFinanceFragment, isPurchase?: boolean) =>
  isPurchase ? order.purchaseDeposits : order.deposits;

/** What of it the customer still has to pay for an order; nothing where none is due. */
export function openDeposit(order: OrderFinanceFragment, isPurchase?: boolean) {
  const due = isPurchase ? order.purchaseDepositsAmount : order.expectedDepositAmount;
  if (!due) return undefined;
  const paid = depositsOf(order, isPurchase).filter(
    ({ currencyUnitLabel }) => currencyUnitLabel?.name === order.currencyUnitLabel.name,
  );
  return floatNumberToFixed(due - paid.reduce((sum, { amount }) => sum + amount, 0));
}
