/*
 * Draws the base information of one shipment: a card with its number, three badges, a link to the
 * customer and a list of labelled rows. The rows are first laid out as tuples, with `false` where
 * the status rules one out, then filtered and turned into InfoRow elements. Nothing is held or
 * sent here: the two edit presses come in as props and end up behind the edit button of their row.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { InfoRow } from '@/Components/Display/InfoRow';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import type { SpotOrderShipmentQuery } from '@/Data/generated/graphql';
import type { Press } from '@/Store/press';
import { ColorSet, Colors, Fonts, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { StatusLabelSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { getAddress } from '@/Utilities/texts';
import { CustomerLink } from '../Customers/CustomerLink';
import { showShippedAt } from './spotOrderQuantityRules';
import { showDueAtEdit } from './spotOrderShipmentDetailRules';

type Props = {
  /**
   * The query can answer with no shipment at all, so the caller has to deal with that case before
   * drawing this.
   */
  shipment: NonNullable<SpotOrderShipmentQuery['shipment']>;
  editDueAt: Press;
  editNote: Press;
};

/** To whom a shipment from the yard goes, and when. */
export function SpotOrderShipmentBaseInfo({ shipment, editDueAt, editNote }: Props) {
  const { status, customer, contact, sellers, createdAt } = shipment;
  // A `false` in place of a tuple drops the whole row, while a `false` in the third place drops
  // only the edit button: where showDueAtEdit(status) fails, the due date still shows but can't be
  // changed. The name is also the React key, so no two rows may share one.
  const rows: (false | [name: string, value?: string | null, edit?: false | Press])[] = [
    ['联系人', contact?.name],
    ['电话', contact?.mobile],
    ['联系地址', getAddress(shipment.address)],
    ['仓库', shipment.warehouse?.name],
    ['预计交期', formatDate(shipment.dueAt), showDueAtEdit(status) && editDueAt],
    showShippedAt(status) && ['实际交期', formatDate(shipment.shippedAt)],
    ['备注', shipment.note, editNote],
  ];
  // InfoRow gets its index after the filter, so the indexes have no gaps: the note is row 6 with
  // the actual delivery date shown and row 5 without it. An empty value becomes '-' through `||`,
  // which catches an empty string as well as null.
  return (
    <ScrollView>
      <Card style={styles.card}>
        <Text style={styles.number}>出仓单号：{shipment.number || '-'}</Text>
        <Badges
          badges={[
            [StatusLabelSpotOrderShipment[status] ?? '-', status === 'discard' ? 'red' : 'blue'],
            [sellers[0]?.name || '-'],
            [formatDate(createdAt, 'YYYY-MM-DD HH:mm:ss') || '-'],
          ]}
        />
        <CustomerLink id={customer?.id} name={customer?.name} connectors={[]}>
          <View style={styles.customer}>
            <Icon name="user" size={18} color={Colors.primary} />
            <Text style={styles.customerName}>客户 {customer?.name}</Text>
            <Icon name="forward" size={14} color="#A2A6AB" />
          </View>
        </CustomerLink>
        {rows
          .filter((row) => !!row)
          .map(([name, value, edit], index) => (
            <InfoRow
              key={name}
              index={index}
              extra={
                <View style={styles.value}>
                  <Text style={styles.text}>{value || '-'}</Text>
                  {edit && <IconButton name="edit" size={16} label={`编辑${name}`} onPress={edit} />}
                </View>
              }
            >
              {name}
            </InfoRow>
          ))}
      </Card>
    </ScrollView>
  );
}

/**
 * `customerName` takes the free width and so pushes the forward icon to the right edge. `text` may
 * shrink, which lets a long address wrap and leaves room for an edit button beside it.
 */
const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  number: { marginBottom: 12, fontSize: Fonts.size.medium, fontWeight: '500', color: Shades.ink },
  customer: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 16,
    marginBottom: 6,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: Shades.faintBlue,
  },
  customerName: { flex: 1, fontSize: Fonts.size.regular, fontWeight: 'bold', color: ColorSet.title },
  value: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 12 },
  text: {
    flexShrink: 1,
    fontSize: Fonts.size.small,
    lineHeight: 20,
    textAlign: 'right',
    color: Shades.ink,
  },
});
