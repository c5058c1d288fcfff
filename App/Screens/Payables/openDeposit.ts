import type { DepositFragment, OrderFinanceFragment } from '@/Data/generated/graphql';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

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

const sum = (amounts: readonly Numeric[]) => amounts.reduce<number>((total, each) => total + Number(each), 0);

/** What a purchase comes to, and what of it wasn't paid in advance yet; nothing while it has no prices. */
export function openPurchase(
  { id, items }: { id: string; items: readonly { financialAmount: Numeric }[] },
  deposits: readonly DepositFragment[],
) {
  const whole = sum(items.map(({ financialAmount }) => financialAmount));
  const paid = deposits.map(({ depositableId, depositAmount, children }) =>
    depositableId === id
      ? depositAmount
      : sum(children.filter((part) => part.depositableId === id).map(({ amount }) => amount)),
  );
  return { left: whole ? floatNumberToFixed(whole - sum(paid)) : undefined };
}
