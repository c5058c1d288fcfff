/*
 * Draws the top card of the transfer preview: the destination warehouse as its heading, the time
 * at which the card was mounted, rows of base information and two links. It changes nothing
 * itself. The values come from the `transfer` in the props, so an edit of the draft shows with the
 * next render, and the links hand their presses to `onEdit` and `onAdd`.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { TextButton } from '@/Components/TextButton';
import { labelsIn } from '@/Forms/recordOptions';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import type { TransferValue } from './transferDraft';

type Props = { transfer: TransferValue; onEdit: () => void; onAdd: () => void };

const none = '暂无';

/** Where the goods of a new transfer go, and the ways back to the steps that took it down. */
export function TransferShipmentDraftHeader({ transfer, onEdit, onAdd }: Props) {
  // The initializer runs on the first render alone, so the time shown stands still while later
  // edits redraw the card.
  const [now] = useState(() => new Date());
  // `||` rather than `??`, because an empty list joins to an empty string, which must also become
  // 暂无.
  const rows = [
    ['来源仓库', transfer.fromWarehouseId?.label || none],
    ['通知人', labelsIn(transfer.noticeIds).join(', ') || none],
    ['交付时间', formatDate(transfer.dueAt) || none],
    ['仓库注意事项', labelsIn(transfer.warehouseAttentions).join(', ') || none],
    ['备注', transfer.note || none],
  ] as const;
  return (
    <Card>
      <Text role="heading" style={styles.title}>
        {transfer.toWarehouseId?.label}
      </Text>
      <Text style={styles.time}>{formatDate(now, 'YYYY-MM-DD HH:mm')}</Text>
      <InfoRows rows={rows} />
      <View style={styles.links}>
        <TextButton title="修改基础信息" onPress={onEdit} />
        <TextButton title="继续添加产品" onPress={onAdd} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: Fonts.size.h5, fontWeight: 'bold', color: Colors.content },
  time: { ...Texts.label, marginTop: 4, marginBottom: 8 },
  links: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    paddingTop: 14,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
});
