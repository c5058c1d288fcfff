import { SelectField } from '@/Components/Pickers/SelectField';
import { isOn } from '@/Data/permits';
import type { Choice, Input } from '../defineForm';
import { enumOptions } from '../recordOptions';

type Drawing = { input: Input<Choice | undefined>; getProps: (name: any) => any };

/**
 * The field for the unit of a width or a gram weight, which a company may have fixed. Its form takes the wrappers
 * `widthUnits` and `widthUnitSetting`, or those of the gram weight.
 */
export const measureUnit = <const Name extends 'widthUnit' | 'gramWeightUnit'>(
  name: Name,
  label: string,
) => ({
  name,
  label,
  placeholder: `请选择${label}`,
  render: ({ input, getProps }: Drawing) => (
    <SelectField
      {...input}
      optionsData={enumOptions(getProps(`${name}s`))}
      disable={!isOn(getProps(`${name}Setting`))}
    />
  ),
});
