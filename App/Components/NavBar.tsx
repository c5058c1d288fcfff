import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { barTitle } from '@/Theme/screenParts';
import { Colors, Metrics } from '@/Theme/Themes';
import { HeaderSide, type Side } from './HeaderSide';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = {
  title: string;
  /** Opens a choice of what the title names. */
  titleClick?: () => void;
  leftElement?: Side;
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
  leftClick,
  leftIconColor,
  rightElement,
  rightClick,
  rightIconColor,
  titleStyle,
  headerStyle,
}: Props) {
  const text = (
    <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, titleStyle]}>
      {title}
    </Text>
  );
  return (
    <View style={[styles.bar, headerStyle]}>
      <View style={styles.left}>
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
      <View style={styles.right}>
        <HeaderSide element={rightElement} color={rightIconColor} onPress={rightClick} />
      </View>
    </View>
  );
}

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
    borderBottomColor: '#DDD',
    zIndex: 999,
  },
  // The title stands in the middle until what is beside it needs the room.
  left: { minWidth: 40, alignItems: 'flex-start' },
  right: { minWidth: 40, alignItems: 'flex-end' },
  middle: { flex: 1, flexDirection: 'row', justifyContent: 'center', marginHorizontal: 8 },
  title: { ...barTitle, flexShrink: 1 },
  choice: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
});
