import { useCallback, useRef, useState } from 'react';
import { useChangedElsewhere } from '@/Data/connection/changes';
import { useAskUnsent } from '@/Forms/useAskUnsent';
import { navigate } from '@/Store/navigation';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { codeKinds } from './codeKinds';
import { scanSound } from './scanSound';
import { useCodes } from './useCodes';

type Collected = { code: string; unifieldLabelValue?: number | string | null };

type Options<Roll> = {
  /** Asks for the roll of a code, in a one-shot `ask`. */
  find: (code: string) => Promise<Roll | null | undefined>;
  /** Why a roll that was found can't be taken beside those that are; nothing when it can. */
  refuse?: (roll: Roll, rolls: readonly Roll[]) => string | false | undefined;
  /** Rolls that were there before: they can't be entered again, and aren't part of the list. */
  given?: readonly { code: string }[];
  /** What the user is told of a roll that is taken. */
  taken?: string;
  /** And of one that is on the list already. */
  known?: string;
};

const listed = Symbol('listed');

/**
 * Rolls gathered by scanning, for what is done to many at once. However fast they are scanned, each is there once, in
 * the order of the scans; what has failed stands below the scan field with its reason until it is taken away.
 *
 *   const { codes, rolls, remove } = useCollected({
 *     find: async (code) => (await findCloth.ask({ code })).batchCloth,
 *     refuse: (roll) => roll.stockStatus !== 'in_stock' && '只有在库状态的布匹可批量作废，请重试',
 *   });
 *   <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
 *
 * Await `codes.settled()` before `rolls` are sent: the last ones may still be looked up.
 */
export function useCollected<Roll extends Collected>({
  find,
  refuse,
  given = [],
  taken = '布匹录入成功',
  known = '布匹已录入',
}: Options<Roll>) {
  const [rolls, setRolls] = useState<readonly Roll[]>([]);
  const isListed = (code: string) => [...given, ...rolls].some((roll) => roll.code === code);

  const codes = useCodes(
    {
      cloth: {
        find: async (code) => (isListed(code) ? listed : find(code)),
        take(roll: Roll | typeof listed) {
          if (roll === listed || isListed(roll.code)) {
            scanSound.failure();
            return Toast.fail(known);
          }
          const refusal = refuse?.(roll, rolls);
          if (refusal) throw new Error(refusal);
          setRolls([...rolls, roll]);
          Toast.success(taken, { stays: true });
          scanSound.success({ quantity: roll.unifieldLabelValue, index: given.length + rolls.length + 1 });
        },
      },
    },
    // Phones send five requests to one server at a time.
    { ahead: 4 },
  );

  useAskUnsent(rolls.length > 0 && `已录入的 ${rolls.length} 匹布`, '重新录入');

  const remove = useCallback(
    (code: string) => setRolls((all) => all.filter((roll) => roll.code !== code)),
    [],
  );

  /**
   * Asks for all of them anew. Those that can't be taken any more go to the failures: a server that refuses one refuses
   * all, and among many nobody would find it. Which one that is, only the server may know, as of a roll that was merged; and it
   * names one at a time. `isSpent` tells which others have the same fault.
   */
  const sift = async (error: unknown, isSpent: (roll: Roll) => boolean = () => false) => {
    const told = getErrorMessage(error);
    const at = ({ code }: Roll) => told.indexOf(code);
    const [named] = rolls.filter((roll) => at(roll) >= 0).toSorted((one, other) => at(one) - at(other));
    const found = await Promise.all(rolls.map(({ code }) => find(code)));
    const fault = named && found[rolls.indexOf(named)];
    const isFaulty = (roll: Roll, now: Roll) => roll === named || (!!fault && isSpent(fault) && isSpent(now));
    for (const [index, roll] of rolls.entries()) {
      const now = found[index];
      const refusal = now
        ? refuse?.(now, []) || (named && isFaulty(roll, now) && told.replace(named.code, roll.code))
        : codeKinds.cloth.missing;
      if (!refusal) continue;
      remove(roll.code);
      codes.keepFailure(roll.code, refusal);
    }
  };

  const looked = useRef<{ code: string; dropped?: () => void }>(undefined);
  useChangedElsewhere(() => {
    if (!looked.current) return;
    remove(looked.current.code);
    looked.current.dropped?.();
    looked.current = undefined;
  });

  return {
    codes,
    rolls,
    /** Takes rolls that were chosen elsewhere. */
    add: (chosen: readonly Roll[]) =>
      setRolls((all) => [...all, ...chosen.filter(({ code }) => !all.some((roll) => roll.code === code))]),
    /**
     * Takes a roll off the list, such as one that has changed. It can be scanned again. It stays the same function: tiles that
     * get it needn't be drawn anew for each roll that is scanned beside them.
     */
    remove,
    clear: () => setRolls([]),
    sift,
    /**
     * Opens the page of a roll. It leaves the list when that was changed there, or is left by its arrow: so one that was
     * scanned by mistake is taken off. `dropped` takes it off other lists.
     */
    look: (code: string, product?: object, dropped?: () => void) => {
      looked.current = { code, dropped };
      navigate('BatchClothDetail', { code, product });
    },
  };
}
