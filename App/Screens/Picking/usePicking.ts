import { useRef, useState } from 'react';
import { useChangedElsewhere, useStill } from '@/Data/connection/changes';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { tellFailure } from '@/Data/refusals';
import { useData } from '@/Data/withData';
import { scanSound } from '@/Scanning/Codes/scanSound';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { useStayForCodes } from '@/Scanning/Codes/useStayForCodes';
import { dialog } from '@/Utilities/dialog';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { showWork } from '@/Utilities/working';
import type { Cut, MovedRoll, PickingKind, Target } from './pickingKinds';
import { usePickedPage } from './usePickedPage';

export type PickingLine = {
  id: string;
  /** Where it can only be read with its document. */
  documentId?: string;
  /** Rolls on it when the screen opened. */
  batchCount?: number | null;
  productVariant?: { id: string } | null;
};

/** A roll on the screen, bound to the line under which it was drawn. */
export type RollOnLine = Target & { package?: { id: string } | null };

type LineOfDocument = { id: string; shipment?: { id: string } | null };

/** A roll that was made by its length and then refused: it lies in stock, and the same length means this one. */
export type WaitingRoll = { code: string; length: number; unit?: QuantityUnit; unitText: string };

type Options = {
  lines: readonly PickingLine[];
  /** Reads the lines anew, where the document may have got others since: the seller adds some, and voids some. */
  linesNow?: () => Promise<readonly PickingLine[]>;
  /** A scanned roll goes to the line of its variant. Without it there is but one line. */
  byVariant?: boolean;
  /** Where packages are picked, too; known by the line once that is loaded. */
  shipmentId?: string;
  /** What codes do at the moment. */
  mode?: 'add' | 'remove';
  /** Tells of failures in short, and of equal ones once a second. */
  tellsOnce?: boolean;
  /** A roll was scanned, chosen or split off, and is picked. The length of one that was just made is known. */
  onPicked?: (roll: MovedRoll) => void;
};

/** A code that keeps failing would hide everything else. */
function useShortReports() {
  const last = useRef({ message: '', at: 0 });
  return (message: string) => {
    const { message: before, at } = last.current;
    const now = Date.now();
    last.current = { message, at: now };
    if (message !== before || now - at > 1000) Toast.short(message);
  };
}

/**
 * Picks rolls for the lines of a document and puts them back: by code, in the order in which the codes were read, and by
 * a tap. What differs between the kinds of lines stands in `pickingKinds.ts`.
 *
 *   const picking = usePicking(shipmentLines, { lines: [product] });
 *   <ScanInput codes={picking.codes} />
 *   <PickedRolls picking={picking} … />
 */
