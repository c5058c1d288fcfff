import { useRef } from 'react';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { noop } from '@/Utilities/noop';
import { nextVatCount } from '../queries';
import { type BatchClothValues, variantOf } from './createBatchClothFields';

/** `20260309-12-3` is the third roll of `20260309-12`. */
export const vatOf = (dyeVat: string) => dyeVat.replace(/-[^-]*$/, '');

/** Gives the next roll its number in the dye vat that the form names. */
export function useVatNumbers(form: Form<BatchClothValues>) {
  const { nextVatCount: next } = useData([nextVatCount], {});
  const asked = useRef<Promise<void>>(undefined);
  /** The last one that came from the server, not from the user. */
  const given = useRef('');

  /** The number of the next roll in a vat; nothing where the server can't tell. */
  async function nextIn(vat: string, productVariantId?: string) {
    const { nextVatCount: answer } = await untilAnswered(() =>
      next.ask({ productVariantId, valuePrefix: vat }),
    );
    return answer && (answer.nextVatCount ? `${vat}-${answer.nextVatCount}` : '');
  }

  /** Where the user has gone on to another vat or variant, the form stays as it is. */
  async function number(vat: string, variantId = variantOf(form)?.value) {
    const typed = form.getFieldValue('dyeVat');
    const dyeVat = await nextIn(vat, variantId);
    const isNewest = form.getFieldValue('dyeVat') === typed && variantOf(form)?.value === variantId;
    if (typeof dyeVat !== 'string' || !isNewest) return;
    given.current = dyeVat;
    form.setFieldsValue({ dyeVat });
  }

  return {
    /** Call it once the form holds the vat. */
    numberRoll: (vat: string) => {
      asked.current = number(vat).catch(noop);
    },
    /** Await it before a roll is made: two would get one number. */
    settled: () => asked.current,
    /** Whether the roll was numbered here, and may get another number. */
    isGiven: (dyeVat?: string) => !!dyeVat && dyeVat === given.current,
    /** The number that follows where a colleague at the same vat has taken this one meanwhile. */
    async after(dyeVat: string, productVariantId: string) {
      const following = await nextIn(vatOf(dyeVat), productVariantId);
      return following === dyeVat ? undefined : following;
    },
  };
}
