/*
 * Draws one list card for each of four kinds of payable record: goods a factory has sent back,
 * cloth moved between factories, production plans, and samples. Each exported component takes its
 * record as `data` and hands the remaining selection props on to `RecordCard`, along with
 * label-and-value rows. Received goods and transfers get their price and payable rows from
 * `gradeRows`, which shows one price or one per grade; a plan uses `priceOf` directly, and a
 * sample formats its sums with `sets`. The cards keep no state: pressing one opens a detail
 * screen, and the finance buttons on three of them open entry forms. Those buttons are left out
 * while `batchOperate` is set.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordCard, RecordTitle, type Selection } from '@/Components/Display/RecordCard';
import { withUnits } from '@/Components/Display/withUnits';
import type {
  PricedProductionsQuery,
  ProcessedItemFragment,
  RawClothsTransferFragment,
  SamplesForProcessCostsQuery,
} from '@/Data/generated/graphql';
import { navigate, opens } from '@/Store/navigation';
import { ColorSet, Colors, Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure, type Told } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { namesOf } from '@/Utilities/texts';
import { processingUnit } from './gradedLengths';

/**
 * Both row types are taken from the query results, so a field dropped from either query shows up
 * as a type error in the card that reads it.
 */
type PricedPlan = PricedProductionsQuery['productions']['nodes'][number];
type PayableSample = SamplesForProcessCostsQuery['samples']['nodes'][number];

/**
 * The selection props are typed for the same row as `data`, so a card can split off `data` and
 * spread the rest without losing the link between the two.
 */
type Props<Row> = Selection<Row> & { data: Row };

/**
 * Without a creator the template begins with a space, which `trim` removes, so the foot then holds
 * just the formatted time.
 */
const made = (creator: { name: string } | null, createdAt: string) =>
  `${creator?.name ?? ''} ${formatDate(createdAt, 'YYYY-MM-DD | HH:mm')}`.trim();

/**
 * A grade without a name is drawn without the 等级 prefix, and one without a price reads 未填写.
 */
type Grade = Told<'quantity'> & { name: string | null; batchCount: number; price: number | null };

/** What each grade costs, and how much of it there is. */
function GradeRows({ grades, children }: { grades: readonly Grade[]; children: (grade: Grade) => string }) {
  // The `children` function supplies the text after the grade name, so the price list and the
  // quantity list share one layout: a grade named A for which it returns "3 匹" reads "等级 A 3 匹".
  // The type carries no id, so the index is the key; that holds as long as the rows keep no state
  // of their own.
  return (
    <View style={styles.grades}>
      {grades.map((grade, index) => (
        <Text key={index} style={styles.grade}>
          {withUnits(`${grade.name ? `等级 ${grade.name} ` : ''}${children(grade)}`)}
        </Text>
      ))}
    </View>
  );
}

/**
 * Received items and transfers both have to fit this shape to go through `gradeRows`.
 * `unifiedFinancialQuantityUnitLabel` is not read by name here, but it travels inside the object
 * that is handed to `figure` for the difference.
 */
type Graded = {
  detailPrice: number | null;
  financialQuantities: readonly Grade[];
  financialLabelDiff: number;
  quantityUnitLabel: Label;
  priceUnitLabel?: Label | null;
  unifiedFinancialQuantityUnitLabel: Label | null;
};

/**
 * The least that `priceOf` needs, so a plan, a graded record and a single grade can all be passed
 * to it.
 */
type Job = { detailPrice: number | null; quantityUnitLabel: Label | null; priceUnitLabel?: Label | null };

/**
 * The loose comparison catches both null and undefined but lets 0 through, so a price of 0 is
 * shown as 0 with its unit and not as 未填写.
 */
const priceOf = (job: Job) =>
  job.detailPrice == null ? '未填写' : `${job.detailPrice} ${processingUnit(job)}`;

