import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { inUnit, rounded } from './quantities.ts';
import { lastMade, settingOf } from './shared.ts';

export const mainCurrency = (company: Company): string =>
  settingOf(company, 'main_currency_unit')?.val ?? 'rmb';

/** The newest rate that was entered for a pair, also where it was entered the other way round. */
function entered(company: Company, from: string, to: string) {
  const rates = company.all('ExchangeRate');
  const rate = (one: string, other: string): number | undefined =>
    rates.findLast(({ currencyUnit, toCurrencyUnit }) => currencyUnit === one && toCurrencyUnit === other)
      ?.exchangeRate;
  const back = rate(to, from);
  return rate(from, to) ?? (back ? 1 / back : undefined);
}

/** What one unit of a currency is worth in another; two foreign ones meet in the company's main currency. */
export function rateBetween(company: Company, from: string, to: string): number | undefined {
  if (from === to) return 1;
  const main = mainCurrency(company);
  const [there, back] = [entered(company, from, main), entered(company, main, to)];
  const rate = entered(company, from, to) ?? (there && back && there * back);
  return rate ? Number(rate.toPrecision(6)) : undefined;
}

/** The rate that a document was agreed on, for the main currency; else the newest. */
const rateFor = (company: Company, from: string, to: string, agreed?: number | null) =>
  (to === mainCurrency(company) && agreed) || rateBetween(company, from, to);

/** An amount in another currency, to show. */
export function convert(company: Company, amount: number, from: string, to: string, agreed?: number | null) {
  return from === to ? amount : rounded(amount * (rateFor(company, from, to, agreed) || 1));
}

/** An amount in another currency, to book: one to one, where no rate is known, would be wrong for good. */
export function exchange(company: Company, amount: number, from: string, to: string, agreed?: number | null) {
  if (from !== to && !rateFor(company, from, to, agreed))
    throw new Refusal('没有该货币的汇率，请选择同一货币的账户');
  return convert(company, amount, from, to, agreed);
}

/** The same with what one unit of the new currency is worth in the company's own: the rate of the old one says nothing of it. */
export const rebook = (
  company: Company,
  { amount, currencyUnit, exchangeRate }: Pick<Row, string>,
  to: string,
) => ({
  amount: exchange(company, amount, currencyUnit, to, exchangeRate),
  currencyUnit: to,
  exchangeRate: currencyUnit === to ? exchangeRate : rateBetween(company, to, mainCurrency(company)),
});

/**
 * What a variant went for on the newest of these lines. The figure names no currency and no unit: it is one of the company's
 * own currency, and of the unit in which the variant is kept.
 */
export function lastPrice(company: Company, variant: Row, lines: readonly Row[]): number | null {
  const main = mainCurrency(company);
  const comparable = lines.filter(
    (line) =>
      typeof line.price === 'number' &&
      inUnit(line).unit === inUnit(variant).unit &&
      (company.read(line, 'currencyUnit') ?? main) === main,
  );
  return lastMade(comparable)?.price ?? null;
}
