import { SelectField } from '@/Components/Pickers/SelectField';
import { isOn } from '@/Data/permits';
import type { Choice, Input } from '../defineForm';
import { enumOptions } from '../recordOptions';

type Measure = 'widthUnit' | 'gramWeightUnit';

type Drawing = { input: Input<Choice | undefined>; getProps: (name: any) => any };

/**
 * The field for the unit of a width or a gram weight, which a company may have fixed. Its form takes the wrappers
 * `widthUnits` and `widthUnitSetting`, or those of the gram weight.
 */
export const measureUnit = <const Name extends string = Measure>(
  name: Name,
  label: string,
  /** Where the form has several units of a kind. */
  of: Measure = name as unknown as Measure,
) => ({
  name,
  label,
  placeholder: `请选择${label}`,
  render: ({ input, getProps }: Drawing) => (
    <SelectField
      {...input}
      optionsData={enumOptions(getProps(`${of}s`))}
      disable={!isOn(getProps(`${of}Setting`))}
    />
  ),
});
