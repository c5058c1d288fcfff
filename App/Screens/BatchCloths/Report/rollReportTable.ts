/*
 * Defines the columns of the roll report and turns the query's answer into rows that fit them.
 * Both sides are nested alike, from variant to dye vat to roll, and meet only through the
 * `dataIndex` names, so a key renamed on one side must be renamed on the other.
 */
import type { DocumentRow } from '@/Components/Reports/tableRows';
import type { ReportColumn } from '@/Components/Reports/useShownColumns';
import type { BatchClothsQcQuery, RollInReportFragment } from '@/Data/generated/graphql';
import { variantText } from '@/Forms/recordOptions';
import { formatTime } from '@/Utilities/dates';
import { type Figure, printed, type Told } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';

/**
 * Each `dataIndex` here names a key that `rollRow` fills. Columns marked optional can be added by
 * the user and are not shown at first.
 */
const rollColumns: ReportColumn[] = [
  { title: '卷号', dataIndex: 'vatCount', width: 100 },
  { title: '布匹等级', dataIndex: 'qcLevel', width: 100 },
  { title: '美标得分', dataIndex: 'fpsPoints', width: 100 },
  { title: '标签长度', dataIndex: 'labelLengthValue', width: 100, optional: true },
  { title: '标签重量', dataIndex: 'labelWeightValue', width: 100, optional: true },
  { title: '测量长度', dataIndex: 'actualLengthValue', width: 100 },
  { title: '测量重量', dataIndex: 'actualWeightValue', width: 100 },
  { title: '门幅', dataIndex: 'width', width: 140 },
  { title: '克重', dataIndex: 'gramWeight', width: 140 },
  { title: '扣损值', dataIndex: 'unifieldDeductValue', width: 100 },
  { title: '瑕疵', dataIndex: 'totalDefects', width: 100 },
  { title: '质检员', dataIndex: 'creator', width: 100 },
  { title: '业绩员工', dataIndex: 'completer', width: 100 },
  { title: '质检时间', dataIndex: 'createdAt', width: 150 },
  { title: '订单信息', dataIndex: 'orderNumber', width: 100 },
  { title: '订单克重', dataIndex: 'orderItemGramWeight', width: 100, optional: true },
  { title: '订单数量', dataIndex: 'orderItemQuantity', width: 100, optional: true },
  { title: '备注', dataIndex: 'note', width: 120, optional: true },
];

/** Variants, their dye vats and the rolls of each. */
export const rollReportColumns: ReportColumn[] = [
  { title: '货号', dataIndex: 'productTitle', width: 180 },
  { title: '颜色', dataIndex: 'variantCode', width: 180 },
  { title: '匹数', dataIndex: 'batchCount', width: 180 },
  {
    dataIndex: 'skuGrouped',
    titleType: 'nestedArrayNestedArray',
    dataIndexs: [
      { title: '缸号', dataIndex: 'vatNum', width: 100 },
      { dataIndex: 'groupedBatchCloths', titleType: 'nestedArray', dataIndexs: rollColumns },
    ],
  },
];

/**
 * A missing or zero figure becomes an empty cell instead of going through `printed`. The type
 * parameter admits only names of figures that the record really carries.
 */
const measure = <F extends Figure>(record: Told<F>, name: F) => (record[name] ? printed(record, name) : '');

function rollRow(roll: RollInReportFragment): DocumentRow {
  // Without an order item, the two cells that describe it stay empty.
  const { possibleOrderItem: line } = roll;
  // Any missing link on the way to the procedures yields an empty list. Below, `flatMap` drops a
  // procedure without a named completer, because an empty array flattens to nothing: A, nobody, B
  // becomes "A, B" with no stray comma. Someone who completed two procedures is named twice.
  const procedures = roll.receptionItem?.production?.completedProcedures ?? [];
  return {
    vatCount: roll.dyeVat?.vatCount,
    qcLevel: roll.qcLevel?.name,
    fpsPoints: roll.fpsPoints && floatNumberToFixed(roll.fpsPoints),
    labelLengthValue: measure(roll, 'labelLengthValue'),
    labelWeightValue: measure(roll, 'labelWeightValue'),
    actualLengthValue: measure(roll, 'actualLengthValue'),
    actualWeightValue: measure(roll, 'actualWeightValue'),
    width: measure(roll, 'width'),
    gramWeight: measure(roll, 'gramWeight'),
    unifieldDeductValue: measure(roll, 'unifieldDeductValue'),
    totalDefects: roll.totalDefects,
    creator: roll.creator?.name,
    completer: procedures.flatMap(({ completer }) => completer?.name ?? []).join(', '),
    createdAt: formatTime(roll.createdAt),
    orderNumber: roll.order?.orderNumber,
    orderItemGramWeight: line && measure(line, 'gramWeight'),
    orderItemQuantity: line && measure(line, 'quantity'),
    note: roll.note,
  };
}

/**
 * Each node becomes a variant row, its items the dye vats, and their rolls the innermost rows, in
 * the order of the answer. Rolls without a vat number are listed under '暂无': two such rolls in one
 * item give a single '暂无' with two rows beside it. The count of rolls is taken from the answer,
 * not from the rows.
 */
export const rollReportRows = ({ nodes }: BatchClothsQcQuery['batchClothsQc']): DocumentRow[] =>
  nodes.map(({ productVariant, batchClothsCount, items }) => ({
    productTitle: productVariant?.name,
    variantCode: productVariant && variantText(productVariant),
    batchCount: batchClothsCount,
    skuGrouped: items.map(({ vatNum, batchCloths }) => ({
      vatNum: vatNum || '暂无',
      groupedBatchCloths: batchCloths.map(rollRow),
    })),
  }));
