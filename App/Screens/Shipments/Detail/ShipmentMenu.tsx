/*
 * Builds the popover menu of a shipment. Each action is prepared first, as a confirmed step, a
 * navigation or a void, and the table at the end pairs it with a label and the condition for
 * offering it. Conditions mix the status on screen with what `sight` permits. Shipping at once and
 * picking anew read the status again just before sending, since the one on screen may be outdated.
 */
import { openEntries } from '@/Components/Menus/openEntries';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { isForbidden } from '@/Data/permits';
import { receivableItemPermission } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import { mustStand } from '@/Forms/records/mustStand';
import { useActions } from '@/Forms/records/useActions';
import { useRounding } from '@/Forms/records/useRounding';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { type ShipmentStep, shipmentSteps } from '@/Utilities/shipmentSteps';
import {
  backToPickingShipment,
  cancelMergeShipment,
  createShipmentInternDeduction,
  deleteShipment,
  directShipShipment,
} from '../changeQueries';
import { fetchShipmentStatus } from '../shipmentQueries';
import { infoToChange } from './infoToChange';
import type { OpenShipment } from './shownShipment';
import { useAddProducts } from './useAddProducts';
import { useLeaving } from './useLeaving';

/** What can be done with a shipment beside leading it on. */
export function ShipmentMenu(open: OpenShipment) {
  const { shipment, sight, rollsNow, routeKey } = open;
  const { id, status, customer, receivable } = shipment;
  const change = useData(
    [
      backToPickingShipment,
      cancelMergeShipment,
      createShipmentInternDeduction,
      deleteShipment,
      directShipShipment,
      fetchShipmentStatus,
      receivableItemPermission,
    ],
    {},
  );
  const record = `出仓单 ${shipment.number}`;
  // Both helpers share the route key, the record's name and the way to look up what is shown now,
  // so the actions below needn't repeat them.
  const { act, step } = useActions({
    routeKey,
    record,
    shown: open.shownNow,
  });
  // Its `menu` has to be rendered beside the popover, as is done at the end.
  const rounding = useRounding({
    document: '出仓单',
    act,
    send: (deductionType) =>
      change.createShipmentInternDeduction({ variables: { input: { id, deductionType } } }),
  });
  const addProducts = useAddProducts(open);
  const leaving = useLeaving(open);
  const { voids } = useVoid({
    record,
    question: { title: '作废出仓单', message: '您确认要作废该出仓单吗', confirm: '确认作废' },
    rolls: { of: '出仓单', look: rollsNow },
    shown: open.shownNow,
    by: change.deleteShipment,
    send: (_, withBatchCloths) => change.deleteShipment({ variables: { input: { id, withBatchCloths } } }),
    success: '删除出仓单成功！',
    leave: routeKey,
    blocked: { destroyingType: 'Shipment', key: routeKey },
  });

  // Needs both the right status and the permission. The cast lets `includes` take any status,
  // which the narrow literal type of `from` would refuse.
  const can = (step: ShipmentStep) =>
    (shipmentSteps[step].from as readonly string[]).includes(status) && sight.may(step);
  const isOpen = status === 'pending' || status === 'picking';
  // Still in the house: the two open statuses, plus picked and ready to ship. A merge can be
  // undone up to here.
  const isHere = isOpen || status === 'allocate_finished' || status === 'ready_to_ship';

  /** A colleague may have sent it back to be picked anew, or it has left. */
  const asShown = async () => {
    const { shipment: now } = await change.shipmentStatus.ask({ id });
    // Compares the status on screen with the one just read. It runs ahead of the mutation, so if
    // it throws, nothing is sent.
    mustStand('出仓单', status, now);
  };
  const ship = step(change.directShipShipment, {
    // Asked when the step is taken, so that the warning put before the question is worked out at
    // that moment.
    question: async () => ({
      title: '一键发货',
      message: `${await leaving.warning()}您确认要将该出仓单一键发货吗？`,
    }),
    send: async () => {
      // Checked here rather than before the question, because time passes while the dialog waits
      // for an answer.
      await asShown();
      return change.directShipShipment({ variables: { input: { id } } });
    },
    success: '出仓单一键发货成功！',
  });
  const pickAgain = step(change.backToPickingShipment, {
    question: { title: '重新配货', message: '您确认要将该出仓单重新配货吗？' },
    send: async () => {
      await asShown();
      return change.backToPickingShipment({ variables: { input: { id } } });
    },
    success: '出仓单重新配货成功！',
  });
  // Takes a ready `input` instead of a `send`, and does no status check of its own.
  const split = step(change.cancelMergeShipment, {
    question: { title: '取消合并', message: '您确认要将该出仓单取消合并吗？' },
    input: { shipmentId: id },
    success: '取消合并出仓单成功！',
    leaves: true,
  });
  const edit = opens('UpdateShipmentInfo', () => ({
    data: infoToChange(shipment),
    customerId: customer?.id,
  }));
  // The `!` rests on the menu entry, which is offered only when there is a receivable. Being a
  // function, it isn't evaluated for shipments without one.
  const receipt = opens('CreateReceivableItem', () => ({
    receivableId: receivable!.id,
    customerId: customer?.id,
    customerName: customer?.name,
  }));
  const charge = opens('CreateReceivable', {
    customerId: customer?.id ?? '',
    customerName: customer?.name ?? '',
    receivableTitleType: 'new',
    shipment,
  });

  // Each row holds a label, a condition and a handler. Direct shipping is left out at
  // ready_to_ship, where the footer's own button opens the same form; shipping at once stays.
  // Voiding has no condition in this table.
  const entries = openEntries([
    ['添加产品', isOpen, addProducts],
    ['自动配货', status === 'picking', opens('ShipmentPackagePicking', { data: { shipmentId: id } })],
    ['编辑出仓单', status !== 'rejected', edit],
    ['直接发货', can('ship') && status !== 'ready_to_ship', sends('shipShipment', leaving.openShipping)],
    ['一键发货', can('ship'), ship],
    ['重新配货', can('back'), pickAgain],
    ['取消合并', shipment.mergedAt && isHere, split],
    [
      '金额调整',
      sight.pricePermission && status !== 'rejected',
      sends('createShipmentInternDeduction', rounding.askHow),
    ],
    [
      '新建回款',
      receivable && sight.mayBill && !isForbidden(change.receivableItemPermission, 'create'),
      receipt,
    ],
    ['新建应收', sight.mayBill, charge],
    ['作废出仓单', true, voids(id)],
  ]);
  return (
    <>
      <PopoverMenu data={entries} />
      {rounding.menu}
    </>
  );
}