/** 单价 and 应付详情: one price for all, until grades are agreed on. */
function gradeRows({ financialQuantities: grades, ...paid }: Graded) {
  // Without grades the record's own `detailPrice` is the one price, and there is no 应付详情 row. `as
  // const` keeps each row a label-and-value pair, which the callers spread among their other rows.
  if (!grades.length) return [['单价', priceOf(paid)]] as const;
  // With grades, the record's own price gives way to theirs: each grade's price is put in as
  // `detailPrice`, so `priceOf` takes the unit from the grade as well. A grade of 3 rolls with a
  // quantity of 0 or null reads just "3 匹". The difference is tested after `floatNumberToFixed`,
  // and the `!!` matters because a bare 0 would be rendered as text directly inside a `View`,
  // which React Native rejects.
  return [
    [
      '单价',
      <GradeRows key="price" grades={grades}>
        {(grade) => priceOf({ ...grade, detailPrice: grade.price })}
      </GradeRows>,
    ],
    [
      '应付详情',
      <View key="quantity" style={styles.grades}>
        <GradeRows grades={grades}>
          {(grade) => `${grade.batchCount} 匹${grade.quantity ? `，${figure(grade, 'quantity')}` : ''}`}
        </GradeRows>
        {!!floatNumberToFixed(paid.financialLabelDiff) && (
          <Text style={[styles.grade, styles.difference]}>{figure(paid, 'financialLabelDiff')}</Text>
        )}
      </View>,
    ],
  ] as const;
}

/** Goods that a factory has processed and sent back. */
export function ReceptionPayableItem({ data, ...selection }: Props<ProcessedItemFragment>) {
  // The item holds the goods and its `reception` holds the document, so the number, status,
  // factory and press target come from the latter. The item's own images are tested by length
  // because an empty array is truthy and would hide the variant's images. `mode` for the entry
  // form is read from the first grade and is undefined when there are none.
  const { productVariant: variant, reception } = data;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={
        <View style={styles.title}>
          <ColorDot color={data.colorTag} />
          <RecordTitle>{variant.name}</RecordTitle>
        </View>
      }
      badges={[
        [typeToLabel(reception.statusLabel), 'blue'],
        ['入仓单', 'orange'],
      ]}
      rows={[
        [typeToLabel(variant.variantTypeLabel) || '颜色', variant.variantCode],
        ['工厂', reception.factory?.name ?? reception.supplier?.name],
        ['入仓单号', reception.number],
        !!data.dyeVatNumber && ['缸号', data.dyeVatNumber],
        ['到货详情', `${data.receivedBatchCount} 匹，${figure(data, 'receivedQuantity')}`],
        ...gradeRows(data),
      ]}
      images={data.images.length ? data.images : variant.availableImages}
      foot={formatDate(reception.arrivedAt, 'YYYY-MM-DD | HH:mm')}
      onPress={() => navigate('IncomingStorageDetail', { data: { id: reception.id } })}
    >
      {!selection.batchOperate && (
        <View style={styles.buttons}>
          <Button
            title="颜色标签"
            look="ghost"
            onPress={opens('UpdateReceptionItem', { editColor: true, receptionItem: data })}
            style={styles.button}
          />
          <Button
            title="财务录入"
            look="ghost"
            onPress={opens('updaterReceptionItemDetail', {
              data,
              mode: data.financialQuantities[0]?.mode,
            })}
            style={styles.button}
          />
        </View>
      )}
    </RecordCard>
  );
}

/** Goods that one factory has passed on to another. */
export function TransferPayableItem({ data, ...selection }: Props<RawClothsTransferFragment>) {
  const { production, fromStock } = data;
  // The variant comes from the production if there is one with a variant, and otherwise from the
  // stock that the cloth was sent from.
  const variant = production?.productVariant ?? fromStock.productVariant;
  // An empty or absent list of available images falls back to the images of the production's
  // variant, so a transfer without a production ends up with undefined here.
  const pictures = variant?.availableImages.length
    ? variant.availableImages
    : production?.productVariant?.images;
  // Opens the same screen as the reception card, so `type` and `change` have to say that this is a
  // transfer. `mode` is a field of the transfer itself, not of its first grade.
  const enter = opens(
    'updaterReceptionItemDetail',
    { type: 'RawClothsTransfer', data, mode: data.financialMode },
    { change: 'updateRawClothsTransferFinancialQuantity' },
  );
  return (
    <RecordCard
      {...selection}
      record={data}
      title={variant?.name}
      badges={[
        [typeToLabel(data.statusLabel), 'blue'],
        ['转厂单', 'orange'],
      ]}
      rows={[
        ['工厂', fromStock.factory?.name],
        ['跟单员', namesOf(production?.trackers ?? []) || '暂无'],
        ['颜色', variant?.variantCode],
        ['转厂详情', `${data.batchCount} 匹，${figure(data, 'quantity')}`],
        ...gradeRows(data),
        ['应付金额', figure(data, 'financialAmount')],
        ['生产单号', production?.sn],
      ]}
      images={pictures}
      foot={made(data.creator, data.createdAt)}
      onPress={() => navigate('RawClothsTransferDetail', { data: { id: data.id } })}
    >
      {!selection.batchOperate && <Button title="财务录入" look="ghost" onPress={enter} />}
    </RecordCard>
  );
}

