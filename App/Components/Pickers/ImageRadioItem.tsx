import type { SelectOption } from './options';
import { PickerOption } from './PickerOption';

type Props = Partial<SelectOption> & {
  /** Both are called when the option is touched, in this order. */
  onChange?: (option: any) => unknown;
  extraChange?: (option: any) => unknown;
};

/** A choice that is told by its pictures. */
export function ImageRadioItem({ onChange, extraChange, ...given }: Props) {
  const option = { value: '', label: '', images: [], ...given };
  return (
    <PickerOption
      option={option}
      mark="radio"
      place={0}
      onPress={() => {
        onChange?.(option);
        extraChange?.(option);
      }}
    />
  );
}
