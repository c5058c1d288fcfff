import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { readAnew } from '@/Data/connection/changes';
import { answersAreShown } from '@/Data/withData';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';
import { wait } from '@/Utilities/wait';
import { InputModal } from './InputModal';

type Props = {
  title: string;
  placeholder: string;
  saveText?: string;
  /** What there is to change. A newer one takes its place until somebody types. */
  initialText?: string | null;
  /** Asks for a word or a number of one line. */
  keyboard?: 'default' | 'numeric';
  onSave: (text: string) => unknown;
  onClose: (text: string) => void;
};

/** Asks for a text of several lines. Whoever shows it takes it away. */
export function TextDialog(props: Props) {
  const { title, placeholder, saveText, initialText, keyboard, onSave, onClose } = props;
  const [typed, setTyped] = useState<string>();
  const there = initialText ?? '';
  const text = typed ?? there;
  const thereNow = useNewest(() => there);
  /** What stood there when the user began to type. */
  const known = useRef<string>(undefined);
  useEffect(() => {
    if (initialText !== undefined) events.emit('changed');
  }, []);

  /** Nobody is to overwrite unseen what a colleague has written meanwhile. */
  const save = async () => {
    if (initialText !== undefined && typed !== undefined) {
      await Promise.race([readAnew(), wait(5000)]);
      await answersAreShown();
      const theirs = thereNow();
      const isClash = theirs !== known.current && theirs !== typed;
      const message = `您填写时，同事修改为：\n${theirs || '（空）'}`;
      if (isClash && !(await dialog.confirm({ title: '请确认', message, confirm: '仍要保存' }))) return;
      known.current = theirs;
    }
    await onSave(text);
  };
  return (
    <InputModal
      visible
      needKeyboardAware
      title={title}
      saveText={saveText}
      width={330}
      onClose={() => onClose(text)}
      onSave={save}
    >
      <TextInput
        autoFocus
        multiline={!keyboard}
        keyboardType={keyboard}
        aria-label={placeholder}
        value={text}
        onChangeText={(next) => {
          known.current ??= there;
          setTyped(next);
        }}
        placeholder={placeholder}
        placeholderTextColor={Shades.ash}
        underlineColorAndroid="transparent"
        style={[styles.input, !!keyboard && styles.line]}
      />
    </InputModal>
  );
}

const styles = StyleSheet.create({
  input: {
    ...Texts.text,
    height: 120,
    padding: 12,
    lineHeight: 21,
    textAlignVertical: 'top',
    backgroundColor: Colors.snow,
  },
  line: { height: 52, fontSize: Fonts.size.medium },
});
