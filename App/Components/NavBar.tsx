import { useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { goBack } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { HeaderSide, type Side } from './HeaderSide';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = {
  title: string;
  /** Opens a choice of what the title names. */
  titleClick?: () => void;
  leftElement?: Side;
  /** Left out, it leads one step back. */
  leftClick?: () => void;
  leftIconColor?: string;
  rightElement?: Side;
  rightClick?: () => void;
  rightIconColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  headerStyle?: StyleProp<ViewStyle>;
};

/** The header of a screen that hides the navigator's. */
export function NavBar({
  title,
  titleClick,
  leftElement = 'ios-arrow-back-outline',
  leftClick = goBack,
  leftIconColor,
  rightElement,
  rightClick,
  rightIconColor,
  titleStyle,
  headerStyle,
}: Props) {
  const [rightWidth, setRightWidth] = useState(sideWidth);
  const text = (
    <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, titleStyle]}>
      {title}
    </Text>
  );
  return (
    <View style={[styles.bar, headerStyle]}>
      <View style={[styles.left, typeof leftElement === 'string' && { flexBasis: rightWidth }]}>
        <HeaderSide left element={leftElement} color={leftIconColor} onPress={leftClick} />
      </View>
      <View style={styles.middle}>
        {titleClick ? (
          <Touchable label={title} onPress={titleClick} hitSlop={10} style={styles.choice}>
            {text}
            <Icon
              name="md-arrow-dropdown"
              size={16}
              color={String(StyleSheet.flatten([styles.title, titleStyle])?.color ?? Colors.black)}
            />
          </Touchable>
        ) : (
          text
        )}
      </View>
      <View onLayout={({ nativeEvent }) => setRightWidth(nativeEvent.layout.width)} style={styles.right}>
        <HeaderSide element={rightElement} color={rightIconColor} onPress={rightClick} />
      </View>
    </View>
  );
}

const sideWidth = 40;
const statusBar = isIos ? ifIphoneX(45, 20) : 0;

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    height: 45 + statusBar,
    paddingTop: statusBar,
    paddingHorizontal: 1.5 * Metrics.marginVertical,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Colors.darkBorder,
    zIndex: 999,
  },
  // As wide as the other side, so that the title stands in the middle, until the title needs the room: all of it, as a title
  // that lacks a hair's breadth loses its last words.
  left: { minWidth: sideWidth / 2, flexShrink: 1e6, alignItems: 'flex-start' },
  right: { minWidth: sideWidth, alignItems: 'flex-end' },
  middle: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    marginHorizontal: 20,
  },
  title: { ...Texts.barTitle, flexShrink: 1 },
  choice: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
});
