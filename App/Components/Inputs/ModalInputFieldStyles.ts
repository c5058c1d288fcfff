/*
 * Shared styles for dialog content: an entry with its unit, a longer text, and a small card with
 * header and button. The general styles are spread at the top level, while `unitSelector` stays a
 * sheet of its own. Handed to the option buttons, its values override theirs, since passed styles
 * come last there: a minimum width of 48 instead of 64, side padding of 10 instead of 16, and gaps
 * of 6 instead of 10.
 */
import { StyleSheet } from 'react-native';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';

/**
 * Spread into both `input` and `header`, so the line under the number and the one under the title
 * stay alike.
 */
const hairline = { borderBottomWidth: Metrics.hairlineWidth, borderBottomColor: Colors.steel } as const;

/** For what screens draw into the dialog of a field. */
export const ModalInputFieldStyles = {
  ...StyleSheet.create({
    /** A number to type and its unit. */
    inputContent: {
      height: 75,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 8,
      backgroundColor: Colors.snow,
    },
    input: {
      width: 80,
      height: 40,
      padding: 0,
      fontSize: 20,
      color: Colors.content,
      textAlign: 'right',
      ...hairline,
    },
    /** A longer text. */
    flattenInput: {
      ...Texts.body,
      width: '100%',
      height: 100,
      padding: 12,
      textAlignVertical: 'top',
      backgroundColor: Colors.snow,
    },
    container: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    card: { width: 220, height: 120, borderRadius: 5, backgroundColor: Colors.snow },
    header: { height: 42, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10, ...hairline },
    title: { ...Texts.body, flex: 1, textAlign: 'center' },
    save: { fontSize: Fonts.size.regular, color: Colors.primary },
    buttonContainer: {
      alignSelf: 'center',
      marginBottom: 12,
      paddingVertical: 8,
      paddingHorizontal: 14,
      borderRadius: Metrics.buttonRadius,
      backgroundColor: Colors.primary,
    },
    buttonText: Texts.onColor,
  }),
  /** The unit or mode under the number, for the style properties of `OptionButtonsField`. */
  unitSelector: StyleSheet.create({
    container: { paddingLeft: 12, paddingBottom: 4, backgroundColor: Colors.snow },
    title: Texts.label,
    option: { minWidth: 48, paddingHorizontal: 10 },
    optionContainer: { columnGap: 6 },
  }),
};
