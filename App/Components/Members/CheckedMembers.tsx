/*
 * Shows a line with the number of checked people, which folds a set of chips out and in. Only the
 * folding is kept here; the names belong to the caller. Pressing a chip merely reports its index,
 * and the chip goes when the caller passes a shorter list.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, NewColors, Shades, Texts } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';

/**
 * `onRemove` gets the position in `names`, so the caller must keep its own records in the same
 * order. An index also tells apart two people of the same name, which the name itself could not.
 */
type Props = { names: readonly string[]; onRemove: (index: number) => void };

/** How many people are checked; unfolded, who they are. */
export function CheckedMembers({ names, onRemove }: Props) {
  // Stays as it is when the last name is removed: the chips vanish because the list is empty, and
  // show again at once when somebody is checked.
  const [unfolded, setUnfolded] = useState(false);
  return (
    <View style={styles.area}>
      <Touchable onPress={() => setUnfolded(!unfolded)} style={styles.line}>
        <Text style={styles.text}>已选择：</Text>
        <Text style={[styles.text, styles.right]}>
          共<Text style={styles.count}>{` ${names.length} `}</Text>人
        </Text>
        <Icon name={unfolded ? 'up' : 'down'} size={16} color={Colors.label} />
      </Touchable>
      {unfolded && names.length > 0 && (
        <View style={styles.chips}>
          {names.map((name, index) => (
            <Touchable key={index} label={`移除${name}`} onPress={() => onRemove(index)} style={styles.chip}>
              <Text style={styles.name}>{name}</Text>
              <Icon name="closeDisc" size={16} color={Colors.steel} />
            </Touchable>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * A long name shrinks within a chip that is at most as wide as the area, so the closing icon keeps
 * its room.
 */
const styles = StyleSheet.create({
  area: { paddingHorizontal: 15, backgroundColor: Colors.snow },
  line: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: Texts.text,
  right: { marginLeft: 'auto' },
  count: { color: NewColors.primary },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingBottom: 12 },
  chip: {
    maxWidth: '100%',
    minHeight: 28,
    paddingLeft: 12,
    paddingRight: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 14,
    backgroundColor: Shades.timeline,
  },
  name: { flexShrink: 1, fontSize: Fonts.size.small, color: Shades.granite },
});
