import { useRef } from 'react';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import type { CreateBatchClothInput, HandmadeRollsQuery } from '@/Data/generated/graphql';
import { isOwn } from '@/Data/permits';
import { NoAnswer } from '@/Data/RequestError';
import { newestFirst } from '@/Data/variables';
import { useData } from '@/Data/withData';
import { type Amount, amountIn, type Cloth } from '@/Utilities/amounts';
import type { Question } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';
import type { Label } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { createBatchCloth } from './changeQueries';
import { batchClothQuantityCheck, fetchHandmadeRolls } from './queries';

type Made = HandmadeRollsQuery['batchCloths']['nodes'][number];

type Variant = { id: string; quantityUnitLabel?: Label | null; product?: Cloth | null };

/** `find` gives the roll that was made though the answer got lost. */
type Send = (
  find?: () => Promise<Made | undefined>,
) => Promise<Pick<Made, 'id' | 'code' | 'unifieldLabelValue'> | null | undefined>;

/**
 * Makes rolls, each once, though answers get lost and one roll is often like the next. Before a roll is sent, those like
 * it are looked up: one more of them afterwards is the new one. `among` tells which rolls a new one is found among.
 */
export function useNewRolls(among: { manual: true } | { receptionItemId: string } = { manual: true }) {
  const data = useData([createBatchCloth, batchClothQuantityCheck, fetchHandmadeRolls], {});

  /** What this user made of the same cloth, in the same vat and of the same length. */
  async function alike(input: CreateBatchClothInput) {
    const { productVariantId, actualValue, actualUnit, dyeVat } = input;
    const { viewer, batchCloths } = await untilAnswered(() =>
      data.handmadeRolls.ask({ productVariantId, orderBy: newestFirst, ...among }),
    );
    return batchCloths.nodes.filter((roll) => {
      const { unifieldLabelValue, unifieldActualValue, unifieldLabelUnitLabel } = roll;
      // The server keeps the variant's own unit.
      const isConverted = !!actualUnit && unifieldLabelUnitLabel?.name !== actualUnit;
      const isAsLong = [unifieldLabelValue, unifieldActualValue].some((value) => value === actualValue);
      return (
        isOwn(viewer, roll.creator) &&
        (roll.dyeVat?.value ?? '') === (dyeVat?.value ?? '') &&
        (isAsLong || isConverted)
      );
    });
  }

  const before = useRef<Promise<readonly Made[] | undefined>>(undefined);
  /** The last roll that was sent without success. */
  const failed = useRef<{ content: string; known: ReadonlySet<string> }>(undefined);

  async function create(input: CreateBatchClothInput, find: Parameters<Send>[0]) {
    const answer = await data.createBatchCloth({
      variables: { input },
      ...(find && {
        async find() {
          const batchCloth = await find();
          return batchCloth && { createBatchCloth: { batchCloth } };
        },
      }),
    });
    return answer.createBatchCloth.batchCloth;
  }

  return {
    /**
     * A mistyped figure is noticed before it is in the books and on a label: for the `check` of a submission. It is held
     * against rolls in the unit of the variant.
     */
    async isMeant(
      { id, quantityUnitLabel: unit, product: cloth }: Variant,
      amount: Amount,
    ): Promise<true | Question> {
      const quantity = amountIn(unit, { cloth, ...amount });
      if (!quantity) return true;
      try {
        await untilAnswered(() =>
          data.batchClothQuantityCheck.ask({ productVariantId: id, quantity: floatNumberToFixed(quantity) }),
        );
        return true;
      } catch (error) {
        return { title: '提示', message: getErrorMessage(error), confirm: '继续创建' };
      }
    },

    /** Whether this very roll was sent last, without success: its number may be taken by itself. */
    wasSent: (input: CreateBatchClothInput) => failed.current?.content === JSON.stringify(input),

    /** Call it as soon as the roll is known, to save the user the time. */
    prepare(input: CreateBatchClothInput) {
      before.current = alike(input).catch(() => undefined);
    },

    /**
     * `onUnsure` hears that there was no answer, and no connection yet to find out what has become of the roll. `send` is
     * for rolls that aren't made by themselves, such as those of a reception.
     */
    async make(
      input: CreateBatchClothInput,
      onUnsure: () => void,
      send: Send = (find) => create(input, find),
    ) {
      const now = await before.current;
      const content = JSON.stringify(input);
      const known =
        failed.current?.content === content ? failed.current.known : new Set(now?.map(({ id }) => id));
      const isNew = ({ id }: Made) => !known.has(id);
      // Sent before, it may have reached the server after all, only later than anybody waited for it.
      const late = now?.find(isNew);
      failed.current = now && !late ? { content, known } : undefined;
      if (late) return late;

      const look = async () => {
        // Mostly it is known at once.
        const unsure = setTimeout(onUnsure, 500);
        const rolls = await alike(input).finally(() => clearTimeout(unsure));
        return rolls.find(isNew);
      };
      let made: Awaited<ReturnType<Send>>;
      try {
        made = await send(now && look);
      } catch (error) {
        // Networks send a request again by themselves: the second is refused, since the first has taken the number.
        const isRefused = now && !(error instanceof NoAnswer);
        made = isRefused ? await look() : undefined;
        // A colleague's roll has taken the number: another try is checked like a new roll.
        if (isRefused) failed.current = undefined;
        if (!made) throw error;
      }
      failed.current = undefined;
      // Not every server answers with the new roll.
      return made ?? (now && (await look().catch(() => undefined)));
    },
  };
}
