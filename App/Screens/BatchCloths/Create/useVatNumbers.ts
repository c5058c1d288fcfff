import { useRef } from 'react';
import { untilAnswered } from '@/Data/untilAnswered';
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

  /** Where the server can't tell, or the user has gone on to another vat or variant, the form stays as it is. */
  async function number(vat: string, variantId = variantOf(form)?.value) {
    const typed = form.getFieldValue('dyeVat');
    const { nextVatCount: answer } = await untilAnswered(() =>
      next.ask({ productVariantId: variantId, valuePrefix: vat }),
    );
    const isNewest = form.getFieldValue('dyeVat') === typed && variantOf(form)?.value === variantId;
    if (!answer || !isNewest) return;
    form.setFieldsValue({ dyeVat: answer.nextVatCount ? `${vat}-${answer.nextVatCount}` : '' });
  }

  return {
    /** Call it once the form holds the vat. */
    numberRoll: (vat: string) => {
      asked.current = number(vat).catch(noop);
    },
    /** Await it before a roll is made: two would get one number. */
    settled: () => asked.current,
  };
}
