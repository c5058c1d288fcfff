import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, TextInput } from 'react-native';
import { useNewest } from '@/Utilities/useNewest';
import type { GunProps } from './gun';
import { joinKeys } from './joinKeys';

/** Long enough for another field to take the focus. */
const GIVES_WAY = 100;

/**
 * Hears the code gun of a scanner terminal, which types into the focused field: this one, unseen and without a soft
 * keyboard. Mount it while its screen is on top.
 */
export function GunListener({ onRead, onListening, isWhole }: GunProps) {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const heard = useRef('');
  const ended = useNewest((text: string) => {
    if (text) onRead(text);
  });
  const needsNoMore = useNewest((text: string) => !!isWhole?.(text));
  const [keys] = useState(() => joinKeys({ isWhole: isWhole && needsNoMore, ended }));

  const listenAgain = () => {
    if (!TextInput.State.currentlyFocusedInput()) field.current?.focus();
  };

  useEffect(() => {
    // Whoever has finished typing elsewhere goes on with the gun.
    const subscription = Keyboard.addListener('keyboardDidHide', listenAgain);
    return () => {
      subscription.remove();
      // The last code may still be waited for when the one before it opens a screen.
      keys.end();
      onListening?.(false);
    };
  }, []);

  return (
    <TextInput
      ref={field}
      autoFocus
      showSoftInputOnFocus={false}
      // Writing to the field could lose keys that are on their way, so its text grows and only the new part counts.
      // Some terminals put each code in the place of the one before.
      onChange={({ nativeEvent: { text }, timeStamp }) => {
        const before = heard.current;
        heard.current = text;
        if (text.startsWith(before)) keys.add(text.slice(before.length), timeStamp);
        else if (!before.startsWith(text)) {
          keys.end();
          keys.add(text, timeStamp);
        }
      }}
      submitBehavior="submit"
      onSubmitEditing={({ timeStamp }) => keys.enter(timeStamp)}
      onFocus={() => onListening?.(true)}
      onBlur={() => {
        onListening?.(false);
        // Up to Android 10 a touch beside the fields takes the focus, and no keyboard hides that would bring it back.
        setTimeout(listenAgain, GIVES_WAY);
      }}
      autoCorrect={false}
      autoCapitalize="none"
      caretHidden
      aria-label="码枪"
      style={styles.unseen}
    />
  );
}

const styles = StyleSheet.create({
  // A field without any size can't take the focus.
  unseen: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
});
