/*
 * Adds lines of goods to the reception under way, or changes one that the preview opened.
 * `useLineStep` runs the form and the saving; this file tells it how form values become lines and
 * which draft they belong to. The basics taken down in the first step decide which form is shown,
 * which category of goods is offered and whether a line has a number.
 */
import { useMemo } from 'react';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { LineFields } from '@/Forms/productLine/LineFields';
import { LineStep } from '@/Forms/productLine/LineStep';
import { linesOf, lineText, valuesOf } from '@/Forms/productLine/lines';
import { useLineGoods } from '@/Forms/productLine/useLineGoods';
import { type LineScreen, useLineStep } from '@/Forms/productLine/useLineStep';
import { opens } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { getTextWithPrefix } from '@/Utilities/texts';
import { dyedLineForm, otherLineForm } from './receptionLineForm';
import {
  isDyed,
  isNumbered,
  type ReceptionLine,
  type ReceptionLineValues,
  receptionDraft,
} from './receptionValue';

/** The same goods of another vat are a line of their own. Whatever takes a line's place stands where it stood. */
function receptionLines(values: ReceptionLineValues, before: readonly ReceptionLine[]): ReceptionLine[] {
  // Read when the lines are made and not during a render, so lines saved a moment ago are taken
  // into account.
  const { products } = receptionDraft.now();
  return linesOf(values).map((line, index) => {
    // The vat becomes part of the id: goods 5 with vat G77 get "5 - G77", and without a vat the id
    // stays "5".
    const id = line.id + getTextWithPrefix(values.dyeVatNumber);
    // A line already in the draft under this id keeps its time, else it inherits the time of the
    // line it replaces. New lines get the present plus their index, so those added in one go have
    // rising times.
    const addedAt = products[id]?.addedAt ?? before[index]?.addedAt ?? Date.now() + index;
    return { ...line, id, addedAt };
  });
}

/** The step of a new reception that adds lines of goods to it, or changes one. */
export const ReceptionLineStep = withData([props<LineScreen>()], function ReceptionLineStep(screen) {
  const { values: reception } = useAppSelector(receptionDraft.read);
  const { form, count, submit, submitAndContinue } = useLineStep<ReceptionLineValues, ReceptionLine>({
    screen,
    draft: receptionDraft,
    linesOf: receptionLines,
    valuesOf,
    textOf: lineText,
  });
  const { selectedProduct, selectProduct, createNewProduct } = useLineGoods(form);
  const category = reception.variantCategory?.value as ProductVariantCategory;
  // Keeps the same object between renders until the category or the chosen product changes.
  const initialData = useMemo(
    () => ({ variantCategories: [category], selectedProduct, selectProduct }),
    [category, selectedProduct],
  );

  const Fields = createFormElement(form, isDyed(reception) ? dyedLineForm : otherLineForm);
  return (
    <LineStep screen={screen} count={count} onSubmit={submit}>
      <LineFields
        form={form}
        onNext={submitAndContinue}
        onCreate={opens('CreateNewProduct', { createNewProduct })}
      >
        <Fields initialData={initialData} isNumbered={isNumbered(reception)} />
      </LineFields>
    </LineStep>
  );
});
