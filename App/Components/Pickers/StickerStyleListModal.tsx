/*
 * Shows a list of options in which a press either replaces the tick or, once several are allowed,
 * adds and removes ticks. `useTicked` holds the ticks and the searched text, `confirmation`
 * derives the confirm button from them, and `OptionPicker` draws the list. Ticks reach the screen
 * only through that button.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { TextButton } from '../TextButton';
import { Touchable } from '../Touchable';
import { confirmation } from './confirmation';
import { OptionPicker } from './OptionPicker';
import type { SelectOption } from './options';
import type { MultiPickerProps } from './useMultiField';
import { useTicked } from './useTicked';

type Props<Option> = MultiPickerProps<Option> & {
  /** How the list begins; the user may turn from one to several. */
  seletctType?: 'single' | 'multiple';
};

export function StickerStyleListModal<Option extends SelectOption>(props: Props<Option>) {
  const picking = useTicked<Option>(props);
  const { ticked, setTicked, toggle } = picking;
  // Read from the property on the first drawing only. After that the two buttons in the header
  // change it, and it outlasts a closing for as long as this component stays mounted.
  const [multiple, setMultiple] = useState(props.seletctType === 'multiple');
  // `confirm` keeps `disabled` and `onPress`, which are spread over whichever of the two buttons
  // is drawn.
  const { creates, title, ...confirm } = confirmation(picking, props);

  // Back to one choice: the option ticked last stays, so 棉布 then 麻布 leaves 麻布. Without the cut,
  // the earlier ticks would still be reported. No ticks stay no ticks.
  const beSingle = () => {
    setMultiple(false);
    setTicked(ticked.slice(-1));
  };

  return (
    <OptionPicker
      {...props}
      title="不干胶列表"
      picking={picking}
      mark="tick"
      onPress={multiple ? toggle : (option) => setTicked([option])}
      leaveIcon="close"
      onLeave={props.onClose}
      left={multiple && <TextButton title="取消" onPress={beSingle} />}
      right={
        <>
          {!multiple && (
            <Touchable onPress={() => setMultiple(true)} style={[styles.button, styles.grey]}>
              <Text style={styles.several}>多选</Text>
            </Touchable>
          )}
          {creates ? (
            <TextButton title={title} {...confirm} />
          ) : (
            <Touchable {...confirm} style={[styles.button, confirm.disabled ? styles.off : styles.primary]}>
              <Text style={styles.done}>{multiple ? `${title} (${ticked.length})` : title}</Text>
            </Touchable>
          )}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  button: { height: 30, paddingHorizontal: 8, justifyContent: 'center', borderRadius: Metrics.buttonRadius },
  grey: { backgroundColor: Shades.control },
  primary: { backgroundColor: Colors.primary },
  off: { backgroundColor: Colors.lightPrimary },
  several: { fontSize: 16, color: Shades.granite },
  done: Texts.onColor,
});
