import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { useNewest } from '@/Components/useNewest';
import { Colors, Fonts } from '@/Theme/Themes';
import { codeField, gun } from './gun';
import { joinKeys } from './joinKeys';
import type { Codes } from './useCodes';

type Props = {
  codes: Codes;
  placeholder?: string;
  value?: string;
  onChangeText?: (text: string) => void;
};

/** Takes typed codes, each as soon as it is whole. A gun that types in here is heard as everywhere else. */
export function CodeField({ codes, placeholder, value, onChangeText }: Props) {
  const [text, setText] = useState('');
  const typed = useRef('');
  const write = (next: string) => {
    if (next === typed.current) return;
    typed.current = next;
    setText(next);
    onChangeText?.(next);
  };
  const [given, setGiven] = useState<string>();
  if (value !== given) {
    setGiven(value);
    if (value !== undefined) setText(value);
  }
  useLayoutEffect(() => {
    typed.current = text;
  }, [text]);

  const ended = useNewest((keys: string) => {
    const whole = typed.current;
    // The gun may have come in the middle of typing.
    const read = keys.length >= gun.letters && codes.isWhole(keys) ? keys : whole;
    if (!codes.isWhole(read)) return;
    write(whole.slice(0, -read.length));
    codes.read(read);
  });
  const [keys] = useState(() => joinKeys({ silenceAfter: () => gun.pause, ended }));

  return (
    <TextInput
      id={codeField}
      value={text}
      onChangeText={(next) => {
        const before = typed.current;
        write(next);
        keys.add(next.startsWith(before) ? next.slice(before.length) : '', Date.now());
      }}
      onSubmitEditing={() => {
        const whole = typed.current;
        keys.end();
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
      keyboardType="numeric"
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
