import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { Shades } from '@/Theme/Themes';

type Props = { children: string; style?: StyleProp<TextStyle> };

/** The number of a roll on its tile. Too long for it in large letters, it keeps its end: the first digits are those of all. */
export const RollCode = ({ children, style }: Props) => (
  <Text numberOfLines={1} ellipsizeMode="head" style={[styles.code, style]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ code: { maxWidth: '100%', fontSize: 11, color: Shades.stone } });
