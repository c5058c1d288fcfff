import { useLayoutEffect, useRef, useState } from 'react';
import { type KeyboardTypeOptions, StyleSheet, TextInput } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { codeField, gun } from '../Gun/gun';
import { joinKeys } from '../Gun/joinKeys';
import type { Codes } from './useCodes';

type Props = {
  codes: Codes;
  placeholder?: string;
  value?: string;
  onChangeText?: (text: string) => void;
  /** Codes of some kinds have letters, too. */
  keyboardType?: KeyboardTypeOptions;
};

/** Takes typed codes, each as soon as it is whole. A gun that types in here is heard as everywhere else. */
export function CodeField(props: Props) {
  const { codes, placeholder, value, onChangeText, keyboardType = 'numeric' } = props;
  const [own, setOwn] = useState('');
  const text = value ?? own;
  const typed = useRef('');
  const write = (next: string) => {
    if (next === typed.current) return;
    typed.current = next;
    setOwn(next);
    onChangeText?.(next);
  };
  useLayoutEffect(() => {
    typed.current = text;
  });

  /** Read already, but still in the field: written to while the gun types, it would lose keys. */
  const done = useRef('');
  const ended = useNewest((keys: string, rest: string) => {
    const isCode = keys.length >= gun.letters && codes.isWhole(keys);
    const burst = done.current + keys;
    done.current = rest && burst;
    // The gun may have come in the middle of typing.
    const left = typed.current.replace(burst, () => (isCode ? '' : keys));
    const isTyped = !isCode && codes.isWhole(left);
    if (!rest) write(isTyped ? '' : left);
    if (isCode || isTyped) codes.read(isCode ? keys : left);
  });
  const [keys] = useState(() => joinKeys({ isWhole: codes.isWhole, shared: () => true, ended }));
  const pressedAt = useRef<number>(undefined);

  return (
    <TextInput
      id={codeField}
      value={text}
      // Comes before the text does.
      onChange={({ timeStamp }) => {
        pressedAt.current = timeStamp;
      }}
      onChangeText={(next) => {
        const before = typed.current;
        const grows = next.startsWith(before);
        if (!grows) keys.end();
        write(next);
        const added = grows ? next.slice(before.length) : before.startsWith(next) ? '' : next;
        if (added) keys.add(added, pressedAt.current ?? Date.now());
      }}
      onSubmitEditing={({ timeStamp }) => {
        const whole = typed.current;
        keys.enter(timeStamp);
        if (!whole || typed.current !== whole) return;
        write('');
        codes.read(whole);
      }}
      onFocus={() => codes.openCamera(false)}
      // The next code takes the place of what a screen shows here.
      selectTextOnFocus={value !== undefined}
      placeholder={placeholder}
      placeholderTextColor={Colors.label}
      aria-label={placeholder}
      keyboardType={keyboardType}
      returnKeyType="done"
      submitBehavior="submit"
      autoCorrect={false}
      underlineColorAndroid="transparent"
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    // Browsers give a field a width of its own.
    minWidth: 0,
    height: 40,
    paddingVertical: 0,
    paddingHorizontal: 16,
    borderRadius: 20,
    fontSize: Fonts.size.small,
    color: Colors.content,
    textAlign: 'center',
    backgroundColor: Colors.background,
  },
});
