/*
 * Sends rolls back to a supplier one scan at a time, and takes them off the refund line again.
 * pick looks the roll up, refuses it if it is unknown, already on the line or of another variant,
 * and then sends it. isSent serves both as that duplicate test and as the check handed to surely
 * in either direction.
 */
import type { SentBackForPurchaseRefundItemQuery } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { codeKinds } from '@/Scanning/Codes/codeKinds';
import { batchCancelReturnFromPurchaseRefund, returnBatchClothToShipper } from '@/Screens/Refunds/queries';
import type { Moves, PickingKind, Target } from './pickingKinds';
import { fetchPurchaseRefundItemBatchCloths, fetchRollSentBack, fetchRollToReturn } from './queries';
import { mismatch } from './returnedGoods';

type Variant = Parameters<typeof mismatch>[0];

/** Rolls leave the warehouse for their supplier. */
function useSendingBack(wanted: Variant): Moves {
  const data = useData(
    [returnBatchClothToShipper, batchCancelReturnFromPurchaseRefund, fetchRollToReturn, fetchRollSentBack],
    {},
  );
  const isSent = async ({ code, lineId }: Target) =>
    (await data.rollSentBack.ask({ code, purchaseRefundItemId: lineId })).batchCloths.nodes.length > 0;

  return {
    async pick(target) {
      const { code, lineId: refundItemId } = target;
      const { batchCloth: roll } = await data.rollToReturn.ask({ code });
      if (!roll) throw new Error(codeKinds.cloth.missing);
      // This comes before the mutation because isSent is also the proof of success below: a roll
      // already on the line would look as if this call had sent it.
      if (await isSent(target)) throw new Error('布匹已录入');
      const refusal = mismatch(wanted, roll.productVariant);
      if (refusal) throw new Error(refusal);
      const input = { refundItemId, items: [{ batchClothCode: code }] };
      await surely(data.returnBatchClothToShipper, { input }, () => isSent(target));
      // The figures come from the lookup made before the sending; the mutation's answer isn't
      // read.
      const { id, unifieldLabelValue, unifieldLabelUnitLabel } = roll;
      return { roll: { id, code, unifieldLabelValue, unifieldLabelUnitLabel } };
    },
    // Takes the roll off by its code, so unlike the preorder's putBack it needs no target.id. The
    // check holds once isSent has turned false.
    putBack: (target) => {
      const batchCloths = [{ purchaseRefundItemId: target.lineId, batchClothCodes: [target.code] }];
      return surely(
        data.batchCancelReturnFromPurchaseRefund,
        { input: { batchCloths } },
        async () => !(await isSent(target)),
      );
    },
  };
}

type Line = NonNullable<SentBackForPurchaseRefundItemQuery['document']>['items'][number];

/** Each roll goes back as soon as it is scanned. */
export const purchaseRefundLines = (wanted: Variant): PickingKind<Line> => ({
  read: fetchPurchaseRefundItemBatchCloths,
  useMoves: () => useSendingBack(wanted),
  spoken: 'unifieldLabelValue',
  newestFirst: true,
  picked: '退货成功！',
  putBack: '取消退货成功',
});
