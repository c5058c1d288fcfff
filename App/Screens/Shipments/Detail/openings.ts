import type { ShipmentStatus } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';
import { Toast } from '@/Utilities/Toast';
import { notTogether } from '../../Picking/linesToPick';
import type { OpenShipment } from './shownShipment';

/** Asks whether a shipment that stands there may leave. */
export function mayLeave(status: ShipmentStatus, warning = '') {
  const isReady = status === 'ready_to_ship';
  return dialog.confirm({
    title: isReady ? '已完成配货' : '尚未完成配货',
    message: `${warning}${isReady ? '您确定要发货吗？' : '确定发货吗？'}`,
    confirm: '确认发货',
  });
}

/** Opens the screen that picks for all lines at once. */
export function openBatchPicking({ shipment, items }: OpenShipment) {
  const refusal = notTogether(items.filter(({ status }) => status === 'picking'));
  if (refusal) Toast.fail(refusal, '抱歉该出仓单不能进行批量配货！');
  else navigate('BatchPickingStorageForShipment', { data: { id: shipment.id } });
}
