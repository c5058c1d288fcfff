/*
 * Puts the children into a padded view inside an `InRowFrame`. Without an `index`, or with 0, no
 * line is drawn above them, as for a first field.
 */
import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { InRowFrame } from '@/Components/Inputs/FieldStyles';
import { Shades } from '@/Theme/Themes';

type Props = PropsWithChildren<{ index?: number; wrapperStyle?: StyleProp<ViewStyle> }>;

/** The frame of one field; a line parts it from the field above. */
export function FormItemWrapper({ index = 0, wrapperStyle, children }: Props) {
  // `wrapperStyle` comes last, so it can override the padding and the line.
  return (
    <InRowFrame value={true}>
      <View style={[styles.frame, index > 0 && styles.parted, wrapperStyle]}>{children}</View>
    </InRowFrame>
  );
}

const styles = StyleSheet.create({
  frame: { paddingVertical: 5, paddingRight: 20 },
  parted: { borderTopWidth: 1, borderTopColor: Shades.box },
});
