import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import type { ShipmentAction } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { type Action, useActions } from '@/Forms/useActions';
import { hasScreen } from '@/Store/navigation';
import { Colors, Metrics } from '@/Theme/Themes';
import { fetchProductVariantStock } from '../../Products/variantQueries';
import { updateShipmentStatus } from '../changeQueries';
import { shortfallWarning, zeroPriceWarning } from '../lineWarnings';
import { openBatchPicking, openShipping } from './openings';
import { ShipmentDocuments } from './ShipmentDocuments';
import type { OpenShipment } from './shownShipment';

type Step = { title: string; question: Action['question']; success: string; ghost?: boolean };

/** The way of a shipment: what leads on from where it stands. */
export function ShipmentSteps(open: OpenShipment) {
  const { shipment, items, sight, routeKey, refresh, refetchCaller } = open;
  const { bottom } = useSafeAreaInsets();
  const data = useData([updateShipmentStatus, fetchProductVariantStock], {});
  const { act, acting } = useActions({ routeKey, refresh, refetchCaller });

  const asked = { title: '请确认', confirm: '确定' };
  const steps: Partial<Record<ShipmentAction, Step>> = {
    refuse: {
      title: '拒绝审核',
      question: { ...asked, message: '确定拒绝审核吗？' },
      success: '拒绝审核成功',
      ghost: true,
    },
    approve: { title: '通过审核', question: { ...asked, message: '确定通过审核吗？' }, success: '审核通过' },
    allocate_finish: {
      title: '完成配货',
      question: async () => ({
        title: '确认操作',
        confirm: '确定',
        message: `${await shortfallWarning(items, data.productVariant.ask)}确认继续完成配货吗？`,
      }),
      success: '配货完成',
    },
    approve_ship: {
      title: '同意发货',
      question: { ...asked, message: `${zeroPriceWarning(items)}确定同意发货吗？` },
      success: '同意发货成功',
    },
    receive: { title: '确认收货', question: { ...asked, message: '确认收货吗？' }, success: '确认收货成功' },
  };
  const button = (action: ShipmentAction) => {
    const { title, ghost, ...step } = steps[action]!;
    return (
      <Button
        title={title}
        look={ghost ? 'ghost' : 'primary'}
        disabled={!sight.may(action)}
        busy={acting && !ghost}
        onPress={() =>
          act({
            ...step,
            send: () => data.updateShipmentStatus({ variables: { input: { id: shipment.id, action } } }),
          })
        }
        style={styles.button}
      />
    );
  };
  const documents = hasScreen('DefaultYardDocument') && (
    <ShipmentDocuments shipment={shipment} seesBill={sight.seesBill} />
  );

  const bars = {
    pending: (
      <>
        {button('refuse')}
        {button('approve')}
      </>
    ),
    picking: (
      <>
        {hasScreen('BatchPickingStorageForShipment') && (
          <Button
            title="批量配货"
            look="ghost"
            onPress={() => openBatchPicking(open)}
            style={styles.button}
          />
        )}
        {button('allocate_finish')}
      </>
    ),
    allocate_finished: (
      <>
        {documents}
        {button('approve_ship')}
      </>
    ),
    ready_to_ship: (
      <>
        {documents}
        <Button
          title="确认发货"
          disabled={!sight.may('ship')}
          onPress={() => openShipping(open)}
          style={styles.button}
        />
      </>
    ),
    shipped: (
      <>
        {documents}
        {button('receive')}
      </>
    ),
    delivered: documents,
    rejected: null,
  };
  const bar = bars[shipment.status];
  return bar && <View style={[styles.bar, { paddingBottom: 10 + bottom }]}>{bar}</View>;
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flex: 1 },
});
