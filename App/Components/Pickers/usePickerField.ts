import { useState } from 'react';
import { useDebounced } from '../useDebounced';

type Calls = {
  onOpen?: () => unknown;
  onChangeText?: (text: string, finished?: 'finished', choice?: any) => unknown;
  onSubmit?: (text: string) => unknown;
  onCancel?: () => unknown;
};

const rest = 500;

/** What every select field does: it opens its picker, and tells the screen of the search once typing has rested. */
export function usePickerField({ onOpen, onChangeText, onSubmit, onCancel }: Calls, longest = 1000) {
  const [visible, setVisible] = useState(false);
  const search = useDebounced(onChangeText, rest, longest);
  const submit = useDebounced(onSubmit, rest, longest);
  const cancel = useDebounced(onCancel, rest, longest);

  return {
    visible,
    search,
    submit,
    open: () => {
      // An empty search that is still due would wipe out the next one.
      for (const due of [search, submit, cancel]) due.flush();
      setVisible(true);
      onOpen?.();
    },
    close: () => setVisible(false),
    leave: () => {
      setVisible(false);
      if (onCancel) cancel();
      else search('');
    },
  };
}
