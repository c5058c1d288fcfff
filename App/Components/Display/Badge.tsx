/*
 * Draws its children as small text on a tinted, slightly rounded box; Badges builds its toned
 * chips on it.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { isAndroid } from '@/Platform/platform';
import { Colors, Fonts } from '@/Theme/Themes';

type Props = {
  children: ReactNode;
  backgroundColor?: string;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** A short text on a coloured chip. */
export function Badge({
  children,
  backgroundColor = Colors.lightPrimary,
  borderRadius = 2,
  style,
  textStyle,
}: Props) {
  // Later styles win: a caller's style can override the padding, and even the colour and radius
  // given as props.
  return (
    <View style={[styles.chip, { backgroundColor, borderRadius }, style]}>
      <Text style={[styles.text, textStyle]}>{children}</Text>
    </View>
  );
}

/**
 * Outside Android the font family is undefined, which leaves the platform's own font.
 */
const styles = StyleSheet.create({
  chip: { paddingVertical: 2, paddingHorizontal: 4 },
  text: {
    color: Colors.snow,
    fontSize: Fonts.size.little,
    fontFamily: isAndroid ? 'Roboto' : undefined,
  },
});
