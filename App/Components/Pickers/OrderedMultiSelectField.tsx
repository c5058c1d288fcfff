/*
 * Joins a field row to the picker with numbered ticks, both fed by `useMultiField`.
 */
import { OptionListModal, type OrderedOption } from './OptionListModal';
import { PickerRow } from './PickerRow';
import { type MultiFieldProps, useMultiField } from './useMultiField';

/** Several choices whose order counts. */
export function OrderedMultiSelectField<Option extends OrderedOption>(props: MultiFieldProps<Option>) {
  const { row, picker } = useMultiField(props, ' ');
  const { filedStyle, value } = props;
  // A style given by the screen decides; otherwise no value or one gives false, and two give true.
  const vertical = filedStyle ? filedStyle === 'vertical' : (value?.length ?? 0) > 1;
  return (
    <>
      <PickerRow {...row} vertical={vertical} />
      <OptionListModal {...picker} />
    </>
  );
}
