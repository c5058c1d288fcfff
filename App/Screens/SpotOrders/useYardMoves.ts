import { untilAnswered } from '@/Data/connection/untilAnswered';
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import type { StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { isPickedForGood } from './spotOrderShipmentDetailRules';
import {
  allocateSpotOrderShipment,
  cancelAllocShipmentFromCustomerDemandOrder,
  fetchRollsOnSpotOrder,
} from './spotOrderShipmentQueries';
import { isPicked } from './yardRolls';

/**
 * Rolls are picked for a shipment and taken off it again, each once, however the connection fares. `refresh` reads it anew,
 * where its screen doesn't do so by itself.
 */
export function useYardMoves(
  shipmentId: string,
  status: StatusSpotOrderShipment | undefined,
  refresh?: () => unknown,
) {
  const data = useData(
    [allocateSpotOrderShipment, cancelAllocShipmentFromCustomerDemandOrder, fetchRollsOnSpotOrder],
    {},
  );

  /** The roll, if it is picked for this shipment at this moment. */
  async function picked(code: string) {
    const { shipment } = await data.rollsOnSpotOrder.ask({ id: shipmentId });
    return shipment?.items
      .flatMap((line) => [...line.holdBatchClothsFromDemandOrder, ...line.allocatedWithoutDemand])
      .find((roll) => roll.code === code && isPicked(roll));
  }

  async function pick(batchClothCode: string) {
    const input = { shipmentItems: [{ batchClothCode, shipmentId }] };
    const isMade = { batchClothsAllocateShipmentFromCustomerDemandOrder: { batchCloths: [] } };
    const answer = await surely(data.allocateSpotOrderShipment, { input }, async () =>
      (await picked(batchClothCode)) ? isMade : undefined,
    );
    return answer.batchClothsAllocateShipmentFromCustomerDemandOrder.batchCloths[0];
  }

  const remove = (code: string) => takeOff(code).finally(() => void refresh?.());

  async function takeOff(code: string) {
    // The server would take it off any other shipment as well.
    if (!(await untilAnswered(() => picked(code)))) {
      // A colleague may have taken it off, or led the shipment on.
      events.emit('changed');
      throw new Error('该布匹不在此出仓单');
    }
    const input = { batchClothCodes: [code] };
    return surely(
      data.cancelAllocShipmentFromCustomerDemandOrder,
      { input },
      async () => !(await picked(code)),
    );
  }

  const { submit } = useSubmit({
    check: () => {
      const warning = isPickedForGood(status) ? '配货已完成，删除后不能再加入此出仓单。\n' : '';
      return dialog.confirm({ title: '提醒', message: `${warning}是否要删除布匹？`, confirm: '确定' });
    },
    send: remove,
    success: '布匹删除成功',
    busy: '提交中...',
    doubt: false,
  });
  return {
    // What others have done meanwhile is the likeliest reason for a refusal.
    pick: (code: string) =>
      pick(code).catch((error) => {
        void refresh?.();
        throw error;
      }),
    remove,
    /** Asks first, and tells how it went. */
    removeTouched: (code: string) => void submit(code),
  };
}
