/*
 * Sums up the basics of the draft above the list of its lines. It reads the reception and the
 * lines from the draft it is given, turns them into rows of label and text, and shows the pictures
 * and quantities of all lines together. It changes nothing itself: its two links call back to the
 * preview, which opens the step concerned.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { picturesOf, quantityOf, unitOf } from '@/Forms/productLine/lineTotals';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { decimals } from './receptionInput';
import { linesInOrder, type ReceptionDraft, type ReceptionValue } from './receptionValue';

type Props = {
  draft: ReceptionDraft;
  onEdit: () => void;
  onAdd: () => void;
};

const none = '暂无';

/**
 * Rows that don't apply come out as undefined or false, and the filter at the end drops them. An
 * applicable row without a value stays and says so, which lets the user spot what was left open.
 */
function rowsOf(reception: ReceptionValue, count: number) {
  // A factory goes before a supplier. The row for it is labelled with the kind of shipper, so a
  // supplier chosen as 供应商 reads "供应商" and then its name.
  const source = reception.factory_id ?? reception.supplierId;
  return [
    ['来源单位', reception.shipperType?.label || none],
    source && [reception.shipperType?.label || none, source.label],
    ['入仓单类型', reception.reception_type?.label || none],
    reception.reception_type?.value === 'created_by_repair' && [
      '退货记录',
      reception.refund_id?.label || none,
    ],
    ['仓库', reception.warehouse_id?.label || none],
    ['产品数', `${count}`],
    ['是否创建验布任务', reception.qc?.label || none],
    ['关联订单', reception.order_index?.label || none],
    ['关联生产计划', reception.production_sn?.label || none],
    ['颜色标签', reception.colorTag?.label || none],
    ['跟单员', reception.tracker_id?.label || none],
    ['通知人', reception.noticerIds?.map(({ label }) => label).join(', ') || none],
    ['备注', reception.notes || none],
  ].filter((row): row is [string, string] => !!row);
}

/** All that a reception under way holds beside its lines, and the ways back to the steps that took it down. */
export function ReceptionPreviewHeader({ draft, onEdit, onAdd }: Props) {
  // A draft without basics gives an empty object, for which the rows still come out.
  const reception = draft.receptionValue ?? {};
  const lines = linesInOrder(draft);
  // Listed line by line and not added up, as lines may differ in their units: two lines of 10
  // metres read "10 米, 10 米". Trimming drops the space that is left where a line has no unit.
  const quantities = lines.map((line) => `${quantityOf(line, decimals)} ${unitOf(line)}`.trim());
  return (
    <Card>
      <View style={styles.head}>
        <View style={styles.texts}>
          {!!reception.factory_id && (
            <Text role="heading" style={styles.title}>
              {reception.factory_id.label}
            </Text>
          )}
          <Text style={styles.quantity}>{`数量总计：${quantities.join(', ')}`}</Text>
        </View>
        <ImageGallery images={lines.flatMap(picturesOf)} border />
      </View>
      <View style={styles.links}>
        <TextButton title="修改基础信息" onPress={onEdit} />
        <View style={styles.divider} />
        <TextButton title="继续添加产品" onPress={onAdd} />
      </View>
      <InfoRows rows={rowsOf(reception, lines.length)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  title: Texts.heading,
  quantity: Texts.quiet,
  links: { marginVertical: 10, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  divider: { width: Metrics.hairlineWidth, height: 20, backgroundColor: Colors.steel },
});
