/*
 * Draws a search field whose text lives with the caller: typing and the clearing cross both go out
 * through `onChange`, and the new text shows once it comes back as `value`. The bar itself
 * remembers just whether the field has focus. Submitting and cancelling are passed on without
 * changing the text here.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';
import { Icon } from './Icon';
import { IconButton } from './IconButton';
import { TextButton } from './TextButton';

type Props = {
  value: string;
  onChange: (text: string) => void;
  placeholder?: string;
  /**
   * Gets the present `value` when the keyboard's search key is pressed. The clearing cross calls
   * `onChange` with an empty text, not this.
   */
  onSubmit?: (text: string) => void;
  /** Offers to leave the search, while one is typed unless `alwaysCancel`. */
  onCancel?: () => void;
  /**
   * Has no effect without `onCancel`.
   */
  alwaysCancel?: boolean;
  /** Takes the keyboard as soon as it is shown. */
  autoFocus?: boolean;
  /** What stands below doesn't answer this text yet. */
  busy?: boolean;
};

/** A text to search for. */
export function SearchBar(props: Props) {
  const { value, onChange, placeholder, onSubmit, onCancel, alwaysCancel, autoFocus, busy } = props;
  // Needed for the cancel button alone: with an empty text and no `alwaysCancel`, it appears on
  // focus and goes on blur. Once there is text, it stays without focus too.
  const [focused, setFocused] = useState(false);
  return (
    <View style={styles.bar}>
      <View style={styles.box}>
        {busy && value !== '' ? (
          <ActivityIndicator size="small" color={Colors.primary} />
        ) : (
          <Icon name="search" size={20} color={Colors.description} />
        )}
        <TextInput
          role="searchbox"
          aria-label={placeholder || '搜索'}
          value={value}
          onChangeText={onChange}
          autoFocus={autoFocus}
          onSubmitEditing={() => onSubmit?.(value)}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          placeholder={placeholder}
          placeholderTextColor={Colors.label}
          returnKeyType="search"
          autoCorrect={false}
          underlineColorAndroid="transparent"
          style={styles.input}
        />
        {value !== '' && (
          <IconButton name="closeDisc" size={18} color={Colors.grey} onPress={() => onChange('')} />
        )}
      </View>
      {onCancel && (alwaysCancel || focused || value !== '') && (
        <TextButton title="取消" onPress={onCancel} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  box: {
    flex: 1,
    height: 40,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 5,
    backgroundColor: Colors.background,
  },
  input: { ...Texts.text, flex: 1, height: 40, padding: 0 },
});
