import type { BilledLineFragment } from '@/Data/generated/graphql';

/** A line of a purchase as its bill counts it: once the goods have come, what came, or what was agreed since. */
export const billedLine = (line: BilledLineFragment) => ({
  quantity: line.financialQuantity,
  quantityUnitLabel: line.financialUnitLabel ?? line.quantityUnitLabel,
  batchCount: line.financialBatchCount,
  price: line.financialPrice,
  amount: line.financialPrice == null ? null : line.financialAmount,
  currencyUnitLabel: line.currencyUnitLabel,
});
