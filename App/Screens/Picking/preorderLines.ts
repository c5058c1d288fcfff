/*
 * Holds rolls for a line of a preorder, lets them go again, or cuts one. preorderLines joins these
 * moves to the query that reads the line and to the words shown. Both pick and putBack lean on
 * held, which asks the server whether the roll is on the line.
 */
import type { HeldForPreorderItemQuery } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { releaseBatchClothStock } from '@/Screens/BatchCloths/changeQueries';
import { allocBatchClothToPreorder, divideAndHoldingBatchCloth } from '@/Screens/Preorders/queries';
import type { Moves, PickingKind, Target } from './pickingKinds';
import { fetchHeldRoll, fetchPreorderItemBatchCloths } from './queries';

/** What rolls are held for: the line of the order behind the preorder, else the preorder's own. */
type Holder = { holdType: 'OrderItem' | 'PreorderItem'; holdId: string };

/** Rolls stay in stock, where they are held for the line. */
function useHolds(holder: Holder): Moves {
  const data = useData(
    [allocBatchClothToPreorder, divideAndHoldingBatchCloth, releaseBatchClothStock, fetchHeldRoll],
    {},
  );
  const held = async ({ code, lineId }: Target) =>
    (await data.heldRoll.ask({ code, preorderItemId: lineId })).batchCloths.nodes[0];

  return {
    async pick(target) {
      const input = { preorderItemId: target.lineId, batchClothsInfo: [{ batchClothCode: target.code }] };
      // The fallback wraps the held roll in the shape of the mutation's own answer, so the code
      // below reads both alike; a roll that isn't held gives undefined.
      const answer = await surely(data.allocBatchClothToPreorder, { input }, async () => {
        const roll = await held(target);
        return roll && { allocBatchClothToPreorder: { batchCloths: [roll] } };
      });
      const [roll] = answer.allocBatchClothToPreorder.batchCloths;
      if (!roll) throw new Error('服务器没有返回布匹，请先确认是否已经预占');
      return { roll };
    },
    // The release names the holder, which may be an order line, and the roll by id, so target.id
    // must be set; the check still asks by the preorder line.
    putBack: (target) =>
      surely(
        data.releaseBatchClothStock,
        { input: { ...holder, batchClothIds: [target.id!] } },
        async () => !(await held(target)),
      ),
    cut([roll], { lineId, divide, quantityUnit }) {
      const input = { preorderItemId: lineId, id: roll!.id, divide, quantityUnit };
      return data.divideAndHoldingBatchCloth({ variables: { input } });
    },
  };
}

type PreorderLine = NonNullable<HeldForPreorderItemQuery['document']>['items'][number];

export const preorderLines = (holder: Holder): PickingKind<PreorderLine> => ({
  read: fetchPreorderItemBatchCloths,
  // A hook, so it is wrapped to run when useMoves is called, not when the kind is built.
  useMoves: () => useHolds(holder),
  spoken: 'unifieldLabelValue',
  newestFirst: true,
  picked: '预占成功',
  putBack: '取消配货成功',
});
