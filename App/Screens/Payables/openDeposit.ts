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

type Purchase = {
  id: string;
  items: readonly { financialAmount: Numeric }[];
  payable: { remainderAmount: number } | null;
};

/** What of a purchase was paid neither in advance nor on its bill yet; nothing while it has no prices. */
export function openPurchase({ id, items, payable }: Purchase, deposits: readonly DepositFragment[]) {
  const whole = sum(items.map(({ financialAmount }) => financialAmount));
  const paid = deposits.map(({ depositableId, depositAmount, children }) =>
    depositableId === id
      ? depositAmount
      : sum(children.filter((part) => part.depositableId === id).map(({ amount }) => amount)),
  );
  const open = Math.min(whole - sum(paid), payable?.remainderAmount ?? whole);
  return { left: whole ? floatNumberToFixed(open) : undefined };
}
