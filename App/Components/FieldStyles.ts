import { StyleSheet } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';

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
  filedLabel: { flexShrink: 1, fontSize: Fonts.size.medium, lineHeight: 22, color: Colors.content },
  filedValue: { fontSize: Fonts.size.regular, lineHeight: 22, color: Colors.charcoal },
  horizontalFiledValue: {
    flex: 1,
    fontSize: Fonts.size.regular,
    lineHeight: 22,
    color: Colors.charcoal,
    textAlign: 'right',
  },
  placeholder: { color: '#BBBBBB' },
});
