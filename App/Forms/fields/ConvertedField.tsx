import { TextInputField } from '@/Components/Inputs/TextInputField';
import { type Amount, typedIn, type Unit, unitText } from '@/Utilities/amounts';
import type { Input } from '../defineForm';

/** Takes a figure in a unit that changes with what is chosen beside it: 90 metres of one cloth aren't 90 kg of the next. */
export const ConvertedField = ({
  value,
  unit,
  onChange,
  ...input
}: Input<Amount | undefined> & { unit: Unit }) => (
  <TextInputField
    {...input}
    keyboardType="numeric"
    unit={unitText(unit)}
    value={value && typedIn(unit, value)}
    onChange={(typed) => onChange(typed ? { value: typed, unit } : undefined)}
  />
);
