import { useState } from 'react';
import { debounce } from '@/Utilities/debounce';
import { useNewest } from '@/Utilities/useNewest';

/** `debounce` for the newest `callback`. What is due is still called after the component has left the screen. */
export function useDebounced<Given extends unknown[]>(
  callback: ((...given: Given) => unknown) | undefined,
  wait: number,
  longest?: number,
) {
  const newest = useNewest((...given: Given) => void callback?.(...given));
  const [debounced] = useState(() => debounce(newest, wait, longest));
  return debounced;
}
