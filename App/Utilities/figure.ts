import { type Label, typeToLabel } from './labels';
import { dealNumber, decimals, floatNumberToFixed, type Numeric } from './numbers';
import { sumOfEachUnit } from './rollQuantities';

/** The figures that go by each unit of a record, where the name doesn't tell: a `…Quantity`, or an `…Amount` of money. */
const figuresOf = {
  currencyUnitLabel: [
    'value',
    'shippedPrice',
    'totalShippedPriceWithManualDecimalDeduction',
    'demandPrice',
    'money',
    'refundedMoney',
    'sumMoney',
    'sumRefundedMoney',
    'freight',
  ],
  quantityUnitLabel: [],
  priceUnitLabel: ['price', 'lowestPrice', 'bulkPrice', 'cost'],
  unifieldLabelUnitLabel: ['unifieldLabelValue', 'unifieldActualValue', 'unifieldDeductValue'],
  secondaryLabelUnitLabel: ['secondaryLabelValue'],
  labelLengthUnitLabel: ['labelLengthValue'],
  labelWeightUnitLabel: ['labelWeightValue'],
  actualLengthUnitLabel: ['actualLengthValue'],
  actualWeightUnitLabel: ['actualWeightValue'],
  firstLabelUnitLabel: ['cachedBatchQuantityWithFirstLabelUnit'],
  unifiedFinancialQuantityUnitLabel: ['financialLabelDiff'],
  totalQuantityUnitLabel: ['totalQuantity'],
  stockAlertThresholdUnitLabel: ['stockAlertThreshold'],
  widthUnitLabel: ['width'],
  gramWeightUnitLabel: ['gramWeight'],
} as const;

type Named = typeof figuresOf;
type Unit = keyof Named;
type Quantity = 'quantity' | `${string}Quantity` | `quantityIn${string}` | `${string}QuantityIn${string}`;
type Amount = 'amount' | `${string}Amount`;

export type Figure = Named[keyof Named][number] | Quantity | Amount;

type UnitOf<F> = F extends Named[keyof Named][number]
  ? { [U in keyof Named]: F extends Named[U][number] ? U : never }[keyof Named]
  : F extends Amount
    ? 'currencyUnitLabel'
    : 'quantityUnitLabel';
type Labelled<U extends Unit> = { readonly [unit in U]: Label | null };

/** A record with a figure and the unit that belongs to it. */
export type Told<F extends Figure> = Labelled<UnitOf<F>> & { readonly [name in F]: Numeric };

const units = Object.fromEntries(
  Object.entries(figuresOf).flatMap(([unit, names]) => names.map((name) => [name, unit])),
) as Partial<Record<Figure, Unit>>;

const unitOf = (name: Figure): Unit =>
  units[name] ?? (/amount$/i.test(name) ? 'currencyUnitLabel' : 'quantityUnitLabel');

/** The unit of a record's figure: "米", "元", "元/米". */
export const unitFor = <F extends Figure>(record: Labelled<UnitOf<F>>, name: F) =>
  typeToLabel((record as Partial<Labelled<Unit>>)[unitOf(name)]);

const finer: Partial<Record<Unit, number>> = {
  priceUnitLabel: decimals.price,
  widthUnitLabel: decimals.measure,
  gramWeightUnitLabel: decimals.measure,
};

/** Quantities and amounts are rounded to be read; prices and measures stand as they are. */
const decimalsOf = (name: Figure) => finer[unitOf(name)];

/**
 * A figure with the unit that its record brings: "300 米", "1,234.5 美元", "16.8 元/米". A query that doesn't ask for this
 * unit doesn't compile. What is reckoned in the same unit, such as what is left of a quantity, comes as `value`: where that is
 * absent, it is nothing, and not the record's own. Nobody sells for an absent price: it is still to be given.
 */
export function figure<F extends Figure>(record: Told<F>, name: F, ...reckoned: [value?: Numeric]): string {
  const value = reckoned.length ? reckoned[0] : (record[name] as Numeric);
  if (value == null && unitOf(name) === 'priceUnitLabel') return '未填写';
  const isMoney = unitOf(name) === 'currencyUnitLabel';
  const number = isMoney ? dealNumber(value) : floatNumberToFixed(value, decimalsOf(name));
  return `${number} ${unitFor(record, name)}`.trim();
}

/** The same as sheets print it, without commas; the unit alone, where nobody knows the figure yet. */
export function printed<F extends Figure>(record: Told<F>, name: F): string {
  const value = record[name] as Numeric;
  const number = value == null ? '' : floatNumberToFixed(value, decimalsOf(name));
  return `${number} ${unitFor(record, name)}`.trim();
}

type Line = Labelled<'currencyUnitLabel' | 'quantityUnitLabel'>;
export type PricedLine = Line & { readonly price: Numeric };

/** In what a line is priced that has a currency and a quantity: "元 / 米". */
export const perUnit = ({ currencyUnitLabel, quantityUnitLabel }: Line, slash = ' / ') =>
  [currencyUnitLabel, quantityUnitLabel].map(typeToLabel).filter(Boolean).join(slash);

/** Its price, as it is: "16.8 元 / 米". */
export const linePrice = (line: PricedLine, price = line.price, slash?: string) =>
  `${price == null ? '' : floatNumberToFixed(price, 5)} ${perUnit(line, slash)}`.trim();

/** The same where not everybody may see it: "*** 元 / 米". */
export const priceFor = (mayView: boolean, line: PricedLine) =>
  mayView ? linePrice(line) : `*** ${perUnit(line)}`;

/** What the figures of several records come to, in each unit: "15 米，3 公斤". */
export const totalOf = <F extends Figure>(records: readonly Told<F>[], name: F, separator?: string) =>
  sumOfEachUnit(
    records.map((record) => ({ value: record[name] as Numeric, unit: unitFor(record, name) })),
    separator,
  );
