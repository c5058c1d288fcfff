/*
 * Draws a horizontally scrolling row of bordered buttons and keeps the index of the active one in
 * its own state. A touch first moves that index, then calls the touched item's own `onPress` with
 * the item and its position. The screen sets only the starting index and hears of later changes
 * through those callbacks.
 */
import { type ReactElement, useState } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

type Item = {
  /**
   * Serves as the React key where `key` is absent, so it has to be unique among such items.
   */
  title: string;
  /** Tells apart items of one title. */
  key?: string;
  defaultIcon?: ReactElement;
  /** In the place of `defaultIcon` while the button is active. */
  activeIcon?: ReactElement;
};

type Props<I> = {
  data: readonly (I & { onPress?: (item: I, index: number) => void })[];
  defaultActiveIndex?: number;
};

/** Bordered buttons side by side, one of them active. */
export function IconTabBar<I extends Item>({ data, defaultActiveIndex = 0 }: Props<I>) {
  // The default is read on the first render only: a later `defaultActiveIndex` moves nothing. The
  // state is a position, so when `data` is reordered the highlight stays at its place.
  const [active, setActive] = useState(defaultActiveIndex);
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.row}
      contentContainerStyle={styles.buttons}
    >
      {data.map((item, index) => {
        const isActive = index === active;
        return (
          <Touchable
            key={item.key ?? item.title}
            role="tab"
            selected={isActive}
            hitSlop={{ top: 5, bottom: 5 }}
            onPress={() => {
              // Not compared with the current index: a touch on the active button calls its
              // `onPress` again.
              setActive(index);
              item.onPress?.(item, index);
            }}
            style={[styles.button, isActive && styles.active]}
          >
            {(isActive && item.activeIcon) || item.defaultIcon}
            <Text style={[styles.text, isActive && styles.activeText]}>{item.title}</Text>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const blue = '#5096FD';

const styles = StyleSheet.create({
  row: { flexGrow: 0 },
  buttons: { gap: 12 },
  button: {
    height: 35,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: '#E2E6EB',
  },
  active: { borderColor: blue, backgroundColor: blue },
  text: { fontSize: 12, color: Shades.ash },
  activeText: { color: Colors.snow },
});
