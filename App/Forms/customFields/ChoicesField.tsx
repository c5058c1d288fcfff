/*
 * Draws a `SearchSelectField` with `search` on unless the caller says otherwise; what
 * `useSearched` returns is spread last and wins over both.
 */
import type { ComponentProps } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { useSearched } from './useSearched';

export function ChoicesField({
  optionsData,
  ...field
}: ComponentProps<typeof SearchSelectField<SelectOption>>) {
  return <SearchSelectField search {...field} {...useSearched(optionsData)} />;
}
