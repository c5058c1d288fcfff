/*
 * Draws one menu entry, centred in the space its parent gives. It keeps no state and handles no
 * press, so the parent has to be touchable where a tap should count, as in WorkGrid.
 */
import { StyleSheet, Text, View } from 'react-native';
import { WorkPicture } from '@/Images/WorkPicture';
import { Colors } from '@/Theme/Themes';
import type { MenuEntry } from '@/Utilities/workTab';

type Props = { entry: Pick<MenuEntry, 'icon' | 'text'> };

/** An entry of the Work menu: its picture above its name. */
export function MenuTile({ entry }: Props) {
  return (
    <View style={styles.tile}>
      <WorkPicture name={entry.icon} />
      <Text numberOfLines={2} style={styles.text}>
        {entry.text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 4 },
  text: { fontSize: 13, lineHeight: 17, color: Colors.content, textAlign: 'center' },
});
