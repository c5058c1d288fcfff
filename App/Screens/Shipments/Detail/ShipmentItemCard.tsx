/*
 * Draws the head card of a shipment: customer, badges, pictures, a list of labelled facts and the
 * logistics receipts. The facts sit in two records, one shown at once and one added when the card
 * is unfolded, and rows with an empty value are dropped while drawing. Note and conversion rate
 * share one text dialog and one submit, steered by a single state that names the field being
 * edited. While auditing, the card starts unfolded, has no toggle and offers no editing.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { ColouredTitle } from '@/Components/Display/ColouredTitle';
import { EditableItem } from '@/Components/Display/EditableItem';
import { FieldItem } from '@/Components/Display/FieldItem';
import { Icon } from '@/Components/Icon';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { ShipmentFragment, ShipmentItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { ReceiptPhotos } from '@/Forms/records/ReceiptPhotos';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate, formatTime } from '@/Utilities/dates';
import { figure, totalOf } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit, numberTyped } from '@/Utilities/numbers';
import { hasLeft } from '@/Utilities/shipmentSteps';
import { namesOf } from '@/Utilities/texts';
import { CustomerLink } from '../../Customers/CustomerLink';
import { updateShipment } from '../changeQueries';
import type { ShipmentSight } from './shipmentSight';

type Props = {
  shipment: ShipmentFragment;
  /**
   * Counted for the number of products and summed for the quantity picked.
   */
  lines: readonly ShipmentItemFragment[];
  /**
   * Without it the amounts stay hidden, as they do when the permission is denied.
   */
  sight?: Pick<ShipmentSight, 'pricePermission'>;
  /** Where its void is decided on, everything is only read. */
  isAuditing?: boolean;
};

/**
 * Each name is at once a field of the shipment, a key of `editors` and a value of the editing
 * state, so a new one needs an entry there and a branch in `send`.
 */
type Editable = 'note' | 'meterWeightRate';

const editors = {
  note: { title: '编辑备注', placeholder: '请输入备注' },
  meterWeightRate: {
    title: '编辑长度重量转换系数',
    placeholder: '请输入长度重量转换系数',
    keyboard: 'numeric',
  },
} as const;

/**
 * The shipment's own receiver wins over the contact, field by field. With receiverName 'Li', no
 * receiverMobile and a contact mobile of '123', the result is 'Li  123'. An empty string doesn't
 * fall back to the contact, since `??` passes over null and undefined alone; the filter then drops
 * it.
 */
const reach = ({ contact, receiverName, receiverMobile }: ShipmentFragment) =>
  [receiverName ?? contact?.name, receiverMobile ?? contact?.mobile].filter(Boolean).join('  ');

const bill = ({ receivable }: ShipmentFragment) => {
  // Without a receivable the row is left out, because empty values aren't drawn.
  if (!receivable) return undefined;
  return `${figure(receivable, 'amount')}，剩余 ${figure(receivable, 'remainderAmount')}`;
};

/** As the lines below say it, also of goods that have come back since. */
const pickedFor = (lines: readonly ShipmentItemFragment[]) => totalOf(lines, 'allocatedQuantity');

