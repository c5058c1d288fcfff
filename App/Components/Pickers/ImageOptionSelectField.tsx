/*
 * Joins a form row to a picker for several options. `useMultiField` turns the field's props into
 * those of both parts, so the row and the modal work from one source.
 */
import { ImageOptionSelectModal } from './ImageOptionSelectModal';
import type { SelectOption } from './options';
import { PickerRow } from './PickerRow';
import { type MultiFieldProps, useMultiField } from './useMultiField';

type Props<Option> = MultiFieldProps<Option> & { slideSelect?: boolean };

/** Several choices that are told by their pictures. */
export function ImageOptionSelectField<Option extends SelectOption>(props: Props<Option>) {
  const { row, picker } = useMultiField(props);
  return (
    <>
      <PickerRow {...row} />
      <ImageOptionSelectModal {...picker} slideSelect={props.slideSelect} />
    </>
  );
}
