/*
 * Draws one shipment as a card that opens its detail screen when pressed. The dates shown depend
 * on the status alone, the quantities on the status together with the viewer's permissions, and
 * all of these choices are left to the shared rule functions. The card keeps no state and formats
 * only what the fragment brings.
 */
import { StyleSheet, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { SpotOrderShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { QuantityFact } from './QuantityFact';
import { QuantityPairRow } from './QuantityPairRow';
import {
  type SpotOrderPermission,
  showDueAt,
  showHadPick,
  showRemainPick,
  showShippedAt,
  showShouldPick,
} from './spotOrderQuantityRules';

type Props = {
  data: SpotOrderShipmentCardFragment;
  /**
   * Handed in by the list, which passes the same permissions to all its cards.
   */
  permissions: SpotOrderPermission;
};

/** A shipment from the yard, among others. */
export function SpotOrderShipmentCard({ data, permissions }: Props) {
  const { id, number, status, sellers, createdAt } = data;
  // Badges, rows and quantities are written as `condition && value`, so a `false` stands for an
  // entry that is left out. A permitted entry without a value still appears, as '-'. `sellers` may
  // be empty, hence the `?.` after its first element.
  return (
    <RecordCard
      record={data}
      title={`出仓单号：${number || '-'}`}
      badges={[data.discardByReject && ['审核不通过', 'red']]}
      rows={[
        showDueAt(status) && ['预计交期：', formatDate(data.dueAt) || '-'],
        showShippedAt(status) && ['实际交期：', formatDate(data.shippedAt) || '-'],
      ]}
      onPress={() => navigate('SpotOrderShipmentDetail', { shipmentId: id })}
    >
      <View style={styles.quantities}>
        <QuantityPairRow
          split="  |  "
          firstText={
            showShouldPick(status, permissions) && (
              <QuantityFact name="应配">{data.totalDemandQuantityWithUnit || '-'}</QuantityFact>
            )
          }
          secondText={
            showHadPick(status, permissions) && (
              <QuantityFact name="已配">{data.totalAllocatedQuantityWithUnit || '-'}</QuantityFact>
            )
          }
        />
        {showRemainPick(status, permissions) && (
          <QuantityFact name="待配">{data.totalPendingQuantityWithUnit || '-'}</QuantityFact>
        )}
      </View>
      <Badges badges={[[sellers[0]?.name || '-'], [formatDate(createdAt, 'YYYY-MM-DD HH:mm:ss') || '-']]} />
    </RecordCard>
  );
}

const styles = StyleSheet.create({ quantities: { gap: 4, marginBottom: 10 } });
