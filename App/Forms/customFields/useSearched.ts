import { useState } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';

/** For options that are all here: offers those whose label holds the searched text. */
export function useSearched(options?: readonly SelectOption[] | null) {
  const [text, setText] = useState('');
  return {
    optionsData: options?.filter(({ label }) => label.includes(text)),
    onChangeText: (typed: string) => setText(typed),
    onCancel: () => setText(''),
  };
}
