/*
 * Defines the steps for moving goods from one factory to another, from choosing both factories
 * through picking stock lines to sending them all in one request. The draft ties the steps
 * together: the goods step reads the source factory from it, and leaving the first step is checked
 * against the lines already in it. Every line becomes an item of its own that names the stock it
 * comes from, while the receiving factory, the status and the pictures are given once for all.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { type Choice, defineForm, extendForm } from '@/Forms/defineForm';
import { pictureUploads } from '@/Forms/fields/pictures';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { mayChangeFactory } from '@/Forms/stockLine/mayChangeFactory';
import { stockLineFields } from '@/Forms/stockLine/stockLineFields';
import {
  factoriesOf,
  imagesOf,
  type StockLine,
  type StockLineValues,
  stockFigures,
  stockLines,
  takenText,
} from '@/Forms/stockLine/stockLines';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { flowDraft } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import { batchCreateRawClothsTransfers } from '@/Screens/IncomingStorage/changeQueries';
import { factoriesGrouped } from '../../queries';
import { fetchStockNow } from '../../stockQueries';
import { takenOfStocks } from '../../takenOfStocks';

type TransferValue = {
  direct?: boolean;
  fromFactoryId?: Choice;
  toFactoryId?: Choice;
  notifierIds?: Choice[];
  images?: PictureEntry[];
};

const draft = flowDraft<TransferValue, StockLine>('orderDraft');

const transferFields = defineForm<TransferValue>()({
  fields: [
    { name: 'direct', label: '自动签收', initialValue: false, type: 'tick' },
    {
      name: 'fromFactoryId',
      isSent: false,
      label: '来源工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
    },
    { name: 'toFactoryId', label: '接收工厂', required: true, type: 'person', of: factoriesGrouped },
    { name: 'notifierIds', label: '通知人', type: 'people' },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

/** The goods are those of the factory that the first step names by now. */
const movedGoods = extendForm(stockLineFields)<StockLineValues>()({
  // The factory is read from the stored draft rather than passed along, so the goods on offer
  // follow a change made in the first step. Until a source factory is chosen, factoryId is
  // undefined.
  mapToProps: (state) => ({ factoryId: draft.read(state).values.fromFactoryId?.value }),
  fields: [],
});

/** Goods of several stocks that one factory hands on to another: a transfer for each. */
export const { Index, Dynamic, Product, Result } = defineFlow()({
  draft,
  data: [batchCreateRawClothsTransfers, fetchStockNow],
  record: '转厂单',
  task: '产品转厂单',
  list: '转厂单列表',
  harm: '重复转厂',
  owner: ({ toFactoryId }) => toFactoryId?.value,
  fields: transferFields,
  // The values are those just entered and now is the draft as stored. Lines already picked are
  // stock of the old source factory, so they would no longer fit if another one were simply
  // accepted; mayChangeFactory therefore gets the lines and both choices.
  mayGoOn: ({ values, now }) =>
    mayChangeFactory(draft, now.lines, now.values.fromFactoryId, values.fromFactoryId),
  line: lineStep({ draft, fields: movedGoods, ...stockLines }),
  showsProgress: true,
  // The source is named from the lines themselves, and the choice of the first step stands in when
  // they yield no name, as when there are no lines yet.
  head: ({ values, lines }) => ({
    title: values.toFactoryId?.label,
    subtitle: `数量总计：${lines.map(takenText).join(',')}`,
    images: imagesOf(lines),
    rows: [
      ['来源工厂', factoriesOf(lines) || values.fromFactoryId?.label],
      ['产品数', lines.length],
      ['通知人', labelsIn(values.notifierIds).join(', ')],
    ],
  }),
  // A roll count of zero or none drops its entry altogether: 3 rolls add "匹数：3 匹", while 0 leaves
  // just the quantity.
  card: (line) => {
    const { batchCount } = stockFigures(line);
    return { figures: [`数量：${takenText(line)}`, ...(batchCount ? [`匹数：${batchCount} 匹`] : [])] };
  },
  // Each line reports what it takes together with the quantity its stock showed when it was stored
  // in the draft, so that this can be set against the answer of stockNow.ask.
  takes: ({ lines }, { stockNow }) =>
    takenOfStocks(
      lines.map(({ id, quantity, stock }) => ({ id, by: quantity, seen: stock.data.quantity })),
      stockNow.ask,
    ),
  // The source factory is not part of the input, since fromStockId settles where each item comes
  // from. An unticked or missing direct gives the status "shipped". The people to notify are
  // repeated on every item, and toFactoryId may be asserted because its field is required.
  send: ({ values, lines }, { batchCreateRawClothsTransfers }) =>
    batchCreateRawClothsTransfers({
      variables: {
        input: {
          status: values.direct ? 'arrived' : 'shipped',
          toFactoryId: values.toFactoryId!.value,
          items: lines.map((line) => ({
            fromStockId: line.id,
            notifierIds: valuesIn(values.notifierIds),
            ...stockFigures(line),
          })),
          transferInvoices: pictureUploads(values.images),
        },
      },
    }),
  made: ({ batchCreateRawClothsTransfers }) => batchCreateRawClothsTransfers,
  success: '创建产品转厂单成功',
});
