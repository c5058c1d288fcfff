/*
 * Draws the card at the head of a shipment's page and lets the note be changed while the goods are
 * being picked. Pressing the note opens a text dialog, whose text goes through the submit hook
 * into the update mutation. Whether the dialog is open is the card's one piece of local state. The
 * note on display comes from the shipment prop and not from what was typed, so a new text appears
 * once the caller passes a changed shipment.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { EditableItem } from '@/Components/Display/EditableItem';
import { FieldItem } from '@/Components/Display/FieldItem';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { RawClothsShipmentFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { namesOf } from '@/Utilities/texts';
import { updateRawClothsShipment } from '../changeQueries';
import { sentBadge } from '../FactoryShipmentCard';

type Props = { shipment: RawClothsShipmentFragment };

/** To which factory goods go, from where and for which order. */
export const FactoryShipmentHeadCard = withData(
  [updateRawClothsShipment, props<Props>()],
  function FactoryShipmentHeadCard({ shipment, updateRawClothsShipment }) {
    // Factory, warehouse and order may each be missing. Without a factory the link is disabled,
    // and the rows for warehouse and order are left out.
    const { id, factory, skuImages, warehouse, order, note, shipInvoices } = shipment;
    const [writing, setWriting] = useState(false);
    // Serves both the dialog's own closing and the submit hook, so that both ways clear the same
    // flag.
    const close = () => setWriting(false);
    // Empty text ends send before the mutation is called, so the stored note stays as it was.
    const { submit: saveNote } = useSubmit({
      send: async (text: string) =>
        text && updateRawClothsShipment({ variables: { input: { id, note: text } } }),
      doubt: false,
      busy: '保存中...',
      leave: close,
    });
    // The factory's id can be read without a check in the press handler because the link is
    // disabled when there is none. The note has two forms: in status 'picking' its row is shown
    // even when empty, so that a note can be added; in another status it is plain text and
    // disappears if there is none.
    return (
      <Card style={styles.card}>
        <View style={styles.top}>
          <View style={styles.texts}>
            <Touchable
              role="link"
              disabled={!factory}
              onPress={() => navigate('FactoryDetail', { id: factory!.id })}
            >
              <Text role="heading" style={[styles.name, Texts.largeLink]}>
                {factory?.name}
              </Text>
            </Touchable>
            <Badges
              badges={[
                sentBadge(shipment),
                [
                  `${formatDate(shipment.createdAt, 'YYYY-MM-DD HH:mm')} ${shipment.creator?.name ?? ''}`,
                  'grey',
                ],
              ]}
            />
          </View>
          {skuImages.length > 0 && <ImageGallery images={skuImages.map(({ url }) => url)} photoWidth={62} />}
        </View>
        <FieldItem extra={shipment.number}>单号</FieldItem>
        <FieldItem extra={namesOf(shipment.tags)}>标签</FieldItem>
        {warehouse && <FieldItem extra={warehouse.name}>发货仓库</FieldItem>}
        {order && <FieldItem extra={order.orderNumber}>关联订单</FieldItem>}
        <FieldItem extra={shipment.items.length}>产品数</FieldItem>
        {shipment.status === 'picking' ? (
          <EditableItem
            value={note}
            empty="添加备注"
            action="编辑备注"
            onPress={sends('updateRawClothsShipment', () => setWriting(true))}
          >
            备注
          </EditableItem>
        ) : (
          !!note && <FieldItem extra={note}>备注</FieldItem>
        )}
        {shipInvoices.length > 0 && (
          <FieldItem extra={<ImageGallery images={shipInvoices.map(({ url }) => url)} photoWidth={62} />}>
            图片
          </FieldItem>
        )}
        {writing && <TextDialog title="备注" placeholder="请填写备注" onSave={saveNote} onClose={close} />}
      </Card>
    );
  },
);

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  name: Texts.name,
});
