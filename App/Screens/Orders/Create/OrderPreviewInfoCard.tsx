/*
 * Shows the base information of a taken order as a card, with a button above it for adding
 * products and one in its heading for editing. Both hand control back to the screen through onAdd
 * and onEdit, and nothing here changes the order. The fixed rows read its values, while the
 * company's own fields are read from the draft as a whole.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { TextButton } from '@/Components/TextButton';
import { labelsIn } from '@/Forms/recordOptions';
import { ownFields } from '@/Forms/wizard/flowDraft';
import { OwnFieldRows } from '@/Forms/wizard/OwnFieldRows';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import type { TakenOrder } from './orderFlowDraft';

type Props = {
  order: TakenOrder;
  onEdit: () => void;
  onAdd: () => void;
};

/**
 * Joins the labels of a multiple choice, so that two tags read as 加防潮袋/贴唛头. No labels give an
 * empty string, which is falsy and lets the row of 当前抄送人 fall back to 暂无.
 */
const names = (options: Parameters<typeof labelsIn>[0]) => labelsIn(options).join('/');

/** The base information, with the ways back to the steps that took it. */
export function OrderPreviewInfoCard({ order: taken, onEdit, onAdd }: Props) {
  // From here on order means the base values alone, while taken stays the whole draft that
  // ownFields and OwnFieldRows take.
  const { values: order, lines } = taken;
  // 产品数 counts lines and not quantity: two colours of 100 m each give 2. The heading 其他 depends on
  // there being own fields, so that no empty section is left.
  return (
    <>
      <Button
        title="添加产品"
        look="ghost"
        icon="ios-add-circle-outline"
        onPress={onAdd}
        style={styles.add}
      />
      <Card>
        <View style={styles.heading}>
          <Text role="heading" style={styles.title}>
            订单信息
          </Text>
          <TextButton title="编辑" label="编辑订单信息" onPress={onEdit} fontSize={Fonts.size.small} />
        </View>
        <InfoRows
          rows={[
            ['订单类型', order.order_type?.label],
            ['当前负责人', names(order.approver_ids), 'vertical'],
            ['当前抄送人', names(order.noticer_ids) || '暂无', 'vertical'],
            ['产品数', lines.length],
            ['下单时间', formatDate(order.order_date)],
            ['预计交付时间', formatDate(order.delivery_date) || '暂无'],
            ['工厂注意事项', names(order.factory_attention), 'vertical'],
            ['仓库注意事项', names(order.warehouse_attention), 'vertical'],
          ]}
        />
        <Text role="heading" style={styles.subtitle}>
          客户关联信息
        </Text>
        <InfoRows
          rows={[
            ['联系人电话', order.connector_phone?.label],
            ['收货地址', order.receiver_address?.label],
          ]}
        />
        {ownFields(taken).length > 0 && (
          <Text role="heading" style={styles.subtitle}>
            其他
          </Text>
        )}
        <OwnFieldRows draft={taken} />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  add: { marginBottom: 10, borderStyle: 'dashed' },
  heading: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  title: Texts.name,
  subtitle: {
    ...Texts.title,
    marginTop: 6,
    paddingTop: 14,
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
});
