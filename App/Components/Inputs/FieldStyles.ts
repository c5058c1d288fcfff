import { createContext, use } from 'react';
import { StyleSheet } from 'react-native';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';

/** Whether a field stands in the frame of a form's row, which keeps the space at its right end. */
export const InRowFrame = createContext(false);

/** For the right end of a field that also stands alone. */
export const useRightSpace = () => !use(InRowFrame) && styles.alone;

/** What the rows of all form fields look like. */
export const FieldStyles = StyleSheet.create({
  container: { backgroundColor: Colors.snow },
  /** The frame of a form item adds the space at the right. */
  field: {
    minHeight: 48,
    paddingVertical: 8,
    paddingLeft: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  // One line height for all keeps a label, its value and a typed text on one line, whatever font draws them.
  filedLabel: { ...Texts.large, flexShrink: 1, lineHeight: 22 },
  filedValue: { fontSize: Fonts.size.regular, lineHeight: 22, color: Colors.charcoal },
  /** In a filter bar, beside the title of the filter. */
  filterValue: { fontSize: Fonts.size.small, lineHeight: 22, color: Colors.charcoal },
  horizontalFiledValue: {
    flex: 1,
    fontSize: Fonts.size.regular,
    lineHeight: 22,
    color: Colors.charcoal,
    textAlign: 'right',
  },
  placeholder: { color: Shades.hint },
});

const styles = StyleSheet.create({ alone: { paddingRight: 20 } });
