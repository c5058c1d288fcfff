/*
 * Draws the head of a transfer: number, status, pictures, the two warehouses, who is to be told,
 * the note and the logistics. Everything shown comes from the transfer that the caller hands in,
 * and the note is the one thing that can be changed here. Pressing the note sets `editing`, which
 * mounts the text dialog; what is saved there goes through `submit` to the update mutation. Both
 * `leave` and closing the dialog clear `editing` again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { ColorDot } from '@/Components/Display/ColorDot';
import { EditableItem } from '@/Components/Display/EditableItem';
import { FieldItem } from '@/Components/Display/FieldItem';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { updateTransferShipment } from './transferQueries';
import type { Transfer } from './useTransferLines';

type Props = { transfer: Transfer };

/**
 * An empty list gives an empty text, and the facts below leave out a row without text.
 */
const names = (records: readonly { name: string }[]) => records.map(({ name }) => name).join(', ');

/** From where to where the goods go, and who has to know of it. */
export const TransferShipmentHeaderCard = withData(
  [updateTransferShipment, props<Props>()],
  function TransferShipmentHeaderCard({ transfer, updateTransferShipment }) {
    const { id, images, note, logisticsCompany, logisticsNumber } = transfer;
    // The dialog is mounted only while this is true, so each opening starts anew from the note
    // that the transfer holds by then.
    const [editing, setEditing] = useState(false);
    const { submit } = useSubmit({
      // The parameter hides the transfer's own `note`, so what goes out is the typed text. Nothing
      // but the id and the note is sent.
      send: (note: string) => updateTransferShipment({ variables: { input: { id, note } } }),
      success: '更新备注成功',
      busy: '提交中...',
      doubt: false,
      leave: () => setEditing(false),
    });

    // Stands before the creator's name in the grey badge; without a creator, the trim there
    // removes the spaces left behind the time.
    const made = formatDate(transfer.createdAt, 'YYYY-MM-DD HH:mm');
    // The keys are the captions, and their order is the order of the rows. An empty, missing or
    // zero value drops its row, so a transfer without lines shows no product count instead of 0.
    const facts = {
      来源仓库: transfer.fromWarehouse?.name,
      发往仓库: transfer.toWarehouse?.name,
      产品数: transfer.items.length,
      通知人: names(transfer.noticers),
      仓库注意事项: names(transfer.warehouseAttentions),
    };
    // Missing parts are dropped before joining: a company without a number gives the bare name,
    // and with neither the text is empty and the row is left out.
    const logistics = [logisticsCompany?.name, logisticsNumber].filter(Boolean).join(' ');
    return (
      <Card style={styles.card}>
        <View style={styles.top}>
          <View style={styles.texts}>
            <View style={styles.title}>
              <ColorDot color={transfer.colorTag} />
              <Text style={styles.number}>出仓单号 {transfer.number}</Text>
            </View>
            <Badges
              badges={[
                [typeToLabel(transfer.statusLabel), 'blue'],
                [`${made}  ${transfer.creator?.name ?? ''}`.trim(), 'grey'],
              ]}
            />
          </View>
          {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} />}
        </View>
        {Object.entries(facts).map(
          ([name, value]) =>
            !!value && (
              <FieldItem key={name} extra={value}>
                {name}
              </FieldItem>
            ),
        )}
        <EditableItem
          value={note}
          empty="添加备注"
          action="编辑备注"
          onPress={sends('updateTransferShipment', () => setEditing(true))}
          important
        >
          备注
        </EditableItem>
        {!!logistics && <FieldItem extra={logistics}>物流信息</FieldItem>}
        {editing && (
          <TextDialog
            title="编辑备注"
            placeholder="请输入备注内容"
            initialText={note}
            onSave={submit}
            onClose={() => setEditing(false)}
          />
        )}
      </Card>
    );
  },
);

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { ...Texts.name, flexShrink: 1 },
});