export function usePicking<Line extends LineOfDocument>(kind: PickingKind<Line>, options: Options) {
  const { lines, linesNow, byVariant = false, mode = 'add', tellsOnce = false, onPicked } = options;
  const { picked } = useData([kind.read], {});
  useStill();
  const moves = kind.useMoves();
  const place = usePickedPage(lines, picked, kind.newestFirst);
  const refresh = () => {
    linesNow?.().catch(noop);
    return place.refresh();
  };
  // On its own page a roll may have been cut, corrected or taken off.
  useChangedElsewhere(refresh);
  const [waiting, keepWaiting] = useState<WaitingRoll>();
  const shipmentId = options.shipmentId ?? place.shown?.line.shipment?.id ?? '';
  const reportShortly = useShortReports();

  /** Picks without a word or a sound, as for a piece that was just cut off. */
  async function pick(target: Target) {
    // After a refusal, too: a colleague may have led the document on.
    const { roll, count } = await moves.pick(target);
    keepWaiting((made) => (made?.code === target.code ? undefined : made));
    const index = place.added(target.lineId, count);
    return { roll, index };
  }

  async function pickAloud(target: Target, isMade = false) {
    const { roll, index } = await pick(target);
    scanSound.success({ quantity: roll[kind.spoken], index });
    Toast.short(kind.picked);
    if (!isMade) onPicked?.(roll);
  }

  async function cut(rolls: readonly { id: string }[], wanted: Cut) {
    try {
      await moves.cut!(rolls, wanted);
    } catch (error) {
      // Without an answer it may have been done.
      void place.refresh();
      throw error;
    }
    void place.addedSome();
    Toast.success('出仓成功');
  }

  async function putBack(target: Target) {
    await moves.putBack(target);
    void place.removed(target.lineId);
  }

  async function pickPackage(id: string) {
    await moves.packages!.pick([id], shipmentId);
    void place.addedSome();
    Toast.success(kind.picked);
  }

  async function putPackageBack(id: string) {
    await moves.packages!.putBack(id, shipmentId);
    void place.removed(place.lineId, place.shown?.rolls.filter((roll) => roll.package?.id === id).length);
    Toast.success(kind.putBack);
  }

  async function lineFor(code: string) {
    const found = await moves.find?.(code);
    if (!found) return undefined;
    if (lines.some(({ id }) => id === found.lineId)) throw new Error('布匹已录入');
    const suits = ({ productVariant }: PickingLine) => productVariant?.id === found.roll.productVariant?.id;
    const line = lines.find(suits) ?? (await linesNow?.())?.find(suits);
    if (!line) throw new Error('布匹与产品不符，请重试');
    return line.id;
  }

  async function putBackByCode(target: Target) {
    const pack = place.shown?.rolls.find(({ code }) => code === target.code)?.package;
    if (pack && moves.packages) {
      const question = { title: '提示', message: '是否取消整包布匹配货？', confirm: '确定' };
      if (!(await dialog.confirm(question))) return false;
      return putPackageBack(pack.id);
    }
    await putBack(target);
    scanSound.success({});
    return Toast.short(kind.putBack);
  }

  /** What others have done meanwhile is the likeliest reason for a refusal: the screen shows it. */
  async function orRefreshed<T>(work: Promise<T>) {
    try {
      return await work;
    } catch (error) {
      void refresh();
      throw error;
    }
  }

  const codes = useCodes(
    {
      cloth: {
        async find(code): Promise<Target | undefined> {
          const lineId = byVariant ? await orRefreshed(lineFor(code)) : lines[0]?.id;
          return lineId ? { code, lineId } : undefined;
        },
        take: (target, read) =>
          orRefreshed(read.mode === 'remove' ? putBackByCode(target) : pickAloud(target)),
      },
      package: moves.packages && {
        take: (id: string, read) =>
          orRefreshed(read.mode === 'remove' ? putPackageBack(id) : pickPackage(id)),
      },
    },
    { mode, ...(tellsOnce && { report: reportShortly }) },
  );
  useStayForCodes(codes);

  /** Rolls and packages on their way back. They stay on the screen until it is read anew, and would be refused. */
  const leaving = useRef(new Set<string>());
  async function once(key: string, work: () => Promise<unknown>) {
    if (leaving.current.has(key)) return;
    leaving.current.add(key);
    const end = showWork('处理中...');
    await work().catch(tellFailure);
    end();
    // A colleague may have been quicker: then the page is out of date.
    await place.refresh();
    leaving.current.delete(key);
  }

  const removePackage = useNewest((id: string) => once(id, () => putPackageBack(id)));
  const remove = useNewest((roll: RollOnLine) => {
    if (roll.package && moves.packages) return removePackage(roll.package.id);
    return once(roll.code, async () => {
      await putBack(roll);
      Toast.success(kind.putBack);
    });
  });

  return {
    ...place,
    inPackages: !!moves.packages,
    codes,
    pick,
    /** With the sound and the words of a scan. */
    pickAloud,
    cut,
    waiting,
    keepWaiting,
    /** Takes a roll off its line, or the whole package that it belongs to. */
    remove,
    removePackage,
  };
}

export type Picking<Line extends LineOfDocument = LineOfDocument> = ReturnType<typeof usePicking<Line>>;
