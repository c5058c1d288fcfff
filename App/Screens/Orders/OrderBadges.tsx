import { StyleSheet, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import type { OrderStandingFragment } from '@/Data/generated/graphql';
import { getTextWithPrefix } from '@/Utilities/texts';

/** The status in which an order is made; there the step under way tells more. */
const inProduction = '生产';

/** Where an order stands, and what is pressing about it. */
export function OrderBadges({ order }: { order: OrderStandingFragment }) {
  const { status, currentProcedure, lastStatusHistory, urgent, overdue, receivableOverdue } = order;
  const completedStep = lastStatusHistory?.lastCompletedSubStatusHistory?.subStatus.name;
  return (
    <View style={styles.row}>
      <Badge backgroundColor="#E5F2FF" textStyle={[styles.text, { color: '#3592FF' }]}>
        {status.name === inProduction && currentProcedure
          ? currentProcedure.procedureType.name
          : status.name + getTextWithPrefix(completedStep)}
      </Badge>
      {urgent && (
        <Badge backgroundColor="#FFF0F0" textStyle={[styles.text, { color: '#ED0000' }]}>
          紧急
        </Badge>
      )}
      {overdue && (
        <Badge backgroundColor="#FFF7EB" textStyle={[styles.text, { color: '#FF7E00' }]}>
          {receivableOverdue ? '欠款延期' : '交货延期'}
        </Badge>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  text: { fontSize: 12 },
});
