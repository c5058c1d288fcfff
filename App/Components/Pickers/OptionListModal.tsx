/*
 * Shows a picker window with numbered ticks and a confirming button made from the same `picking`
 * that the list changes. An option with an `optionLabel` also gets a button that leaves the window
 * and then acts.
 */
import { TextButton } from '../TextButton';
import { confirmation } from './confirmation';
import { OptionPicker } from './OptionPicker';
import type { SelectOption } from './options';
import type { MultiPickerProps } from './useMultiField';
import { useTicked } from './useTicked';

export type OrderedOption = SelectOption & {
  /** Something else to do with the option, outside of the picker. */
  optionLabel?: string;
  /**
   * Runs only from the button that `optionLabel` brings, so without a label it has no effect here.
   */
  optionClicked?: () => unknown;
};

/** Numbers the ticked options in their order. */
export function OptionListModal<Option extends OrderedOption>(props: MultiPickerProps<Option>) {
  const picking = useTicked<Option>(props);
  return (
    <OptionPicker
      {...props}
      picking={picking}
      mark="number"
      leaveIcon="close"
      onLeave={props.onClose}
      action={({ optionLabel, optionClicked }) =>
        optionLabel
          ? {
              title: optionLabel,
              onPress: () => {
                // `onClose` has returned before the option's own act starts.
                props.onClose();
                optionClicked?.();
              },
            }
          : undefined
      }
      right={<TextButton {...confirmation(picking, props)} />}
    />
  );
}