/** To whom a shipment goes, from where, and how. */
export const ShipmentItemCard = withData([updateShipment, props<Props>()], function ShipmentItemCard(card) {
  const { shipment, lines, sight, isAuditing = false, updateShipment } = card;
  const { id, customer, colorTag, logisticsCompany, logisticsNumber, logisticsImages } = shipment;
  // An audit has no toggle, so what is set here stays unfolded for as long as the card is mounted.
  const [open, setOpen] = useState(isAuditing);
  // Says which field is being edited, and undefined means that no dialog is mounted. Clearing it
  // is what closes the dialog.
  const [editing, setEditing] = useState<Editable>();
  const { submit } = useSubmit({
    send: (text: string) => {
      // Just the edited field goes along with the id, so saving a note can't overwrite the rate. A
      // rate that converts to nothing becomes null, because an undefined value would vanish from
      // the JSON and leave the old rate standing.
      const input =
        editing === 'note'
          ? { note: text }
          : { meterWeightRate: floatNumberToFixedInSubmit(numberTyped(text)) ?? null };
      return updateShipment({ variables: { input: { id, ...input } } });
    },
    success: '更新成功',
    busy: '提交中...',
    doubt: false,
    leave: () => setEditing(undefined),
  });

  // The keys are the labels on screen, and their order is the order of the rows. For picked goods,
  // a shippedCount of 3 puts '3 匹' before the total, while 0 gives false, which the filter
  // removes.
  const main = {
    收货人: reach(shipment),
    收货地址: shipment.addressText,
    发货仓库: shipment.warehouse?.name,
    仓库注意事项: namesOf(shipment.warehouseAttentions),
    物流信息: [logisticsCompany?.name, logisticsNumber].filter(Boolean).join('  '),
    // Goods that are kept without rolls may leave without a count of them.
    已配: [shipment.shippedCount > 0 && `${shipment.shippedCount} 匹`, pickedFor(lines)]
      .filter(Boolean)
      .join('  '),
  };
  // Merged after `main` when unfolded, so these rows come last. A label used in both records would
  // replace the earlier value. The total is shown in the target currency's label if there is one,
  // otherwise in the shipment's own.
  const more = {
    产品数: lines.length,
    关联订单: shipment.order?.orderNumber,
    销售: shipment.sellers.map(({ name }) => name).join('、'),
    发货时间: formatTime(shipment.shippedAt),
    ...(sight?.pricePermission && {
      // With what was charged beside the goods.
      总金额: figure(
        { ...shipment, currencyUnitLabel: shipment.toCurrencyUnitLabel ?? shipment.currencyUnitLabel },
        'totalShippedPriceWithManualDecimalDeduction',
      ),
      应收: bill(shipment),
    }),
  };
  // Gives a read-only row for an audit and a row that opens the dialog otherwise.
  const editable = (name: Editable, label: string, empty: string) => {
    const value = shipment[name];
    // An audit shows no row at all for an empty value, as the invitation to fill it in would lead
    // nowhere.
    if (isAuditing) return value ? <FieldItem extra={String(value)}>{label}</FieldItem> : null;
    return (
      <EditableItem
        value={value}
        empty={empty}
        action={editors[name].title}
        onPress={sends('updateShipment', () => setEditing(name))}
      >
        {label}
      </EditableItem>
    );
  };

  // Receipts follow their own rule: an audit shows them when there are pictures, otherwise they
  // appear once the card is unfolded or the goods have left. There the id serves as key, so
  // another shipment gets a fresh photo field rather than the state of the last one.
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <CustomerLink
            id={customer?.id}
            name={customer?.name}
            connectors={customer?.connectors}
            isAuditing={isAuditing}
          >
            <ColouredTitle whole color={colorTag}>
              {shipment.customerName ?? '发往工厂'}
            </ColouredTitle>
          </CustomerLink>
          <Text style={styles.number}>出仓单号 {shipment.number}</Text>
          <Badges
            badges={[
              [typeToLabel(shipment.statusLabel), 'blue'],
              [typeToLabel(shipment.batchCategoryLabel), 'blue'],
              shipment.mergedAt && ['合并', 'orange'],
              shipment.free && ['免费', 'orange'],
            ]}
          />
          <Text style={styles.made}>
            {`${shipment.creator?.name ?? ''}  ${formatDate(shipment.createdAt, 'YYYY-MM-DD HH:mm')}`.trim()}
          </Text>
        </View>
        {shipment.images.length > 0 && (
          <ImageGallery images={shipment.images.map(({ url }) => url)} photoWidth={62} />
        )}
      </View>
      {Object.entries(open ? { ...main, ...more } : main).map(
        ([name, value]) =>
          !!value && (
            <FieldItem key={name} extra={value}>
              {name}
            </FieldItem>
          ),
      )}
      {editable('note', '备注', '添加备注')}
      {open && <CustomFieldValues large values={shipment.optionalInputs} />}
      {open && editable('meterWeightRate', '长重系数', '未设置')}
      {(isAuditing ? logisticsImages.length > 0 : open || hasLeft(shipment.status)) && (
        <View style={styles.receipt}>
          <Text style={styles.receiptTitle}>物流底单</Text>
          {isAuditing ? (
            <ImageGallery images={logisticsImages.map(({ url }) => url)} photoWidth={62} />
          ) : (
            <ReceiptPhotos
              key={id}
              attachableType="Shipment"
              attachableId={id}
              attribute="logistics_images"
              photos={logisticsImages}
              extraWidth={50}
            />
          )}
        </View>
      )}
      {!isAuditing && (
        <Touchable expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
          <Text style={styles.toggleText}>{open ? '收起' : '展开全部信息'}</Text>
          <Icon name={open ? 'up' : 'down'} size={14} color={Colors.primary} />
        </Touchable>
      )}
      {editing && (
        <TextDialog
          {...editors[editing]}
          initialText={String(shipment[editing] ?? '')}
          onSave={submit}
          onClose={() => setEditing(undefined)}
        />
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { margin: 10, paddingBottom: 0, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 6 },
  number: Texts.quiet,
  made: Texts.note,
  toggle: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  toggleText: Texts.link,
  receipt: {
    gap: 10,
    paddingTop: 12,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  receiptTitle: Texts.text,
});
