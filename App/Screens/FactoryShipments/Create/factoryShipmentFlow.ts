/*
 * Guides through sending goods from a warehouse to a factory and creates the shipment at the end.
 * Whatever the flow was opened with fills the draft in `start`, and `linesOf` turns the values of
 * the line step into draft lines. Before sending, `check` looks for missing entries and `takes`
 * compares the lines either with what an order still needs or with what lies in the warehouse.
 * `factoryOf` settles the receiving factory for both `check` and `send`, so the two can't disagree
 * about it.
 */
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import type { ProductVariantCategory, QuantityUnit, SentForOrderQuery } from '@/Data/generated/graphql';
import type { Data } from '@/Data/withData';
import type { Choice } from '@/Forms/defineForm';
import { pictureUploads } from '@/Forms/fields/pictures';
import { goodsLines, goodsLinesOf, rollsOf } from '@/Forms/goodsLine/goodsLines';
import { fetchFreeGoods, takenOfWarehouse } from '@/Forms/goodsLine/takenOfWarehouse';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { lineStep } from '@/Forms/wizard/lineStep';
import { linesLeft, takenOfNeeds } from '@/Screens/Orders/takenOfNeeds';
import { numberLabel } from '@/Screens/Purchases/boughtGoods';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { createRawClothsShipment } from '../changeQueries';
import { fetchSentForOrder } from '../queries';
import { baseFields, lineFields } from './factoryShipmentForm';
import {
  factoryShipmentDraft as draft,
  type FactoryShipmentValue,
  type SentGoods,
  type SentValues,
} from './factoryShipmentValue';
import { type GoodsToSend, linesToSend } from './linesToSend';

/** What a shipment to a factory can be created from. */
export type BroughtToSend = {
  /**
   * Reaches the line fields through `forLines` and decides what the card calls `rawNum`.
   */
  variantCategory?: ProductVariantCategory;
  /** The order that it serves; no other one can be chosen then. */
  orderIndex?: Choice | null;
  /**
   * Fills the draft at the start. Together with `orderIndex` it also makes `takes` measure the
   * lines by the order's needs instead of the warehouse.
   */
  items?: readonly GoodsToSend[];
  /** "goods" or "samples". */
  batchCategory?: string;
};

/** One line for each variant; one that was counted in another unit than its like stays apart from it. */
const linesOf = (values: SentValues, before: readonly SentGoods[]): SentGoods[] =>
  goodsLinesOf(values).map((line) => ({
    ...line,
    id: before.find(({ productVariant }) => productVariant.value === line.id)?.id ?? line.id,
  }));

/**
 * `as const` keeps the type of each entry apart, which `Data<typeof data>` builds on in
 * `factoryOf`.
 */
const data = [
  createRawClothsShipment,
  fetchSentForOrder,
  fetchFreeGoods,
  fetchCurrentStaffWithCompany,
] as const;

/** What earlier shipments bring a factory for an order. */
const sentIn = ({ rawClothsShipments }: SentForOrderQuery) =>
  rawClothsShipments.nodes.filter(({ status }) => status !== 'rejected').flatMap(({ items }) => items);

/**
 * Lines name their unit `quantityUnit`; `linesLeft` and `takenOfNeeds` are handed it as `unit` as
 * well.
 */
const counted = (line: SentGoods) => ({ ...line, unit: line.quantityUnit });

/** The chosen factory, or the company's own. */
const factoryOf = (
  { factoryType, factoryId }: FactoryShipmentValue,
  { currentStaffWithCompany }: Data<typeof data>,
) =>
  factoryType?.value === 'outerFactory'
    ? factoryId?.value
    : currentStaffWithCompany.viewer?.company?.defaultFactory?.id;

