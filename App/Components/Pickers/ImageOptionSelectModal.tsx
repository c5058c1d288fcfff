/*
 * Lets the user tick several pictured options and confirm them with the button at the right. The
 * list and that button share one `picking`, so what is confirmed is what is ticked.
 */
import { TextButton } from '../TextButton';
import { confirmation } from './confirmation';
import { OptionPicker } from './OptionPicker';
import type { SelectOption } from './options';
import type { MultiPickerProps } from './useMultiField';
import { useTicked } from './useTicked';

type Props<Option> = MultiPickerProps<Option> & { slideSelect?: boolean };

export function ImageOptionSelectModal<Option extends SelectOption>(props: Props<Option>) {
  const picking = useTicked<Option>(props);
  return (
    <OptionPicker
      {...props}
      picking={picking}
      mark="tick"
      leaveIcon="close"
      onLeave={props.onClose}
      right={<TextButton {...confirmation(picking, props)} />}
    />
  );
}
