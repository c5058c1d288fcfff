/*
 * Draws a form row together with the picker it opens, both fed by one `useMultiField` call, so the
 * row's text and the picker's ticks come from the same `value`.
 */
import type { StyleProp, TextStyle } from 'react-native';
import type { SelectOption } from './options';
import { PickerRow } from './PickerRow';
import { StickerStyleListModal } from './StickerStyleListModal';
import { type MultiFieldProps, useMultiField } from './useMultiField';

type Props<Option> = MultiFieldProps<Option> & {
  seletctType?: 'single' | 'multiple';
  /**
   * Laid over `fieldLabelStyle`, so it wins where both set the same property.
   */
  placeholderStyle?: StyleProp<TextStyle>;
};

/** The styles of the labels that are printed for a record; most records have one. */
export function StickerStyleField<Option extends SelectOption>(props: Props<Option>) {
  const { row, picker } = useMultiField(props);
  return (
    <>
      <PickerRow {...row} fieldLabelStyle={[props.fieldLabelStyle, props.placeholderStyle]} />
      <StickerStyleListModal {...picker} seletctType={props.seletctType} />
    </>
  );
}
