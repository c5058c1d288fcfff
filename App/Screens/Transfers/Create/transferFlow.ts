/*
 * Defines the steps by which goods are moved from one warehouse to another: a form for the
 * transfer itself, a step for its lines, and the sending of both. Values and lines gather in one
 * draft, which the flow and its line step share. On sending, transferInput turns them into the
 * mutation's input. The source warehouse chosen in the form decides which goods the lines can be
 * taken from.
 */
import type { CreateTransferShipmentInput } from '@/Data/generated/graphql';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { warehouseAttention } from '@/Forms/fields/attentions';
import { noticersOf, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { goodsLineFields } from '@/Forms/goodsLine/goodsLineFields';
import { type GoodsLine, goodsInput, goodsLines, rollsOf } from '@/Forms/goodsLine/goodsLines';
import { fetchFreeGoods, takenOfWarehouse } from '@/Forms/goodsLine/takenOfWarehouse';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { formatDate } from '@/Utilities/dates';
import { quantityText } from '@/Utilities/rollQuantities';
import { createTransferShipment } from '../transferQueries';

/**
 * All members are optional because the draft starts empty; the form demands just the two
 * warehouses.
 */
type TransferValue = {
  fromWarehouseId?: Choice;
  toWarehouseId?: Choice;
  dueAt?: Date;
  noticeIds?: readonly Choice[];
  warehouseAttentions?: readonly Choice[];
  note?: string;
};

/**
 * This one object goes both to defineFlow and to lineStep; with separate drafts, the lines added
 * in one wouldn't be found by the other.
 */
const draft = flowDraft<TransferValue, GoodsLine>('orderDraft');

const transferFields = defineForm<TransferValue>()({
  composeGpl: [fetchWarehouses],
  fields: [
    {
      name: 'fromWarehouseId',
      label: '来源仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
      onChange: ({ form, value }) => {
        // The people of the former warehouse have nothing to do with it.
        const noticeIds = noticersOf([], value);
        // Writes when there are people to set or people to clear. If the new warehouse names
        // nobody and two are entered, the empty list replaces them; if the field is empty as well,
        // nothing is written.
        if (noticeIds.length || form.getFieldValue('noticeIds')?.length) form.setFieldsValue({ noticeIds });
      },
    },
    {
      name: 'toWarehouseId',
      label: '发往仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    { name: 'dueAt', label: '预计交付时间', type: 'date' },
    { name: 'noticeIds', label: '抄送人', type: 'people' },
    { name: 'warehouseAttentions', ...warehouseAttention },
    { name: 'note', label: '备注', type: 'note' },
  ],
});

/**
 * May run only after the form has been validated: the two ! rely on the required warehouses being
 * chosen. An empty date text becomes null, so that no empty string is sent as a date.
 */
const transferInput = ({ values, lines }: Taken<TransferValue, GoodsLine>): CreateTransferShipmentInput => ({
  fromWarehouseId: values.fromWarehouseId!.value,
  toWarehouseId: values.toWarehouseId!.value,
  noticeIds: valuesIn(values.noticeIds),
  note: values.note,
  dueAt: formatDate(values.dueAt) || null,
  warehouseAttentions: labelsIn(values.warehouseAttentions),
  items: lines.map(goodsInput),
});

/** A new transfer of goods from one warehouse to another. */
export const { Index, Dynamic, Product, Result } = defineFlow<{ variantCategory?: string }>()({
  draft,
  data: [createTransferShipment, fetchFreeGoods],
  record: '调仓单',
  title: '成品调仓单',
  task: '成品调仓',
  list: '成品调仓单列表',
  harm: '重复调仓',
  // The warehouse that receives the goods, undefined until it is chosen.
  owner: ({ toWarehouseId }) => toWarehouseId?.value,
  fields: transferFields,
  line: lineStep({ draft, fields: goodsLineFields, ...goodsLines }),
  // Lines are looked for in the source warehouse, as the goods have to be there to be moved. The
  // variant category is the one the flow was opened with.
  forLines: ({ opened, values }) => ({
    variantCategory: opened.variantCategory,
    warehouseId: values.fromWarehouseId?.value,
    batchCategory: 'goods',
  }),
  showsProgress: true,
  head: ({ values }) => ({
    title: values.toWarehouseId?.label,
    rows: [
      ['来源仓库', values.fromWarehouseId?.label],
      ['通知人', labelsIn(values.noticeIds).join(', ')],
      ['交付时间', formatDate(values.dueAt)],
      ['仓库注意事项', labelsIn(values.warehouseAttentions).join(', ')],
      ['备注', values.note],
    ],
  }),
  // When rollsOf gives 0 or nothing, the line for rolls is left out altogether.
  card: (line) => ({
    figures: [
      `数量：${quantityText(line.quantity, line.quantityUnit)}`,
      ...(rollsOf(line) ? [`匹数：${rollsOf(line)} 匹`] : []),
    ],
  }),
  // Measured against the source warehouse, which is the one that gives the goods up. ask is handed
  // over uncalled, so takenOfWarehouse decides when to use it.
  takes: ({ values, lines }, { freeGoods }) =>
    takenOfWarehouse(lines, values.fromWarehouseId?.value, freeGoods.ask),
  // The mutation arrives under its own name because it is listed in data above.
  send: (taken, { createTransferShipment }) =>
    createTransferShipment({ variables: { input: transferInput(taken) } }),
  made: ({ createTransferShipment }) => createTransferShipment,
});
