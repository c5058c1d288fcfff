/*
 * Picks the one footer that fits a shipment: picking, deciding on an approval, or sending it off.
 * The rules are tried in that order and the first that holds wins; if none does, nothing is drawn.
 * The component changes nothing itself and reports each press to its parent through the callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { SpotOrderShipmentQuery } from '@/Data/generated/graphql';
import type { SpotOrderStep } from '@/Utilities/shipmentSteps';
import type { SpotOrderPermission } from './spotOrderQuantityRules';
import {
  showApproveShip,
  showAuditing,
  showConfirmShip,
  showPickBatchCloths,
} from './spotOrderShipmentDetailRules';

type Props = {
  shipment: NonNullable<SpotOrderShipmentQuery['shipment']>;
  permissions: SpotOrderPermission;
  /** A step is under way. */
  acting: boolean;
  /**
   * `acting` marks the buttons of this callback as busy. Those of `onPick` and `onDecide` don't
   * take it into account.
   */
  onStep: (step: SpotOrderStep) => void;
  onPick: () => void;
  onDecide: (approve: boolean) => void;
};

/** What leads a shipment on from where it stands, for those who may. */
export function SpotOrderSteps({ shipment, permissions, acting, onStep, onPick, onDecide }: Props) {
  const { status, shipAuditing, allocatedBatchCount: picked, expectedBatchCount: expected } = shipment;
  if (showPickBatchCloths(status, permissions)) {
    return (
      <ScreenFooter>
        {/* The counts need more room than a half. */}
        <View style={styles.picking}>
          <Button
            title={`配货完成(${picked}匹/${expected}匹)`}
            look="ghost"
            busy={acting}
            onPress={() => onStep('alloc_completed')}
            style={styles.finish}
          />
          <Button title="配货" icon="scan" onPress={onPick} style={styles.pick} />
        </View>
      </ScreenFooter>
    );
  }
  // This rule looks at the status and the approval and is given no permissions, unlike the others
  // here.
  if (showAuditing(status, shipAuditing)) {
    return (
      <ScreenFooter>
        <Button title="审核拒绝" look="ghost" onPress={() => onDecide(false)} />
        <Button title="审核通过" onPress={() => onDecide(true)} />
      </ScreenFooter>
    );
  }
  // One flag chooses both the title and the step, so the two can't drift apart. If approving and
  // confirming are both allowed, approving wins and `confirmed` is sent; with only confirming
  // allowed it is `ship`.
  const agrees = showApproveShip(status, permissions);
  if (!agrees && !showConfirmShip(status, permissions)) return null;
  return (
    <ScreenFooter>
      <Button
        title={agrees ? '同意发货' : '确认发货'}
        busy={acting}
        onPress={() => onStep(agrees ? 'confirmed' : 'ship')}
      />
    </ScreenFooter>
  );
}

const styles = StyleSheet.create({
  picking: { flexDirection: 'row', gap: 10 },
  finish: { flex: 1 },
  pick: { paddingHorizontal: 16 },
});
