/*
 * Collects scanned codes as a list of rolls and voids them together once the user has confirmed.
 * useCollected looks each code up and keeps the list; useSubmit runs the check with its question,
 * then the sending. Before the request, and after one that failed, the server is asked which rolls
 * are left, so those already gone leave the list instead of failing the rest.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { type ScannedRoll, ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import { NoAnswer } from '@/Data/RequestError';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import ScanScreenStyles from '@/Scanning/Codes/ScanScreenStyles';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { heldAmong } from '@/Utilities/heldAmong';
import { noop } from '@/Utilities/noop';
import { useNewest } from '@/Utilities/useNewest';
import { batchDeleteBatchCloth2 } from '../changeQueries';
import { fetchRollsLeft, findPickingCloth } from '../queries';

/** A line of which rolls were scanned already. */
export type LineToVoid = {
  batchCloths?: readonly ScannedRoll[];
  returnShipperBatchCloths?: readonly ScannedRoll[];
};

/** Voids rolls whose codes are scanned one after another. */
export const BulkVoidBatchCloths = withData(
  [findPickingCloth, fetchRollsLeft, batchDeleteBatchCloth2],
  function BulkVoidBatchCloths({ findCloth, rollsLeft, batchDeleteBatchCloth2, route }) {
    const { product, from } = paramsOf<'BulkVoidBatchCloths'>(route);
    // These rolls are shown and kept from being collected again, but they are never sent: the
    // request is built from the scanned ones.
    const [alreadyOutStorage, setAlreadyOutStorage] = useState<readonly ScannedRoll[]>(
      product?.batchCloths ?? product?.returnShipperBatchCloths ?? [],
    );
    const {
      codes,
      rolls: currentCloths,
      remove,
      look,
    } = useCollected({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      // Gives false when the roll may be taken, otherwise the reason. A shipped roll is refused,
      // unless the screen was opened from picking.
      refuse: ({ stockStatus }) =>
        from !== 'picking' && stockStatus !== 'in_stock' && '只有在库状态的布匹可批量作废，请重试',
      given: alreadyOutStorage,
    });

    // The last codes may still be looked up when the button is pressed.
    const rollsNow = useNewest(() => currentCloths);

    /** Takes those off the list that are voided already, by a colleague or by a request that had no answer. */
    const takeVoidedOff = async (rolls: readonly { id: string; code: string }[]) => {
      // The answer holds the ids that still exist. If one of five rolls is missing from it, that
      // one goes off the list and the other four are returned.
      const { ids } = (await untilAnswered(() => rollsLeft.ask({ ids: rolls.map(({ id }) => id) })))
        .batchClothsMeta;
      const left = new Set(ids);
      for (const { id, code } of rolls) if (!left.has(id)) remove(code);
      return rolls.filter(({ id }) => left.has(id));
    };
    /** The server refuses all for one that is picked: among hundreds nobody would find it. */
    const takePickedOff = async (rolls: readonly { id: string; code: string }[]) => {
      // The reverse of takeVoidedOff: with allocating, the ids in the answer are the ones to take
      // off.
      const { batchClothsMeta } = await rollsLeft.ask({ ids: rolls.map(({ id }) => id), allocating: true });
      const picked = new Set(batchClothsMeta.ids);
      for (const { id, code } of rolls) {
        if (!picked.has(id)) continue;
        remove(code);
        // Keeps the code on the screen with its reason, though the roll has left the list.
        codes.keepFailure(code, '布匹已配货，不能作废');
      }
    };

    const { submit, submitting } = useSubmit({
      check: async () => {
        // Without this wait the question could name fewer rolls than were scanned. The count is
        // read afterwards, through rollsNow, as the list may have grown since the press.
        await codes.settled();
        const count = rollsNow().length;
        if (!count) return '尚未录入布匹';
        return {
          title: '作废布匹',
          message: `${heldAmong(rollsNow())}确定作废这 ${count} 匹布吗？作废后不能恢复。`,
          confirm: '确认作废',
          danger: true,
        };
      },
      send: async () => {
        const rolls = rollsNow();
        const left = await takeVoidedOff(rolls);
        const batchClothCodes = left.map(({ code }) => code);
        // When colleagues have voided all of them already, there is nothing to send and the submit
        // counts as done.
        if (left.length > 0) {
          await batchDeleteBatchCloth2({
            variables: { input: { batchCloths: [{ batchClothCodes }] } },
            // Decides after a lost answer whether the request was carried out: it was if none of
            // its rolls is left.
            find: async () => (await takeVoidedOff(left)).length === 0,
          }).catch(async (error) => {
            // Without an answer nothing was refused, so there is no roll to look for.
            if (error instanceof NoAnswer) throw error;
            // Networks send a request again by themselves: the second finds none of the rolls.
            const refused = await takeVoidedOff(left).catch(() => left);
            // None left means the rolls are voided, whoever did it, and the error is dropped. If
            // this look fails, the rolls count as still there and the error goes on.
            if (refused.length === 0) return;
            // A failure of this look is swallowed, so that the user hears the server's refusal and
            // not a second error.
            if (from !== 'picking') await takePickedOff(refused).catch(noop);
            throw error;
          });
        }
        // Includes rolls that were found voided before the request, since they are dealt with as
        // well.
        return rolls.map(({ code }) => code);
      },
      success: '批量作废布匹成功！',
      leave: route.key,
    });

    // ScannedRolls needs the same function at each rendering, or it draws its tiles anew. The
    // callback covers the given rolls, which are kept in this component's state and not by
    // useCollected.
    const open = useNewest((code: string) =>
      look(code, product, () => setAlreadyOutStorage((all) => all.filter((roll) => roll.code !== code))),
    );

    return (
      <View style={ScanScreenStyles.container}>
        <ScanNavBar codes={codes} title="作废布匹" />
        <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
        <View style={{ flex: 1 }}>
          <ScannedRolls
            given={alreadyOutStorage}
            scanned={currentCloths}
            hint="请扫描要作废的布匹"
            onOpen={open}
          />
        </View>
        {currentCloths.length > 0 && (
          <ScreenFooter count={`将作废 ${currentCloths.length} 匹`}>
            <Button
              title="确认作废布匹"
              busyTitle="作废中..."
              busy={submitting}
              onPress={sends('batchDeleteBatchCloth2', () => submit())}
            />
          </ScreenFooter>
        )}
      </View>
    );
  },
);
