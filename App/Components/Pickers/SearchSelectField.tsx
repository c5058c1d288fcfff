import type { SelectOption } from './options';
import { PickerRow } from './PickerRow';
import { SearchSelectModal } from './SearchSelectModal';
import { type MultiFieldProps, useMultiField } from './useMultiField';

/** Several choices, and new ones made of the searched text. */
export function SearchSelectField<Option extends SelectOption>(props: MultiFieldProps<Option>) {
  const { row, picker } = useMultiField(props);
  return (
    <>
      <PickerRow {...row} />
      <SearchSelectModal {...picker} />
    </>
  );
}
