/*
 * Shows a text field and lists the given suggestions under it while it has the focus. Gaining the
 * focus turns the list on, and losing it turns the list off only after `touch` milliseconds, so a
 * touched row is still there to be pressed. The list isn't narrowed by what is typed, and its
 * texts are also the React keys, so they must differ from one another.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';
import { Touchable } from '../Touchable';
import { TextInputField, type TextInputFieldProps } from './TextInputField';

/**
 * These three are set below, after the caller's properties are spread.
 */
type Props = Omit<TextInputFieldProps, 'onFocus' | 'onBlur' | 'renderBottomView'> & {
  suggestions: readonly string[];
};

/** Browsers take the focus away before they report the touch on a suggestion. */
const touch = 200;

/** A text field that offers some texts while it is typed in. */
export function SuggestedTextField({ suggestions, ...field }: Props) {
  const [offers, setOffers] = useState(false);
  return (
    <TextInputField
      {...field}
      onFocus={() => setOffers(true)}
      onBlur={() => setTimeout(() => setOffers(false), touch)}
      renderBottomView={(onChange, blur) =>
        offers &&
        suggestions.map((text) => (
          <Touchable
            key={text}
            onPress={() => {
              blur();
              // Goes straight to the caller, past the field's own state, so the text appears only
              // if the caller hands it back as `value`.
              onChange?.(text);
            }}
            style={styles.row}
          >
            <Text style={styles.text}>{text}</Text>
          </Touchable>
        ))
      }
    />
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
  text: { ...Texts.body, textAlign: 'right' },
});
