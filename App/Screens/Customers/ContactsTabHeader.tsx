/*
 * Draws the tabs that switch between the directories. It holds no state: the caller passes the
 * segments and the active one, and learns of a press through `onChange`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import type { ContactSegment } from './contactSegments';

type Props = {
  menuData: readonly ContactSegment[];
  active?: ContactSegment;
  onChange: (segment: ContactSegment) => void;
};

/** The kinds of contacts. It lies over the left part of the row in which each directory has its menu. */
export function ContactsTabHeader({ menuData, active, onChange }: Props) {
  return (
    <View role="tablist" style={styles.header}>
      {menuData.map((segment) => {
        // Compared by reference, so `active` has to be one of the objects in `menuData`; a copy
        // with the same value would mark no tab.
        const isActive = segment === active;
        return (
          <Touchable
            key={segment.value}
            role="tab"
            selected={isActive}
            onPress={() => onChange(segment)}
            style={styles.segment}
          >
            <Text style={isActive ? styles.activeLabel : styles.label}>{segment.label}</Text>
            <View style={[styles.bar, isActive && styles.activeBar]} />
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Height and top padding in one pair: on iOS 105 and 45 or 80 and 20, as `ifIphoneX` picks,
 * elsewhere 80 and 0. Both iOS pairs leave 60 for the tabs.
 */
const [height, paddingTop] = isIos ? ifIphoneX([105, 45], [80, 20]) : [80, 0];

/**
 * The tabs are aligned at their lower edge because the active label is larger. The bar takes its 4
 * points of height without a colour too, so the other labels don't sit lower than the active one.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    height,
    paddingTop,
    paddingLeft: 15,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 15,
    backgroundColor: Colors.snow,
  },
  segment: { alignItems: 'center' },
  label: { fontSize: 15, lineHeight: 24, color: Colors.label },
  activeLabel: { fontSize: 30, lineHeight: 40, fontWeight: 'bold', color: Colors.content },
  bar: { width: 14, height: 4, borderRadius: 2 },
  activeBar: { backgroundColor: Colors.primary },
});
