/*
 * Derives from a shipment's status the one step that leads it on and the menu entries that take it
 * back. The hook sets up the mutations and the shared action state, then returns a function that
 * builds the steps for a given shipment, so a page can call the hook before its data has arrived.
 * Finishing the picking and starting it again refetch first, since others may have changed the
 * shipment meanwhile.
 */
import { openEntries } from '@/Components/Menus/openEntries';
import type { RawClothsShipmentFragment } from '@/Data/generated/graphql';
import { type Data, useData } from '@/Data/withData';
import { differenceOf } from '@/Forms/records/differenceOf';
import { mustStand } from '@/Forms/records/mustStand';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { type FactoryShipmentStep, mayGo } from '@/Utilities/factorySteps';
import {
  backToPickingRawClothsShipment,
  deleteRawClothsShipment,
  revertDeliveredRawClothsShipment,
  updateRawClothsShipmentStatus,
} from '../changeQueries';
import type { fetchRawClothsShipment } from '../queries';

type Shipment = RawClothsShipmentFragment;

type Around = {
  query: Data<[typeof fetchRawClothsShipment]>['rawClothsShipment'];
  routeKey: string;
};

/** What has left the warehouse for a line, where that isn't what was asked for. */
const oddOf = (line: Shipment['items'][number]) =>
  differenceOf(
    line,
    '配货',
    line.batchQuantity ?? 0,
    line.quantity ? undefined : [line.shippedCount, line.batchCount || 1],
  );

/** What leads a shipment to a factory on from where it stands, and what takes it back. */
export function useFactoryShipmentSteps({ query, routeKey }: Around) {
  const change = useData(
    [
      updateRawClothsShipmentStatus,
      backToPickingRawClothsShipment,
      revertDeliveredRawClothsShipment,
      deleteRawClothsShipment,
    ],
    {},
  );
  const { step, acting } = useActions({ routeKey });
  const { voids } = useVoid({
    question: { title: '作废产品出仓单', message: '您确认要作废该产品出仓单吗', confirm: '确认作废' },
    rolls: { of: '产品出仓单', look: () => query.refetch() },
    by: change.deleteRawClothsShipment,
    send: (id, withBatchCloths) =>
      change.deleteRawClothsShipment({ variables: { input: { id, withBatchCloths } } }),
    success: '删除产品出仓单成功',
    leave: routeKey,
  });

  return (shipment: Shipment) => {
    const { id, status, items, warehouse } = shipment;
    // Binds the status and whether there is a warehouse, so the entries below differ just in the
    // step they ask about.
    const may = (step: FactoryShipmentStep) => mayGo(step, status, !!warehouse);

    const finishPicking = step(change.updateRawClothsShipmentStatus, {
      // A colleague may be picking other lines.
      question: async () => {
        // If the refetch brings no shipment, the list of differences is empty and the plain
        // question is asked.
        const { rawClothsShipment: now } = await query.refetch();
        const odd = now?.items.flatMap(oddOf) ?? [];
        // One line that is short is enough for the warning title. Differences of another kind
        // still add their text to the message, under the plain title.
        const isShort = odd.some((line) => line.isShort);
        const ask = isShort ? '确定配货吗？' : '确定要进行配货操作吗？';
        return {
          title: isShort ? '尚有产品未完成配货' : '请确认',
          message: [...odd.map(({ text }) => text), ask].join('\n'),
          confirm: '确定',
        };
      },
      input: { id, action: 'allocate_finish' },
      success: '配货完成',
    });
    const ship = step(change.updateRawClothsShipmentStatus, {
      question: { title: '已完成配货', message: '您确定要发货吗？', confirm: '确认发货' },
      input: { id, action: 'ship' },
      success: '发货成功',
    });
    const sign = opens('RawClothShipmentDetailShipShipment', { id });
    const pickAgain = step(change.backToPickingRawClothsShipment, {
      question: { title: '重新配货', message: '您确定要重新配货吗？', confirm: '重新配货' },
      // A send of its own replaces the usual input because the check has to come before the
      // mutation: it compares the status this page was built with against the shipment just read.
      send: async () => {
        const { rawClothsShipment: now } = await query.refetch();
        mustStand('产品出仓单', status, now);
        return change.backToPickingRawClothsShipment({ variables: { input: { id } } });
      },
      success: '重新配货成功',
    });
    const signAgain = step(change.revertDeliveredRawClothsShipment, {
      question: { title: '重新签收', message: '您确认要重新签收该产品出仓单吗？' },
      input: { id },
      success: '重新签收成功',
    });

    // For an empty list every gives true, so a shipment without lines passes here and
    // may('deliver') alone decides.
    const isSigned = items.every((line) => line.status === 'delivered');
    // The order counts: find takes the first entry whose flag is true, so an earlier step wins
    // over a later one.
    const next: [title: string, isNext: boolean, take: Press][] = [
      ['完成配货', may('allocate_finish'), finishPicking],
      ['确认发货', may('ship'), ship],
      ['确认收货', may('deliver') && isSigned, sign],
    ];
    const menu = openEntries([
      ['删除出仓单', true, voids(shipment)],
      ['重新配货', may('back'), pickAgain],
      ['重新签收', may('revert'), signAgain],
    ]);
    return {
      next: next.find(([, isNext]) => isNext),
      acting,
      menu,
    };
  };
}
