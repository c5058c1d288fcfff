import { useState } from 'react';
import { StickerStyleField } from '@/Components/Pickers/StickerStyleField';
import { fetchLabelStylesForForm } from '@/Data/labelStyleQueries';
import { useData } from '@/Data/withData';
import type { Choice, Input } from '../defineForm';
import { pagedOptions } from '../queryOptions';
import { labelStyleOption } from '../recordOptions';

/** The styles in which the rolls of a line are labelled: one, unless the line has several already. */
export function LabelStylesField(input: Input<readonly Choice[] | undefined>) {
  const { labelStyles } = useData([fetchLabelStylesForForm], {});
  const [hasSeveral] = useState((input.value?.length ?? 0) > 1);
  return (
    <StickerStyleField
      {...input}
      {...pagedOptions(labelStyles, 'labelStyles', labelStyleOption, 'nameCont')}
      search
      seletctType={hasSeveral ? 'multiple' : 'single'}
    />
  );
}
