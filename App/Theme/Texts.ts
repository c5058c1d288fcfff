import type { TextStyle } from 'react-native';
import Colors from './Colors';
import Fonts from './Fonts';

/** The text styles that return on most screens, from loud to quiet. Take one as it is, or spread it and add to it. */
const Texts = {
  /** What a screen is called, and a window that covers one. */
  barTitle: { maxWidth: 250, fontSize: 15, color: Colors.black, textAlign: 'center' },
  heading: { fontSize: Fonts.size.h6, fontWeight: 'bold', color: Colors.content },
  name: { fontSize: Fonts.size.medium, fontWeight: 'bold', color: Colors.content },
  title: { fontSize: Fonts.size.regular, fontWeight: 'bold', color: Colors.content },
  strong: { fontSize: Fonts.size.small, fontWeight: 'bold', color: Colors.content },
  large: { fontSize: Fonts.size.medium, color: Colors.content },
  body: { fontSize: Fonts.size.regular, color: Colors.content },
  text: { fontSize: Fonts.size.small, color: Colors.content },
  paragraph: { fontSize: Fonts.size.small, lineHeight: 20, color: Colors.content },
  quiet: { fontSize: Fonts.size.small, color: Colors.description },
  quietParagraph: { fontSize: Fonts.size.small, lineHeight: 20, color: Colors.description },
  label: { fontSize: Fonts.size.small, color: Colors.label },
  note: { fontSize: 12, color: Colors.label },
  largeLink: { fontSize: Fonts.size.medium, color: Colors.primary },
  link: { fontSize: Fonts.size.small, color: Colors.primary },
  onColor: { fontSize: Fonts.size.small, color: Colors.snow },
} as const satisfies Record<string, TextStyle>;

export default Texts;
