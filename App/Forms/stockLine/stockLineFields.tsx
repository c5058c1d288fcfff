import { rawClothsStocks } from '@/Screens/Factories/stockQueries';
import { defineForm } from '../defineForm';
import { pagedOptions } from '../queryOptions';
import { PerStockField } from './PerStockField';
import type { Figures, StockChoice, StockLineValues } from './stockLines';
import { stockToTake } from './stockTexts';

/** What was typed for the others stays; a stock that is new goes whole. */
const allOf = (stocks: readonly StockChoice[], typed: Figures = {}): Figures =>
  Object.fromEntries(stocks.map(({ value, data }) => [value, typed[value] ?? String(data.quantity)]));

/** Goods that leave stocks at a factory: several stocks at once, each with its own figures. */
export const stockLineFields = defineForm<StockLineValues>()({
  composeGpl: [rawClothsStocks],
  fields: [
    {
      name: 'stocks',
      label: '产品',
      required: true,
      type: 'choices',
      options: ({ getProps }) =>
        pagedOptions(getProps('rawClothsStocks'), 'rawClothsStocks', stockToTake, 'rawClothNameCont'),
      onChange: ({ form, value = [] }) =>
        form.setFieldsValue({ quantity: allOf(value, form.getFieldValue('quantity')) }),
    },
    {
      name: 'quantity',
      label: '数量',
      placeholder: '请填写数量',
      render: ({ input, form }) => <PerStockField {...input} stocks={form.getFieldValue('stocks') ?? []} />,
    },
    {
      name: 'batchCount',
      label: '匹数',
      placeholder: '请填写匹数',
      render: ({ input, form }) => (
        <PerStockField {...input} unit="匹" stocks={form.getFieldValue('stocks') ?? []} />
      ),
    },
  ],
});
