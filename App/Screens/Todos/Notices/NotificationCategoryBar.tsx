/*
 * Draws a row of category titles that scrolls sideways and brings the selected one to the middle.
 * The parent decides which button is selected and which has a badge; a touch merely reports the id
 * through onClick.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Tab } from '@/Components/Tabs/Tab';
import type { TabButton } from '@/Components/Tabs/tabButtons';
import { Colors, Shades } from '@/Theme/Themes';

type CategoryButton = TabButton & {
  /** Something in this category hasn't been read. */
  needBadge: boolean;
};

type Props = { buttons: readonly CategoryButton[] };

/** What notifications are about, five titles to the width of the phone. */
export function NotificationCategoryBar({ buttons }: Props) {
  // The 20 are the paddings of 10 on either side of the content. On a width of 390, each title
  // gets (390 - 20) / 5 = 74.
  const width = (useWindowDimensions().width - 20) / 5;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const selected = buttons.findIndex(({ isSelected }) => isSelected);
  // Two titles are left before the selected one, which makes it the third of five. At index 5 and
  // a width of 74 the bar scrolls to 222. The width is a dependency, so that turning the device
  // centres it anew.
  useEffect(() => scroller.current?.scrollTo({ x: (selected - 2) * width }), [selected, width]);
  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      {buttons.map(({ id, title, isSelected = false, needBadge, onClick }) => (
        <View key={id} style={{ width }}>
          <Tab
            title={title}
            active={isSelected}
            onPress={() => onClick(id)}
            buttonStyle={styles.button}
            buttonActiveStyle={styles.activeButton}
            textStyle={styles.text}
            activeTextStyle={styles.activeText}
          />
          {needBadge && <View aria-label={`${title}有未读消息`} style={styles.dot} />}
        </View>
      ))}
    </ScrollView>
  );
}

const blue = Shades.sky;

/**
 * A ScrollView grows by default; flexGrow 0 keeps the bar as high as its buttons and leaves the
 * rest to the list below.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0, backgroundColor: Colors.snow },
  content: { paddingHorizontal: 10 },
  button: { height: 35 },
  activeButton: { borderBottomColor: blue },
  text: { color: Shades.hint },
  activeText: { color: blue },
  dot: {
    position: 'absolute',
    top: 6,
    right: 12,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: Colors.error,
  },
});
