import { rawClothsStocks } from '@/Screens/Factories/stockQueries';
import { defineForm } from '../defineForm';
import { pagedOptions } from '../queryOptions';
import { PerStockField } from './PerStockField';
import type { Figures, StockChoice, StockLineValues } from './stockLines';
import { stockToTake } from './stockTexts';

/** What was typed for the others stays; a stock that is new goes whole. */
const allOf = (stocks: readonly StockChoice[], typed: Figures = {}): Figures =>
  Object.fromEntries(stocks.map(({ value, data }) => [value, typed[value] ?? String(data.quantity)]));

type Names = { stocks: string; quantity: string; batchCount: string };

/** Goods that leave stocks at a factory: several stocks at once, each with its own figures. */
export const stockFields = (names: Names, option = stockToTake) =>
  defineForm<StockLineValues>()({
    composeGpl: [rawClothsStocks],
    fields: [
      {
        name: 'stocks',
        label: names.stocks,
        required: true,
        type: 'choices',
        options: ({ getProps }) =>
          pagedOptions(getProps('rawClothsStocks'), 'rawClothsStocks', option, 'rawClothNameCont'),
        onChange: ({ form, value = [] }) =>
          form.setFieldsValue({ quantity: allOf(value, form.getFieldValue('quantity')) }),
      },
      {
        name: 'quantity',
        label: names.quantity,
        placeholder: `请填写${names.quantity}`,
        render: ({ input, form }) => <PerStockField {...input} stocks={form.getFieldValue('stocks') ?? []} />,
      },
      {
        name: 'batchCount',
        label: names.batchCount,
        placeholder: `请填写${names.batchCount}`,
        render: ({ input, form }) => (
          <PerStockField {...input} unit="匹" stocks={form.getFieldValue('stocks') ?? []} />
        ),
      },
    ],
  });

export const stockLineFields = stockFields({ stocks: '产品', quantity: '数量', batchCount: '匹数' });
