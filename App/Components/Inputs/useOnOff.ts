import { useState } from 'react';

type Report = (on: boolean) => void;

export type OnOff = {
  checked?: boolean | null;
  /** As `checked`, the way forms give it. */
  value?: boolean | null;
  initialValue?: boolean | null;
  onClick?: Report;
  onChange?: Report;
};

/** Whether an on/off field is on, and what turns it. It keeps its own state only where its screen gives none. */
export function useOnOff(field: OnOff): [on: boolean, turn: () => void] {
  const { checked, value, initialValue, onClick, onChange } = field;
  const [own, setOwn] = useState(!!initialValue);
  const on = 'checked' in field ? !!checked : 'value' in field ? !!(value ?? initialValue) : own;
  const turn = () => {
    setOwn(!on);
    onClick?.(!on);
    onChange?.(!on);
  };
  return [on, turn];
}
