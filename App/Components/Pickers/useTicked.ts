import { useState } from 'react';
import { sameValue } from '@/Utilities/sameValue';
import type { SelectOption } from './options';

type Given = {
  visible: boolean;
  /** What the field holds: an option, several, or nothing. */
  value?: unknown;
  /** Each opening begins with what the field holds. Otherwise ticks outlast the closing, confirmed or not. */
  startsOver?: boolean;
  /** The searched text outlasts the closing. */
  keepsText?: boolean;
};

/** A record without a `value` names no choice. */
const listOf = <Option extends SelectOption>(value: any): readonly Option[] =>
  Array.isArray(value) ? value : value?.value === undefined ? [] : [value];

/** What is ticked in a picker, in the order of ticking, and the text in its search bar. */
export function useTicked<Option extends SelectOption>({ visible, value, startsOver, keepsText }: Given) {
  const [ticked, setTicked] = useState(() => listOf<Option>(value));
  const [text, setText] = useState('');
  const [held, setHeld] = useState(value);
  const [wasVisible, setWasVisible] = useState(visible);

  const opens = visible && !wasVisible;
  if (visible !== wasVisible) setWasVisible(visible);
  if (opens && !keepsText) setText('');
  const changed = held !== value && !sameValue(held, value);
  if (held !== value) setHeld(value);
  if (changed || (opens && startsOver)) setTicked(listOf(value));

  const isTicked = ({ value }: SelectOption) => ticked.some((option) => option.value === value);
  return {
    ticked,
    setTicked,
    isTicked,
    /** Ticks the option after the others, or takes its tick away. */
    toggle: (option: Option) =>
      setTicked(
        isTicked(option) ? ticked.filter(({ value }) => value !== option.value) : [...ticked, option],
      ),
    text,
    setText,
  };
}

export type Picking<Option extends SelectOption> = ReturnType<typeof useTicked<Option>>;