/** A plan that a factory works at: its goods are paid for at this price as they come. */
export function PlanPayableItem({ data, ...selection }: Props<PricedPlan>) {
  const { productVariant: variant } = data;
  // This card has no buttons, so `batchOperate` matters only to `RecordCard` here. In 生产数量 a batch
  // count of 0 or null is filtered out before joining, which avoids a stray comma: 4 rolls give "4
  // 匹，" and then the quantity, no rolls just the quantity.
  return (
    <RecordCard
      {...selection}
      record={data}
      title={variant?.name}
      badges={[
        [typeToLabel(data.statusLabel), 'blue'],
        ['生产计划', 'orange'],
      ]}
      rows={[
        ['颜色', variant?.variantCode],
        ['工厂', data.factory?.name],
        ['生产单号', data.sn],
        !!data.order && ['订单号', data.order.orderNumber],
        [
          '生产数量',
          [data.batchCount && `${data.batchCount} 匹`, figure(data, 'quantity')].filter(Boolean).join('，'),
        ],
        ['单价', priceOf(data)],
      ]}
      images={variant?.availableImages}
      foot={made(data.creator, data.createdAt)}
      onPress={() => navigate('ProductionDetail', { data: { id: data.id } })}
    />
  );
}

/**
 * The sum is shown as stored and not worked out from the other two: 12, 3 and 30 read "12 元/套 3 套
 * 30元". Each missing number shows as 0.
 */
const sets = (price: number | null, quantity: number | null, sum: number | null) =>
  `${price ?? 0} 元/套 ${quantity ?? 0} 套 ${sum ?? 0}元`;

/** A sample that a factory has made. */
export function SamplePayableItem({ data, ...selection }: Props<PayableSample>) {
  // A sample can exist without a task. The customer, task number and producer rows then drop out,
  // there are no images, and the card gets no press handler because there is no task to open; the
  // finance button still works on the sample itself.
  const { strikeOff: task, productVariant: variant } = data;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={
        <View style={styles.title}>
          <ColorDot color={data.colorTag} />
          <RecordTitle>{variant?.name}</RecordTitle>
        </View>
      }
      rows={[
        !!task?.customer && ['客户名', task.customer.name],
        !!task?.number && ['任务编号', task.number],
        !!data.factory && ['工厂', data.factory.name],
        !!task?.producers.length && ['生产负责人', namesOf(task.producers, '/')],
        ['打样编号', data.code],
        !!variant?.title && ['品名', variant.title],
        ['颜色', variant?.variantCode],
        !!data.factoryPatternCode && ['工厂花号', data.factoryPatternCode],
        ['生产详情', sets(data.price, data.quantity, data.sumPrice)],
        ['应付详情', sets(data.actualPrice, data.actualQuantity, data.actualSumPrice)],
      ]}
      images={task?.images}
      foot={made(data.creator, data.createdAt)}
      onPress={task ? () => navigate('StrikeOffDetail', { strikeOffId: task.id }) : undefined}
    >
      {!selection.batchOperate && (
        <Button
          title="财务细码"
          look="ghost"
          onPress={opens('CreateStrikeOffSample', { data, isUpdateFinance: true })}
        />
      )}
    </RecordCard>
  );
}

/**
 * `button` gives the two buttons on the reception card equal widths; the single buttons on the
 * other cards do without it.
 */
const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grades: { flex: 1 },
  grade: { fontSize: Fonts.size.regular, lineHeight: 21, color: ColorSet.title },
  difference: { color: Colors.fire },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
