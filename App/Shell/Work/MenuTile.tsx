import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { WorkPicture } from '@/Images/WorkPicture';
import { Colors } from '@/Theme/Themes';
import type { MenuEntry } from '@/Utilities/workTab';

type Props = {
  entry: Pick<MenuEntry, 'icon' | 'text'>;
  onPress?: () => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
  /** Lies over the corner, such as a count. */
  children?: ReactNode;
};

/** An entry of the Work menu: its picture above its name. */
export function MenuTile({ entry, onPress, label, style, children }: Props) {
  return (
    <Touchable onPress={onPress} label={label} style={[styles.tile, style]}>
      <WorkPicture name={entry.icon} />
      <Text numberOfLines={2} style={styles.text}>
        {entry.text}
      </Text>
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 4 },
  text: { fontSize: 13, lineHeight: 17, color: Colors.content, textAlign: 'center' },
});
