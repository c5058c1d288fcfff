import { rawClothsStocks } from '@/Screens/Factories/stockQueries';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { defineForm } from '../defineForm';
import { notNegative } from '../fields/notNegative';
import { pagedOptions } from '../queryOptions';
import { PerStockField } from './PerStockField';
import type { Figures, StockChoice, StockLineValues } from './stockLines';
import { stockToTake } from './stockTexts';

/**
 * All that lies there: nothing, where plans have used more than was booked in. Flawed cloth that nobody had counted yet lies
 * among the good one.
 */
const whole = ({ data }: StockChoice, flawed?: string) => {
  const uncounted = Math.max(0, floatNumberToFixed(flawed) - Number(data.defectiveQuantity ?? 0));
  return String(floatNumberToFixed(Math.max(0, data.quantity - uncounted), 5));
};

/** What was typed for the others stays; a stock that is new goes whole. */
const allOf = (stocks: readonly StockChoice[], typed: Figures = {}, flawed?: string): Figures =>
  Object.fromEntries(stocks.map((stock) => [stock.value, typed[stock.value] ?? whole(stock, flawed)]));

/** The same once more or less of it is flawed: what nobody has typed follows. */
export const allBeside = (
  { stocks = [], quantity = {}, expectedDefectiveQuantity: before }: StockLineValues,
  flawed: string | undefined,
) => {
  const isProposed = (stock: StockChoice) => quantity[stock.value] === whole(stock, before);
  const typed = stocks.filter((stock) => !isProposed(stock)).map(({ value }) => [value, quantity[value]]);
  return allOf(stocks, Object.fromEntries(typed), flawed);
};

type Names = { stocks: string; quantity: string; batchCount: string };

type Offer = {
  option?: typeof stockToTake;
  /** Whose stocks they are, where their names don't tell. */
  factory?: () => string | undefined;
};

/** Goods that leave stocks at a factory: several stocks at once, each with its own figures. */
export const stockFields = (names: Names, { option = stockToTake, factory }: Offer = {}) =>
  defineForm<StockLineValues>()({
    composeGpl: [rawClothsStocks],
    fields: [
      {
        name: 'stocks',
        label: names.stocks,
        required: true,
        type: 'choices',
        options: ({ getProps }) => ({
          ...pagedOptions(getProps('rawClothsStocks'), 'rawClothsStocks', option, 'rawClothNameCont'),
          title: [factory?.(), names.stocks].filter(Boolean).join(' - '),
        }),
        onChange: ({ form, value = [] }) => {
          const { quantity, expectedDefectiveQuantity: flawed } = form.getFieldsValue();
          form.setFieldsValue({ quantity: allOf(value, quantity, flawed) });
        },
      },
      {
        name: 'quantity',
        label: names.quantity,
        placeholder: `请填写${names.quantity}`,
        rules: [notNegative(names.quantity)],
        render: ({ input, form }) => <PerStockField {...input} stocks={form.getFieldValue('stocks') ?? []} />,
      },
      {
        name: 'batchCount',
        label: names.batchCount,
        placeholder: `请填写${names.batchCount}`,
        rules: [notNegative(names.batchCount)],
        render: ({ input, form }) => (
          <PerStockField {...input} unit="匹" stocks={form.getFieldValue('stocks') ?? []} />
        ),
      },
    ],
  });

export const stockLineFields = stockFields({ stocks: '产品', quantity: '数量', batchCount: '匹数' });
