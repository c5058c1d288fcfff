import { useRef } from 'react';
import type { CreateBatchClothInput } from '@/Data/generated/graphql';
import { isOwn } from '@/Data/permits';
import { NoAnswer } from '@/Data/RequestError';
import { untilAnswered } from '@/Data/untilAnswered';
import { newestFirst } from '@/Data/variables';
import { useData } from '@/Data/withData';
import { createBatchCloth } from './changeQueries';
import { fetchHandmadeRolls } from './queries';

/**
 * Makes rolls, each once, though answers get lost and one roll is often like the next. Before a roll is sent, those like
 * it are looked up: one more of them afterwards is the new one.
 */
export function useNewRolls() {
  const data = useData([createBatchCloth, fetchHandmadeRolls], {});

  /** What this user made of the same cloth, in the same vat and of the same length. */
  async function alike(input: CreateBatchClothInput) {
    const { productVariantId, actualValue, actualUnit, dyeVat } = input;
    const { viewer, batchCloths } = await untilAnswered(() =>
      data.handmadeRolls.ask({ productVariantId, orderBy: newestFirst }),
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

  type Roll = Awaited<ReturnType<typeof alike>>[number];
  const before = useRef<Promise<readonly Roll[] | undefined>>(undefined);
  /** The last roll that was sent without success. */
  const failed = useRef<{ content: string; known: ReadonlySet<string> }>(undefined);

  return {
    /** Call it as soon as the roll is known, to save the user the time. */
    prepare(input: CreateBatchClothInput) {
      before.current = alike(input).catch(() => undefined);
    },

    /** `onUnsure` hears that there was no answer, and no connection yet to find out what has become of the roll. */
    async make(input: CreateBatchClothInput, onUnsure: () => void) {
      const now = await before.current;
      const content = JSON.stringify(input);
      const known =
        failed.current?.content === content ? failed.current.known : new Set(now?.map(({ id }) => id));
      const isNew = ({ id }: Roll) => !known.has(id);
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
      const find = async () => {
        const batchCloth = await look();
        return batchCloth && { createBatchCloth: { batchCloth } };
      };
      let made: { id: string; code: string; unifieldLabelValue: number } | null | undefined;
      try {
        const answer = await data.createBatchCloth({ variables: { input }, ...(now && { find }) });
        made = answer.createBatchCloth.batchCloth;
      } catch (error) {
        // Networks send a request again by themselves: the second is refused, since the first has taken the number.
        made = now && !(error instanceof NoAnswer) ? await look() : undefined;
        if (!made) throw error;
      }
      failed.current = undefined;
      return made;
    },
  };
}
