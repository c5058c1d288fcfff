/*
 * Defines the wizard that takes goods lying at a factory into a warehouse. The base fields settle
 * factory, warehouse and category, and the line step then picks stocks and their figures. A head
 * and cards sum up the draft, takes sets the amounts against the stock as it is now, and send
 * creates the receptions in one mutation. The draft ties the steps together: the stock fields read
 * the chosen factory and category from it. Figures are rounded only when they are shown or sent.
 */
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import { defineForm } from '@/Forms/defineForm';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { enumOptions, labelsIn, namedOption, valuesIn } from '@/Forms/recordOptions';
import { mayChangeFactory } from '@/Forms/stockLine/mayChangeFactory';
import { factoriesOf, imagesOf, takenText } from '@/Forms/stockLine/stockLines';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { lineStep } from '@/Forms/wizard/lineStep';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchStockNow } from '@/Screens/Factories/stockQueries';
import { takenOfStocks } from '@/Screens/Factories/takenOfStocks';
import { batchCreateReceptionsFromRawClothsStock } from '@/Screens/IncomingStorage/changeQueries';
import { lineInput } from '@/Screens/IncomingStorage/lineFields';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { exitDraft as draft, type ExitValue, exitFields, exitLines } from './exitLines';

/**
 * Factory and category are marked as not sent: they narrow down the stocks to choose from, and the
 * mutation does without them because its items name their stock by id.
 */
const baseFields = defineForm<ExitValue>()({
  composeGpl: [fetchWarehouses, fetchProductVariantCategory, fetchCurrentStaffSimple],
  defaults: {
    warehouse_id: firstWarehouse,
    // Puts down the current viewer as a start; without a viewer the field stays empty.
    tracker_id: ({ currentStaffSimple: { viewer } }) => viewer && namedOption(viewer),
  },
  fields: [
    {
      name: 'factory_id',
      isSent: false,
      label: '来源工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
    },
    {
      name: 'warehouse_id',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    {
      name: 'variantCategory',
      isSent: false,
      label: '产品类别',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('productVariantCategory')),
    },
    { name: 'tracker_id', label: '跟单员', type: 'person' },
    { name: 'noticerIds', label: '通知人', type: 'people' },
  ],
});

/** Goods that leave a factory for a warehouse, out of the stocks that lie there. */
export const { Index, Dynamic, Product, Result } = defineFlow()({
  draft,
  data: [batchCreateReceptionsFromRawClothsStock, fetchStockNow],
  record: '工厂出厂单',
  list: '入仓单列表',
  harm: '重复出厂',
  owner: ({ factory_id }) => factory_id?.value,
  fields: baseFields,
  // Lines chosen so far are stocks of the factory in the draft and wouldn't fit another. So the
  // draft's factory and the one just entered are both passed on, together with those lines.
  mayGoOn: ({ values, now }) => mayChangeFactory(draft, now.lines, now.values.factory_id, values.factory_id),
  line: lineStep({ draft, fields: exitFields, ...exitLines }),
  // The factory row goes by the stocks in the lines and falls back to the factory entered in the
  // first step if they name none.
  head: ({ values, lines }) => ({
    title: values.warehouse_id?.label ?? '暂无',
    subtitle: `数量总计：${lines.map(takenText).join(', ')}`,
    images: imagesOf(lines),
    rows: [
      ['来源工厂', factoriesOf(lines) || values.factory_id?.label],
      ['产品数', lines.length],
      ['跟单员', values.tracker_id?.label],
      ['通知人', labelsIn(values.noticerIds).join(', ')],
      ['备注'],
    ],
  }),
  // aliasName and dyeVatCount get a row if they are filled in. As dyeVatCount is text, an entered
  // '0' counts as filled in and is shown.
  card: (line) => {
    const { title } = line.stock.data.productVariant;
    const flawed = figure(line.stock.data, 'quantity', line.expectedDefectiveQuantity);
    return {
      details: [['品名：', title]],
      figures: [
        `正品数量：${takenText(line)}`,
        `正品匹数：${floatNumberToFixed(line.batchCount)} 匹`,
        `次品数量：${flawed}`,
        `次品匹数：${floatNumberToFixed(line.expectedDefectiveBatchCount)} 匹`,
        ...(line.aliasName ? [`款号：${line.aliasName}`] : []),
        ...(line.dyeVatCount ? [`分缸数：${line.dyeVatCount}`] : []),
      ],
    };
  },
  // Good and flawed amounts are passed separately, with the stock's quantity as it was when
  // chosen. A stock of 100 with 90 good and 5 flawed gives by 90, flawed 5 and seen 100.
  takes: ({ lines }, { stockNow }) =>
    takenOfStocks(
      lines.map(({ id, quantity, expectedDefectiveQuantity: flawed, stock }) => ({
        id,
        by: quantity,
        flawed,
        seen: stock.data.quantity,
      })),
      stockNow.ask,
    ),
  // The spread of lineInput comes first so that the keys after it win; further down it could
  // overwrite them. The line's id doubles as the stock's id, which relies on there being one line
  // for each stock. The warehouse is read without a check because its field is required.
  send: ({ values, lines }, { batchCreateReceptionsFromRawClothsStock }) =>
    batchCreateReceptionsFromRawClothsStock({
      variables: {
        input: {
          warehouseId: values.warehouse_id!.value,
          trackerId: values.tracker_id?.value,
          noticerIds: valuesIn(values.noticerIds),
          isBilling: false,
          items: lines.map((line) => ({
            ...lineInput(line),
            rawClothsStockId: line.id,
            quantity: floatNumberToFixed(line.quantity),
            batchCount: wholeNumber(line.batchCount),
            sellerIds: [],
            expectedDefectiveQuantity: floatNumberToFixed(line.expectedDefectiveQuantity),
            expectedDefectiveBatchCount: wholeNumber(line.expectedDefectiveBatchCount),
            dyeVatCount: wholeNumber(line.dyeVatCount),
            aliasName: line.aliasName,
          })),
        },
      },
    }),
  made: ({ batchCreateReceptionsFromRawClothsStock }) => batchCreateReceptionsFromRawClothsStock,
});
