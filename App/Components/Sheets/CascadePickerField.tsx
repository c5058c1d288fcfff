import { useEffect, useRef, useState } from 'react';
import { sameValue } from '@/Utilities/sameValue';
import { FieldRow } from '../Inputs/FieldRow';
import type { Sheet } from './BottomSheetModal';
import { WheelSheet } from './WheelSheet';
import { type Wheels, wheelColumns } from './wheelColumns';

/** One value for each wheel. */
type Value = readonly any[];

type Props = Wheels & {
  label?: string;
  placeholder?: string;
  required?: boolean;
  /** Label and value on one line. */
  horizontal?: boolean;
  value?: Value | null;
  /** Chosen while there is no `value`, and reported once so that the form holds it. */
  initValue?: Value | null;
  /** Makes the shown text of the chosen labels. */
  format?: (labels: string[]) => string;
  /** Both hear of a choice, `onClick` first. */
  onClick?: (value: any[]) => void;
  onChange?: (value: any[]) => void;
};

const together = (labels: string[]) => labels.join('');

/** A choice on wheels: level by level through a tree, such as a region, or one in each column. */
export function CascadePickerField(props: Props) {
  const { label, value, initValue, format = together, onClick, onChange } = props;
  const sheet = useRef<Pick<Sheet, 'show'>>(null);
  const starts = !value?.length && initValue?.[0] != null;
  const [shown, setShown] = useState(() => (starts ? initValue : value) ?? []);
  // A form that holds nothing yet doesn't take the starting value away.
  const follows = 'value' in props && (!initValue || !!value?.length);
  if (follows && !sameValue(shown, value ?? [])) setShown(value ?? []);

  useEffect(() => {
    if (starts) onChange?.([...initValue]);
  }, []);

  const choose = (chosen: any[]) => {
    if (!('value' in props)) setShown(chosen);
    onClick?.(chosen);
    onChange?.(chosen);
  };

  const labels = wheelColumns(props, shown).flatMap(({ chosen }) => chosen?.label ?? []);
  return (
    <>
      <FieldRow
        label={label}
        required={props.required}
        vertical={!props.horizontal}
        value={shown.length ? format(labels) : undefined}
        placeholder={props.placeholder}
        onPress={() => sheet.current?.show()}
      />
      <WheelSheet ref={sheet} title={label} wheels={props} value={shown} onOk={choose} />
    </>
  );
}
