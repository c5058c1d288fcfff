/*
 * Draws a header row of labels, the active one larger and with a coloured bar under it, and puts
 * the children at the other end. It holds no state: a touch passes the segment to `onChange`, and
 * the highlight moves when the parent hands back another `active`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

type Segment = { label: string; value: string };

type Props<S> = {
  menuData: readonly S[];
  active?: S;
  onChange: (segment: S) => void;
  style?: StyleProp<ViewStyle>;
  /** Stands right of them. */
  children?: ReactNode;
};

/** The header of a main tab: what it can show, the chosen part in large letters. */
export function LargeTabs<S extends Segment>({ menuData, active, onChange, style, children }: Props<S>) {
  return (
    <View style={[styles.header, style]}>
      <View role="tablist" style={styles.tabs}>
        {menuData.map((segment) => {
          // Compared by reference: `active` has to be one of the objects in `menuData`, as a copy
          // with the same `value` highlights nothing.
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
      {children}
    </View>
  );
}

/**
 * React Native counts padding into the height, so both iOS pairs leave 60 for the tabs, 105 - 45
 * and 80 - 20, while other platforms keep the full 80.
 */
const [height, paddingTop] = isIos ? ifIphoneX([105, 45], [80, 20]) : [80, 0];

const styles = StyleSheet.create({
  header: {
    height,
    paddingTop,
    paddingLeft: 15,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    backgroundColor: Colors.snow,
  },
  tabs: { flexDirection: 'row', alignItems: 'flex-end', gap: 15 },
  segment: { alignItems: 'center' },
  label: { fontSize: 15, lineHeight: 24, color: Colors.label },
  activeLabel: { fontSize: 30, lineHeight: 40, fontWeight: 'bold', color: Colors.content },
  bar: { width: 14, height: 4, borderRadius: 2 },
  activeBar: { backgroundColor: Colors.primary },
});
