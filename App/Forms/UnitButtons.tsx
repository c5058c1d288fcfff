import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import type { SelectOption } from '@/Components/Pickers/options';
import type { Choice, Input } from './defineForm';

type Props = Input<Choice> & { units: readonly SelectOption[] | undefined };

/** A unit among those of the company. A record may call its own by another word. */
export const UnitButtons = ({ units, ...input }: Props) => (
  <OptionButtonsField
    {...input}
    onChange={(unit) => input.onChange(unit as Choice)}
    data={units ?? (input.value && [input.value])}
    value={units?.find(({ value }) => value === input.value?.value) ?? input.value}
  />
);
