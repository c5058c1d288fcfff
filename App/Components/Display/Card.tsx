/*
 * Frames its children in a raised, rounded box, and exports its styles so that GoodsLineCard can
 * give a touchable area the same look.
 */
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';

type Props = ViewProps & { bodyStyle?: StyleProp<ViewStyle> };

/**
 * The style goes to the outer box, bodyStyle to the one around the children.
 */
export function Card({ style, bodyStyle, children, ...others }: Props) {
  return (
    <View {...others} style={[CardStyles.card, style]}>
      <View style={bodyStyle}>{children}</View>
    </View>
  );
}

export const CardStyles = StyleSheet.create({
  card: {
    marginBottom: 10,
    paddingHorizontal: 10,
    paddingVertical: 15,
    borderRadius: 8,
    backgroundColor: Colors.snow,
    boxShadow: '0 5px 10px rgba(0, 0, 0, 0.05)',
  },
});
