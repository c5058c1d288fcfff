import type { FactoryStockFragment } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';
import type { Label } from '@/Utilities/labels';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import type { Choice } from '../defineForm';
import type { LineVariant, VariantOption } from '../productLine/ProductLine';

// Lines of goods that leave stocks at a factory: one for each stock.

export type StockChoice = Choice<FactoryStockFragment> & { data: FactoryStockFragment };

/** A typed number for each stock, by its id. */
export type Figures = Readonly<Record<string, string | undefined>>;

/** What the form holds. */
export type StockLineValues = {
  stocks?: StockChoice[];
  quantity?: Figures;
  batchCount?: Figures;
  /** How much flawed cloth leaves each of them, too, where that is asked. */
  expectedDefectiveQuantity?: string;
};

/** What a draft keeps, by the id of the stock. */
export type StockLine = {
  id: string;
  stock: StockChoice;
  /** What previews show of it. */
  productVariant: VariantOption<LineVariant>;
  quantity?: string;
  batchCount?: string;
};

const linesOf = ({ stocks = [], quantity = {}, batchCount = {} }: StockLineValues): StockLine[] =>
  stocks.map((stock) => {
    const { productVariant: variant } = stock.data;
    return {
      id: stock.value,
      stock,
      productVariant: { value: variant.id, label: stock.label, data: variant },
      quantity: quantity[stock.value],
      batchCount: batchCount[stock.value],
    };
  });

const valuesOf = ({ id, stock, quantity, batchCount }: StockLine): StockLineValues => ({
  stocks: [stock],
  quantity: { [id]: quantity },
  batchCount: { [id]: batchCount },
});

/** Pictures of all goods, for the head of a preview. */
export const imagesOf = (lines: readonly StockLine[]) =>
  lines.flatMap(({ stock }) => stock.data.productVariant.availableImages.map(({ url }) => url));

/** Where the goods lie, by the names of their factories. */
export const factoriesOf = (lines: readonly StockLine[]) =>
  [...new Set(lines.map(({ stock }) => stock.data.factory.name))].join(', ');

/** The unit that all of the stocks count in; none where a figure means metres for one and kilograms for another. */
export const sharedUnit = (stocks: readonly { data?: { quantityUnitLabel?: Label | null } }[] = []) => {
  const [unit, ...others] = stocks.map(({ data }) => data?.quantityUnitLabel);
  return others.every((other) => other?.name === unit?.name) ? unit : undefined;
};

/** What a request says of a line. */
export const stockFigures = ({ quantity, batchCount }: StockLine) => ({
  quantity: floatNumberToFixed(quantity),
  batchCount: wholeNumber(batchCount) ?? 0,
});

/** "300 米", of what is taken from one stock. */
export const takenText = ({ stock, quantity }: StockLine) => figure(stock.data, 'quantity', quantity);

/** For the step of a create flow that takes such lines: see `lineStep`. */
export const stockLines = {
  linesOf,
  valuesOf,
  textOf: (line: StockLine) => `${line.stock.label}，${takenText(line)}`,
  isUntouched: ({ stocks }: StockLineValues) => !stocks?.length,
};
