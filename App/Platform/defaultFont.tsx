import { Platform, Text, type TextProps } from 'react-native';

/** Some phone makers' own fonts cut off the last character; a name that Android doesn't know gives its standard one. */
const fontFamily = Platform.OS === 'android' ? 'lucida grande' : undefined;

/** Gives every text of the app the default font, and lets it grow with the system's text size on Android only. */
export function setDefaultFont() {
  const Plain = Text;
  const AppText = ({ style, ...props }: TextProps) => (
    <Plain {...props} style={[{ fontFamily }, style]} allowFontScaling={Platform.OS === 'android'} />
  );
  Object.defineProperty(require('react-native'), 'Text', { value: AppText });
}
