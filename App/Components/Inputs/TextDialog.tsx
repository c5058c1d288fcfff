import { useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { InputModal } from './InputModal';

type Props = {
  title: string;
  placeholder: string;
  saveText?: string;
  onSave: (text: string) => unknown;
  onClose: () => void;
};

/** Asks for a text of several lines. Whoever shows it takes it away. */
export function TextDialog({ title, placeholder, saveText, onSave, onClose }: Props) {
  const [text, setText] = useState('');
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
        multiline
        aria-label={placeholder}
        value={text}
        onChangeText={setText}
        placeholder={placeholder}
        placeholderTextColor="#999999"
        underlineColorAndroid="transparent"
        style={styles.input}
      />
    </InputModal>
  );
}

const styles = StyleSheet.create({
  input: {
    height: 120,
    padding: 12,
    fontSize: Fonts.size.small,
    lineHeight: 21,
    textAlignVertical: 'top',
    color: Colors.content,
    backgroundColor: Colors.snow,
  },
});
