import { useEffect, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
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
  onClose: () => void;
};

/** Asks for a text of several lines. Whoever shows it takes it away. */
export function TextDialog(props: Props) {
  const { title, placeholder, saveText, initialText, keyboard, onSave, onClose } = props;
  const [typed, setTyped] = useState<string>();
  const text = typed ?? initialText ?? '';
  // The screen reads it anew: nobody is to overwrite unseen what a colleague has written meanwhile.
  useEffect(() => {
    if (initialText !== undefined) events.emit('changed');
  }, []);
  return (
    <InputModal
      visible
      needKeyboardAware
      title={title}
      saveText={saveText}
      width={330}
      onClose={onClose}
      onSave={() => void onSave(text)}
    >
      <TextInput
        autoFocus
        multiline={!keyboard}
        keyboardType={keyboard}
        aria-label={placeholder}
        value={text}
        onChangeText={setTyped}
        placeholder={placeholder}
        placeholderTextColor="#999999"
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