/** Sends goods from a warehouse to a factory. */
export const { Index, Dynamic, Product, Result } = defineFlow<BroughtToSend>()({
  draft,
  data,
  record: '出仓单',
  title: '产品出仓',
  task: '产品出仓单',
  list: '发厂单列表',
  harm: '重复发货',
  owner: ({ factoryType, factoryId }) => factoryId?.value ?? factoryType?.value,
  // Saves in two steps. The brought lines go into the draft before the server is asked, so they
  // are there during the wait. What earlier shipments leave over is saved by the returned
  // function, and `defineFlow` decides when that runs.
  start: async ({ opened: { items = [], orderIndex }, form }, { sentForOrder }) => {
    if (orderIndex) form.setFieldsValue({ orderId: orderIndex });
    if (!items.length) return;
    const lines = linesToSend(items);
    draft.saveLines(lines);
    // Without an order there are no earlier shipments to subtract, so the lines stay as they were
    // brought.
    if (!orderIndex) return;
    // Without an answer the whole is proposed.
    const sent = await sentForOrder.ask({ orderId: orderIndex.value }).then(sentIn, () => []);
    const left = linesLeft(Object.values(lines).map(counted), sent);
    return () => draft.saveLines(Object.fromEntries(left.map((line) => [line.id, line])));
  },
  fields: baseFields,
  host: ({ orderIndex }) => ({ orderIndex }),
  line: lineStep({ draft, fields: lineFields, ...goodsLines, linesOf }),
  forLines: ({ opened, values }) => ({
    variantCategory: opened.variantCategory,
    warehouseId: values.warehouseId?.value,
    batchCategory: opened.batchCategory,
  }),
  showsProgress: true,
  // Without a chosen factory the title names an internal one, in line with `factoryOf`, which
  // takes the company's default factory unless the type is 'outerFactory'.
  head: ({ values }) => ({
    title: values.factoryId?.label ?? '内部工厂',
    rows: [
      ['仓库', values.warehouseId?.label],
      ['通知人', labelsIn(values.buyerIds).join(', ')],
      ['标签', labelsIn(values.tags).join(', ')],
      ['关联订单', values.orderId?.label],
      ['备注', values.note],
    ],
  }),
  card: (line, { opened }) => ({
    figures: [
      `数量：${quantityText(line.quantity, line.quantityUnit)}`,
      ...(rollsOf(line) ? [`匹数：${rollsOf(line)} 匹`] : []),
      ...(line.rawNum ? [`${numberLabel(opened.variantCategory)}: ${line.rawNum}`] : []),
    ],
  }),
  // Quantities come first, then the factory. If none is found while `viewer` is missing, the
  // company's own factory may just not be known yet, so `stillLoading` gets the query to judge;
  // only when it has nothing to say is the user told to choose a factory.
  check: ({ values, lines }, given) => {
    if (lines.some(({ quantity }) => !quantity)) return '请完善产品信息';
    if (factoryOf(values, given)) return undefined;
    const { currentStaffWithCompany: staff } = given;
    return stillLoading(!staff.viewer && staff) ?? '请选择工厂';
  },
  takes: async ({ opened: { items, orderIndex }, values, lines }, { sentForOrder, freeGoods }) => {
    // What an order needs may still be on its way to the warehouse.
    if (!items?.length || !orderIndex) {
      // A line may have kept an older id through `linesOf`, so the variant's id is put in its
      // place for the warehouse.
      const goods = lines.map((line) => ({ ...line, id: line.productVariant.value }));
      return takenOfWarehouse(goods, values.warehouseId?.value, freeGoods.ask);
    }
    // The need is worked out anew from `items`, since the draft may have been edited. If earlier
    // shipments hold 30 and 20 and the one with 20 was rejected, `sentIn` passes on only the 30.
    // Unlike in `start`, a failed answer is not taken for "nothing sent": it rejects.
    return takenOfNeeds(
      '待发厂数量',
      lines.map(counted),
      Object.values(linesToSend(items)).map(counted),
      sentIn(await sentForOrder.ask({ orderId: orderIndex.value })),
    );
  },
  // The `!` after `factoryOf` relies on `check` having found a factory with the same function.
  // Rolls are counted by `rollsOf` as on the card, so the number sent is the one shown.
  send: ({ values, lines }, given) =>
    given.createRawClothsShipment({
      variables: {
        input: {
          factoryId: factoryOf(values, given)!,
          notifierIds: valuesIn(values.buyerIds),
          warehouseId: values.warehouseId!.value,
          note: values.note,
          tags: labelsIn(values.tags),
          orderId: values.orderId?.value,
          items: lines.map((line) => ({
            productVariantId: line.productVariant.value,
            quantityUnit: line.quantityUnit?.value as QuantityUnit | undefined,
            quantity: floatNumberToFixed(line.quantity),
            batchCount: rollsOf(line),
            rawNum: line.rawNum,
          })),
          shipInvoices: pictureUploads(values.images),
        },
      },
    }),
  made: ({ createRawClothsShipment }) => createRawClothsShipment,
  success: '创建产品出仓单成功',
});
