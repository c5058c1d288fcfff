/*
 * Draws a `SelectField` on what `useSearched` makes of the options; its result is spread last and
 * wins over given properties.
 */
import type { ComponentProps } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';
import { SelectField } from '@/Components/Pickers/SelectField';
import { useSearched } from './useSearched';

export function ChoiceField({ optionsData, ...field }: ComponentProps<typeof SelectField<SelectOption>>) {
  return <SelectField {...field} {...useSearched(optionsData)} />;
}
