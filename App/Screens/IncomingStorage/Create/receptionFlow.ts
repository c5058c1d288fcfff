/*
 * Ties the steps of a new reception into one wizard, from what it is opened with to the record it
 * makes. At the start, lines and values brought along go into receptionDraft and the base form;
 * leaving that form may raise a question about the lines; then the lines are shown, checked and
 * sent through receptionInput. The draft is the shared state: it holds the lines and the category
 * under which they were last accepted, against which a changed category is measured.
 */
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { picturesOf, quantityOf, unitOf, variantOf } from '@/Forms/productLine/lineTotals';
import { labelsIn } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import type { PreviewHead } from '@/Forms/wizard/FlowPreview';
import { keepsLines } from '@/Forms/wizard/keepsLines';
import { quantityText } from '@/Utilities/rollQuantities';
import { receptionRoute } from '@/Utilities/routes';
import { createReception } from '../changeQueries';
import { ReceptionLineStep } from './ReceptionLineStep';
import { receptionBaseFormDefinition } from './receptionBaseForm';
import { receptionInput } from './receptionInput';
import {
  isDyed,
  isNumbered,
  type ReceptionLine,
  type ReceptionValue,
  receptionDraft,
} from './receptionValue';
import { type Brought, linesBrought, mayReplace, valuesBrought } from './startReception';

/**
 * A line needs a pattern and an amount or a count of rolls above zero. An empty amount with 3
 * rolls passes; a missing number becomes NaN, which is not above zero. receptionInput relies on
 * the pattern being there.
 */
const isWhole = (line: ReceptionLine) =>
  !!variantOf(line) && (Number(line.yard_count) > 0 || Number(line.batch_count) > 0);

const textOf = (line: ReceptionLine) => quantityText(quantityOf(line), unitOf(line));

const rowsOf = (reception: ReceptionValue, count: number): PreviewHead['rows'] => {
  // A factory goes before a supplier if both are held.
  const source = reception.factory_id ?? reception.supplierId;
  // Rows that don't apply leave false or another empty value in their place instead of a pair.
  return [
    ['来源单位', reception.shipperType?.label],
    source && [reception.shipperType?.label || '暂无', source.label],
    ['入仓单类型', reception.reception_type?.label],
    reception.reception_type?.value === 'created_by_repair' && ['退货记录', reception.refund_id?.label],
    ['仓库', reception.warehouse_id?.label],
    ['产品数', `${count}`],
    ['是否创建验布任务', reception.qc?.label],
    ['关联订单', reception.order_index?.label],
    ['关联生产计划', reception.production_sn?.label],
    // An order may have brought it along.
    !!reception.exchangeRate && [
      '货币单位',
      `${reception.currencyUnit?.label ?? ''}，汇率 ${reception.exchangeRate}`,
    ],
    ['颜色标签', reception.colorTag?.label],
    ['跟单员', reception.tracker_id?.label],
    ['通知人', labelsIn(reception.noticerIds).join(', ')],
    ['备注', reception.notes],
  ];
};

/** Goods of another category may not be what the lines name: the user tells what becomes of them. */
function mayChangeCategory(
  category: ReceptionValue['variantCategory'],
  before: string | undefined,
  count: number,
) {
  // Nothing to ask without lines, without a category noted earlier, or when it is the same one.
  // With 3 lines noted under one category and another now chosen, the question is put.
  if (!count || !before || before === category?.value) return true;
  return keepsLines({
    title: `产品类别改为${category?.label ?? ''}`,
    message: `已添加的 ${count} 款产品可能不属于该类别。`,
    remove: () => receptionDraft.saveLines({}),
  });
}

/** A new reception of goods. */
export const { Index, Dynamic, Product, Result } = defineFlow<Brought>()({
  draft: receptionDraft,
  data: [createReception, fetchCurrencySetting],
  record: '入仓单',
  harm: '重复入仓',
  owner: ({ order_index, factory_id, supplierId }) => (order_index ?? factory_id ?? supplierId)?.value,

  start: async ({ opened, form }) => {
    const lines = linesBrought(opened);
    // Asked before anything is touched, so a refusal leaves draft and form as they were.
    if (!(await mayReplace(opened, lines))) return false;
    // A purchase has a reception of its own, without the lines of one that was left unfinished.
    if (opened.purchaseId) receptionDraft.clear();
    // Has to follow the clearing above, which would otherwise take these lines away too. When none
    // are brought, the lines still in the draft stay.
    if (lines) receptionDraft.saveLines(lines);
    // What an unfinished one was to bring back is named anew, and it comes in today.
    const afresh = { refund_id: undefined, purchase_refund_id: undefined, arrivedAt: new Date() };
    // The brought values are spread last, so a refund that comes with the opening wins over the
    // blank.
    form.setFieldsValue({ ...afresh, ...valuesBrought(opened) });
    return true;
  },
  fields: receptionBaseFormDefinition,
  // A setting that is missing counts as a single currency.
  host: (_, { currencySetting }) => ({
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  mayGoOn: async ({ values, now }) => {
    const isKept = await mayChangeCategory(values.variantCategory, now.source?.category, now.lines.length);
    // Noted only after consent. After a refusal the old category remains the measure, so the same
    // change is questioned again.
    if (isKept) receptionDraft.saveSource('category', values.variantCategory?.value);
    return isKept;
  },

  line: ReceptionLineStep,

  head: ({ values, lines }) => ({
    title: values.factory_id?.label,
    subtitle: `数量总计：${lines.map(textOf).join(', ')}`,
    images: lines.flatMap(picturesOf),
    rows: rowsOf(values, lines.length),
  }),
  // The label follows the category, while the number itself appears only if isNumbered holds for
  // the reception.
  card: (line, { values }) => ({
    details: [
      ['款号：', line.aliasName],
      ['坯布：', variantOf(line)?.data.rawCloth?.name],
      ['关联销售：', labelsIn(line.seller).join(', ')],
      [isDyed(values) ? '缸号：' : '坯号：', isNumbered(values) && line.dyeVatNumber],
    ],
    figures: [
      `数量：${textOf(line)}`,
      `匹数：${line.batch_count || 0} 匹`,
      ...(line.vat_count ? [`分缸数：${line.vat_count}`] : []),
    ],
  }),
  // Unfinished lines are reported first; only when all are whole does the wait for the currency
  // setting count.
  check: ({ lines }, { currencySetting }) =>
    lines.every(isWhole)
      ? // Without it the money would be taken for the company's own.
        stillLoading(!currencySetting.multiCurrency && currencySetting)
      : '请填写完全产品的信息',
  // Nobody has ordered what comes in here.
  takes: () => [],
  // The setting goes along because receptionInput needs it to decide on the currency.
  send: (now, { createReception, currencySetting }) =>
    createReception({ variables: { input: receptionInput(now, currencySetting) } }),
  // Here createReception is the answer of the mutation, not the function that sends it.
  made: ({ createReception }) => createReception?.reception,
  opens: (made) => [receptionRoute(made.status), { data: made }],
});
