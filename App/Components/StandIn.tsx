/*
 * Fills an empty place with a picture, a caption, an explanation and, where something can be done,
 * a button. It only draws what it is given: the press goes straight to `action`, and without one
 * there is no button.
 */
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { EmptyPicture } from '@/Images/EmptyPicture';
import type { Press } from '@/Store/press';
import { Colors, Shades } from '@/Theme/Themes';
import { Button } from './Button';

type Props = {
  /** A desert, unless given. */
  picture?: ReactElement;
  caption: string;
  text: string;
  /** What the user can do about it. */
  action?: { title: string; onPress: Press };
  style?: StyleProp<ViewStyle>;
};

/** Stands in the place of what isn't there, and says why. */
export function StandIn({ picture, caption, text, action, style }: Props) {
  return (
    <View style={[styles.area, style]}>
      {picture ?? <EmptyPicture />}
      <Text style={[styles.caption, !picture && styles.inDesert]}>{caption}</Text>
      <Text style={styles.text}>{text}</Text>
      {action && <Button {...action} look="ghost" icon="refresh" style={styles.button} />}
    </View>
  );
}

/**
 * `inDesert` comes after `caption` in the style list, so its -45 replaces the margin of 10 and
 * draws the caption up into the default picture. A picture of one's own keeps the 10.
 */
const styles = StyleSheet.create({
  area: { alignItems: 'center', backgroundColor: Colors.snow },
  caption: { marginTop: 10, fontSize: 18, color: Shades.night },
  inDesert: { marginTop: -45 },
  text: { marginTop: 10, fontSize: 14, color: Shades.explanation, textAlign: 'center' },
  button: { marginTop: 20, minWidth: 120 },
});
