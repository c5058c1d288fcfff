import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { sumOfEachUnit } from '@/Utilities/rollQuantities';
import type { PreviewedLine, ProductLine } from './ProductLine';

// What the lines of an order or a shipment under way hold and come to. Every figure is reckoned from the numbers that are
// sent, so that the customer sees at the desk what the record will say.

export const variantOf = ({ specification, productVariant }: PreviewedLine) =>
  specification ?? productVariant;

export const picturesOf = (line: PreviewedLine): readonly string[] =>
  variantOf(line)?.data.availableImages?.map(({ url }) => url) ?? [];

export const unitOf = (line: PreviewedLine) =>
  line.unit?.label || typeToLabel(variantOf(line)?.data?.quantityUnitLabel);

export const quantityOf = ({ yard_count }: ProductLine) => floatNumberToFixed(yard_count);
export const priceOf = ({ price }: PreviewedLine) => floatNumberToFixed(price, 4);
export const taxRateOf = ({ tax_rate }: PreviewedLine) => floatNumberToFixed(tax_rate);

type Totals = { beforeTax: number; tax: number; total: number };

/**
 * What one line comes to, in whole cents. The tax is always its rate of the amount: part of it where prices include
 * tax, else on top.
 */
export function lineTotals(line: ProductLine, taxInclusive: boolean): Totals {
  const exact = quantityOf(line) * priceOf(line);
  const amount = floatNumberToFixed(exact);
  const tax = floatNumberToFixed((exact * taxRateOf(line)) / 100);
  return taxInclusive
    ? { beforeTax: floatNumberToFixed(amount - tax), tax, total: amount }
    : { beforeTax: amount, tax, total: floatNumberToFixed(amount + tax) };
}

/** The sums of what the lines show. */
export function totalsOf(lines: readonly ProductLine[], taxInclusive: boolean): Totals {
  const all = lines.map((line) => lineTotals(line, taxInclusive));
  const sum = (figure: keyof Totals) =>
    all.reduce((total, each) => floatNumberToFixed(total + each[figure]), 0);
  return { beforeTax: sum('beforeTax'), tax: sum('tax'), total: sum('total') };
}

export const quantityTotals = (lines: readonly ProductLine[]) =>
  sumOfEachUnit(lines.map((line) => ({ value: quantityOf(line), unit: unitOf(line) })));
